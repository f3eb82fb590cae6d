import { placeholderPage } from '../../app/navigation/placeholder'

export default placeholderPage('选择给药装置')
