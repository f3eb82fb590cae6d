import { Check } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { phrases } from '../../ui/phrases'
import { useModel } from '../../ui/useModel'
import { AccountForm } from '../form/AccountForm'
import formStyles from '../form/form.module.css'
import { FollowTagsSelectModel } from './FollowTagsSelectModel'
import styles from './FollowTagsSelectPage.module.css'

function FollowTagsSelectPage({ model }: { model: FollowTagsSelectModel }) {
  const { areas, selected, viewState } = useModel(model)
  const skip = (
    <button type="button" onClick={() => model.skip()}>
      跳过
    </button>
  )
  return (
    <PageFrame title="" background="#fff" actions={skip}>
      <div className={styles.page}>
        <h2 className={formStyles.heading}>{phrases('选择您想要关注的领域')}</h2>
        <p className={formStyles.note}>最多选择3个领域</p>
        <AccountForm button="进入Ombrix" busy={viewState === 'busy'} onSubmit={() => model.enter()}>
          <div className={styles.areas}>
            {areas.map((area, at) => (
              <button
                key={at}
                type="button"
                className={styles.area}
                aria-pressed={selected.includes(area)}
                onClick={() => model.toggle(area)}
              >
                {phrases(area.name)}
                {selected.includes(area) && (
                  <Check size={16} strokeWidth={3} className={styles.mark} aria-hidden />
                )}
              </button>
            ))}
          </div>
        </AccountForm>
      </div>
    </PageFrame>
  )
}

export default pageModule(FollowTagsSelectModel, FollowTagsSelectPage)
