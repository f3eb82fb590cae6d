import { config } from './config'

/**
 * Events worth knowing when someone looks into a fault: connected, refused, saved, failed.
 * Tokens, passwords, names and identity numbers never come here.
 */
export function log(event: string, ...details: unknown[]) {
  if (config.log) console.info(`[${event}]`, ...details)
}
