import { placeholder } from '../placeholder'

export default placeholder('发起赛事')
