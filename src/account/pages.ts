import { definePage } from '../app/navigation/Page'

export const LoginPage = definePage('LoginPage', () => import('./LoginPage'))
