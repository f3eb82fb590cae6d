import { placeholderPage } from '../../app/navigation/placeholder'

export default placeholderPage('药物介绍')
