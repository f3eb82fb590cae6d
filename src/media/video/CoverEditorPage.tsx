import { placeholderPage } from '../../app/navigation/placeholder'

export default placeholderPage('编辑封面')
