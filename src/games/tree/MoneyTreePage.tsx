import { placeholder } from '../placeholder'

export default placeholder('摇钱树')
