import { placeholder } from '../placeholder'

export default placeholder('呼吸豆明细')
