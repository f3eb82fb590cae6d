import { placeholderPage } from '../../app/navigation/placeholder'

export default placeholderPage('训练结论')
