import { apiGet, recordsOf } from '../../api'
import { openPage } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { BACK_END_FOLLOWS, onNewDay } from '../../platform/onNewDay'
import { userCenter } from '../../session/UserCenterModel'
import { fetchPointsGoods, type PointsGoods } from '../../shop'
import { CompletedTasksPage, PointsGoodsListPage } from '../../shop/pages'
import { RecordViewModel } from '../../ui/states/RecordViewModel'
import { BeansDetailPage, MyPrizesPage, PrizePoolPage } from '../pages'
import { LuckyDrawModel } from '../prizes/LuckyDrawModel'
import { PointsTask } from './PointsTask'
import { SignInModel } from './SignInModel'

class Tasks extends RecordViewModel<readonly PointsTask[]> {
  protected async loadData() {
    return recordsOf(await apiGet('user/task/list', undefined, { signal: this.signal }), PointsTask)
  }
}

class FeaturedGoods extends RecordViewModel<readonly PointsGoods[]> {
  protected loadData() {
    return fetchPointsGoods({ page: 1, order_by: 0, search_jifen: 0 }, this.signal)
  }
}

/** Its parts load each by itself: what fails costs none of the others. */
export class PointsCentreModel extends PageModel {
  readonly signIn = this.part(new SignInModel())
  readonly tasks = this.part(new Tasks())
  readonly draw = this.part(new LuckyDrawModel(this.page))
  readonly goods = this.part(new FeaturedGoods())
  private readonly parts = [...this.draw.parts, this.goods, this.tasks, this.signIn]

  override start() {
    for (const part of this.parts) part.load()
    this.own(onNewDay(() => this.beginDay()))
  }

  private beginDay() {
    const refresh = () => this.parts.forEach((part) => void part.refresh())
    refresh()
    this.after(BACK_END_FOLLOWS, refresh)
  }

  /** What has failed has mostly done so for the same reason. */
  readonly retry = () => {
    for (const part of this.parts) if (part.viewState === 'error') part.load()
  }

  /** The user may have done a task, claimed a prize or spent some beans. */
  override uncovered() {
    userCenter.refreshUserInfo()
    this.goods.refresh()
    this.tasks.refresh()
    this.draw.tellPrize()
  }

  readonly openPrizes = () => openPage(MyPrizesPage)
  readonly openBeans = () => openPage(BeansDetailPage)
  readonly openCompletedTasks = () => openPage(CompletedTasksPage)
  readonly openPool = () => openPage(PrizePoolPage)
  readonly openGoods = () => openPage(PointsGoodsListPage)
}
