import { placeholder } from '../placeholder'

export default placeholder('福利中心')
