import { placeholder } from '../placeholder'

export default placeholder('全部奖品')
