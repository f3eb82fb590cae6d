export interface SearchKind {
  /** Under which the phone keeps the earlier searches. */
  key: string
  /**
   * When they stand in the place of what was found: as soon as the field's cross has emptied it; whenever the user hasn't
   * searched for what stands in the field; or never.
   */
  words: 'cleared' | 'unsearched' | 'never'
}

/** What differs between the lists that can be searched. */
export const searchKinds = {
  healthAdvice: { key: 'CLAN_SERVICE_SEARCH_health_advice', words: 'cleared' },
  reportReading: { key: 'CLAN_SERVICE_SEARCH_report_advice', words: 'cleared' },
  tribes: { key: 'CLAN_SEARCH', words: 'unsearched' },
  tribeContents: { key: 'CLAN_CONTENT_SEARCH', words: 'never' },
} satisfies Record<string, SearchKind>
