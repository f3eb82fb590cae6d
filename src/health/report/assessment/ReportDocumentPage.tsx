import { placeholderPage } from '../../../app/navigation/placeholder'

export default placeholderPage('岚拓肺功能评估报告')
