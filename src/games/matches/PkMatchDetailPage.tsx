import { placeholder } from '../placeholder'

export default placeholder('赛事')
