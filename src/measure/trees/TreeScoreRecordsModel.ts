/*
 * Keeps which tree is selected and owns the paged list of its scores. Choosing another open tree
 * passes it on to the list, which reloads itself; a row leads to a report, fetched before its page
 * opens.
 */
import { asObject } from '../../api'
import { toInteger } from '../../api/read'
import { BreathReportPage } from '../../health/pages'
import { openPage } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { fetchTrainingReport } from '../../store'
import { whileLoading } from '../../ui/overlays/loading'
import { showToast } from '../../ui/overlays/toast'
import { TrainModel } from '../breath'
import { TreeScoreList, type TreeScoreRecord } from './TreeScoreList'

export class TreeScoreRecordsModel extends PageModel<{ selectLevel: number; unLockLevel: number }> {
  /** From 1 to 4. */
  tree = this.args.selectLevel
  /**
   * Reads `tree`, so it has to be declared after it.
   */
  readonly scores = this.part(new TreeScoreList(this.tree))

  override start() {
    this.scores.initData()
  }

  isOpen(tree: number) {
    // The first tree is open even when `unLockLevel` is 0.
    return tree === 1 || tree <= this.args.unLockLevel
  }

  selectTree(tree: number) {
    if (!this.isOpen(tree)) return showToast('您还未开启这棵树')
    if (tree === this.tree) return
    this.tree = tree
    // Not awaited: the selection changes at once, and the rows follow when they have come.
    this.scores.showTree(tree)
    this.notify()
  }

  showTreeScoreReport({ type, raw_record_id: recordId }: TreeScoreRecord) {
    return this.once(async () => {
      const report = await whileLoading(fetchTrainingReport(recordId, this.signal))
      // A refusal ends here as a toast, without opening a page.
      if (!report.ok) return showToast(report.refusal)
      openPage(BreathReportPage, {
        recordId: toInteger(asObject(report.data)?.id) ?? recordId,
        trainModel: type === 1 ? TrainModel.inhaleTraining : TrainModel.exhaleTraining,
      })
    })
  }
}
