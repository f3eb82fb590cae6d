export { checkRunEnvironment } from './checkRunEnvironment'
