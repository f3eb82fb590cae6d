import { isOwnOrigin } from '../../api/webAddress'

interface WebCommand {
  /** The command without its parameters, such as "tovu://goto/home". Assessments of tests also know "js:/tovu". */
  command: string
  parameters: URLSearchParams
}

/** The command in a message that the app received, if it comes from this frame and shows a page of the back end. */
export function readCommand(
  { source, origin, data }: Pick<MessageEvent, 'source' | 'origin' | 'data'>,
  frame: MessageEventSource | null | undefined,
): WebCommand | undefined {
  if (!frame || source !== frame || !isOwnOrigin(origin)) return undefined
  if (typeof data !== 'string' || !/^(tovu:\/\/|js:\/tovu\b)/.test(data)) return undefined
  const [command = '', ...query] = data.split('?')
  return { command, parameters: new URLSearchParams(query.join('?')) }
}

/** The function that a page wants to get the token in; anything but a plain name is refused. */
export function tokenCallback({ command, parameters }: WebCommand): string | undefined {
  if (!command.startsWith('tovu://user/token')) return undefined
  return /^[A-Za-z_$][\w$]*$/.exec(parameters.get('callback') ?? '')?.[0]
}
