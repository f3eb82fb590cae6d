import { definePage } from '../navigation/Page'

export const SplashPage = definePage('SplashPage', () => import('./start/SplashPage'))

/** The messages of one kind, the "one_type" of the back end. */
export const MessageListPage = definePage<{ kind: string; title: string }>(
  'MessageListPage',
  () => import('./messages/MessageListPage'),
)
