import { placeholderPage } from '../../app/navigation/placeholder'

export default placeholderPage('')
