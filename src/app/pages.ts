import { definePage } from './navigation/Page'

export const SplashPage = definePage('SplashPage', () => import('./start/SplashPage'))

/** The home shell on one of its tabs. */
export const HomePage = definePage<{ tab: number }>('HomePage', () => import('./home/HomePage'))
