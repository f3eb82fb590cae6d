/** A failure whose message is meant for the user, such as the back end's own text. */
export class UserError extends Error {
  constructor(
    message = '数据返回错误，请重试！',
    /** The network took too long or wasn't there. */
    readonly timedOut = false,
  ) {
    super(message)
  }
}
