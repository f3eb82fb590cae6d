import { definePage } from '../navigation/Page'

/** What comes before the home shell: the consent at the first start, later at times a picture. */
export const SplashPage = definePage('SplashPage', () => import('./start/SplashPage'))

/** The messages of one kind, the "one_type" of the back end. */
export const MessageListPage = definePage<{ kind: string; title: string }>(
  'MessageListPage',
  () => import('./messages/MessageListPage'),
)
