/*
 * Exports a placeholder page under the title of the comparison.
 */
import { placeholderPage } from '../../app/navigation/placeholder'

export default placeholderPage('对比分析')
