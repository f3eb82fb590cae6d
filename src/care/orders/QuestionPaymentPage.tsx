export { default } from '../LaterPage'
