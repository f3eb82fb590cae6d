import { placeholder } from '../placeholder'

export default placeholder('小鸟游戏')
