import { apiGet } from '../../api'
import { PageModel, pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { HtmlContent } from '../html'
import type { HelpArticleArgs } from '../pages'
import { ServerText } from './ServerText'
import styles from './texts.module.css'

class HelpArticleModel extends PageModel<HelpArticleArgs> {
  readonly article = this.part(
    new ServerText((signal) => {
      const { id, title } = this.args
      return apiGet(
        'user/user-statics/help-info',
        id === undefined ? { id: '0', type: 8, question: title } : { id: String(id) },
        { signal },
      )
    }),
  )

  override start() {
    this.article.load()
  }
}

function HelpArticlePage({ model }: { model: HelpArticleModel }) {
  const { article, args } = model
  return (
    <PageFrame title={args.title} onBack={() => model.back()} background="#fff">
      <ViewStateBody model={article} onRetry={() => article.load()}>
        {() => (
          <article className={styles.text}>
            {args.showQuestion && (
              <h2 className={styles.question}>{String(article.record?.question ?? '')}</h2>
            )}
            <HtmlContent html={String(article.record?.answer ?? '')} />
          </article>
        )}
      </ViewStateBody>
    </PageFrame>
  )
}

export default pageModule(HelpArticleModel, HelpArticlePage)
