import { placeholderPage } from '../../app/navigation/placeholder'

export default placeholderPage('吸入给药评估报告')
