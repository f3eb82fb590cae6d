export { default } from '../care/LaterPage'
