import { placeholderPage } from '../../app/navigation/placeholder'

export default placeholderPage('历史记录')
