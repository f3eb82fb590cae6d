export { checkRunEnvironment } from './runEnvironment'
