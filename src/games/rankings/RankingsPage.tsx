import { placeholder } from '../placeholder'

export default placeholder('排行榜')
