import { placeholder } from '../placeholder'

export default placeholder('呼吸赛事')
