import { playingClip } from '../../media/sound'
import type { VoiceRecording } from '../../media/voice'
import { type Page, PageModel } from '../../navigation/Page'
import { hideKeyboard } from '../../platform/hideKeyboard'
import type { ChatMessage } from './ChatMessage'
import { pickMedia } from './pickMedia'

/** What the panel below the input offers to send. */
export type MediaChoice = 'album' | 'video' | 'report' | 'urge'

/** What the view of any chat needs: the messages, and an input for texts, voice and media. */
export abstract class ChatModel<Args, Card = never> extends PageModel<Args> {
  /** The oldest first. */
  messages: readonly ChatMessage<Card>[] = []
  /** Whether older ones can be loaded. */
  hasEarlier = false
  text = ''
  /** The user speaks instead of typing. */
  isVoiceMode = false
  isPanelOpen = false

  /** Pictures tell their time without regard to other messages, and so do videos. */
  readonly mediaApart: boolean = false

  abstract readonly mediaChoices: readonly MediaChoice[]

  constructor(page: Page<Args>) {
    super(page)
    this.own(() => playingClip.stop())
  }

  /** Loads the messages that the chat begins with, once more after a failure. */
  abstract load(): unknown
  /** Sends what was typed. */
  abstract sendText(): unknown
  abstract sendVoice(recording: VoiceRecording): unknown
  abstract sendFile(kind: 'picture' | 'video', file: File): unknown
  /** Lets the user choose one of their lung-function tests and sends it. */
  abstract sendReport(): unknown
  /** Sends again what didn't get through. */
  abstract sendAgain(message: ChatMessage<Card>): unknown
  /** Asks the other side for an answer. */
  urge?(): unknown

  /** Does what the panel below the input offers. */
  async choose(choice: MediaChoice) {
    if (choice === 'report') this.sendReport()
    else if (choice === 'urge') this.urge?.()
    else for await (const { kind, file } of pickMedia(choice)) this.sendFile(kind, file)
  }

  /** Puts older messages before the others. Answers whether that worked. */
  async loadEarlier(): Promise<boolean> {
    return true
  }

  setText(text: string) {
    this.text = text
    this.notify()
  }

  switchVoiceMode() {
    hideKeyboard()
    this.isPanelOpen = false
    this.isVoiceMode = !this.isVoiceMode
    this.notify()
  }

  switchPanel() {
    hideKeyboard()
    this.isVoiceMode = false
    this.isPanelOpen = !this.isPanelOpen
    this.notify()
  }

  closePanel() {
    if (!this.isPanelOpen) return
    this.isPanelOpen = false
    this.notify()
  }
}
