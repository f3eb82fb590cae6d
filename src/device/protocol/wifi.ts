import { Command } from './codes'
import { MAX_PAYLOAD } from './frames'

export const wifiStatusPayload = () => [Command.wifiStatus, 0]

/** The trainer's modem reads a line of text: quotes and commas pass as they are, line ends would end the command. */
export function joinWifiPayload(ssid: string, password: string): number[] {
  return [Command.joinWifi, ...new TextEncoder().encode(`AT+CWJAP="${ssid}","${password}"`)]
}

/** What keeps a network from being sent to the trainer, as a text for the user. */
export function wifiProblem(ssid: string, password: string): string | undefined {
  if (/[\r\n\0]/.test(ssid + password)) return 'Wi-Fi名称或密码不能包含换行符'
  if (joinWifiPayload(ssid, password).length > MAX_PAYLOAD) return 'Wi-Fi名称或密码过长'
}
