/** What other areas show of the community. */
export { ContentListItem } from './content/ContentListItem'
