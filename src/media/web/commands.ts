import { copyText } from '../../ui/copyText'

export interface KnownCommand<Model> {
  /** What the command begins with. */
  name: string
  /** There must be nothing behind it. */
  exact?: boolean
  /** Parameters that it must have. */
  needs?: string[]
  run: (page: Model, parameters: Record<string, string>) => void
}

/** Runs the first row that fits. */
export function runCommand<Model>(
  known: KnownCommand<Model>[],
  page: Model,
  command: string,
  parameters: URLSearchParams,
) {
  known
    .find(({ name, exact, needs = [] }) => {
      const address = `tovu://${name}`
      if (exact) return command === address && parameters.size === 0
      return command.startsWith(address) && needs.every((parameter) => parameters.has(parameter))
    })
    ?.run(page, Object.fromEntries(parameters))
}

/** What every page of the back end may do. */
export const commonCommands: KnownCommand<{ close: () => void }>[] = [
  { name: 'copy/content', needs: ['content'], run: (_, { content = '' }) => copyText(content) },
  { name: 'webview/close', exact: true, run: (page) => page.close() },
]

/** All that the page does from which friends are invited. */
export const invitationLinkRule = (
  page: { close: () => void },
  command: string,
  parameters: URLSearchParams,
) => runCommand(commonCommands, page, command, parameters)
