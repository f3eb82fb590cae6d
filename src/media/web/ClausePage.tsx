import { apiGet } from '../../api'
import { PageModel, pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { HtmlContent } from '../html'
import { ServerText } from './ServerText'
import styles from './texts.module.css'

/** A shorter text is only a placeholder for the one that the back end has. */
const SHORTEST_CLAUSE = 51

class ClauseModel extends PageModel<{ title: string; clauseId: number; content?: string }> {
  readonly clause = this.part(
    new ServerText((signal) => apiGet('appcommon/getclauseone', { id: this.args.clauseId }, { signal })),
  )

  override start() {
    const { content = '' } = this.args
    if (content.length >= SHORTEST_CLAUSE) this.clause.take({ content })
    else this.clause.load()
  }
}

function ClausePage({ model }: { model: ClauseModel }) {
  const { clause, args } = model
  return (
    <PageFrame title={args.title} onBack={() => model.back()} background="#fff">
      <ViewStateBody model={clause} onRetry={() => clause.load()}>
        {() => (
          <article className={styles.text}>
            <HtmlContent html={String(clause.record?.content ?? '')} />
          </article>
        )}
      </ViewStateBody>
    </PageFrame>
  )
}

export default pageModule(ClauseModel, ClausePage)
