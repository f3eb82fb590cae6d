import { TabsModel } from '../../navigation/TabsModel'
import { MyQuestionListModel, QuestionType } from './MyQuestionListModel'

const types = [QuestionType.waiting, QuestionType.answered, QuestionType.expired]

export class MyQuestionsModel extends TabsModel<{ tribeId: string; index: number }> {
  readonly lists = types.map((type) =>
    this.part(new MyQuestionListModel({ tribeId: this.args.tribeId, type, isUser: true })),
  )
  override tab = this.args.index in types ? this.args.index : 0

  /** One may have been paid, answered, or asked anew. */
  override seenAgain() {
    this.renewLists()
  }
}
