import { VideoPlayer } from '../../media/video'
import { PageModel, pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { phrases } from '../../ui/phrases'
import type { EducationItem } from './dayRecords'
import styles from './EducationArticlePage.module.css'

class EducationArticleModel extends PageModel<{ item: EducationItem }> {}

function EducationArticlePage({ model }: { model: EducationArticleModel }) {
  const { url, title, fulltext } = model.args.item
  return (
    <PageFrame title="" name={title} onBack={() => model.back()} background="#fff">
      {url && <VideoPlayer address={url} />}
      <article className={styles.text}>
        <h2>{phrases(title)}</h2>
        <p>{fulltext}</p>
      </article>
    </PageFrame>
  )
}

export default pageModule(EducationArticleModel, EducationArticlePage)
