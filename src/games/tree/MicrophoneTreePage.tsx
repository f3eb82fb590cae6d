import { placeholder } from '../placeholder'

export default placeholder('麦克风体验')
