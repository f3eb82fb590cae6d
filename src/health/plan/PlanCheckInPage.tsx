import { fullImageUrl } from '../../api/imageUrl'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { AppButton } from '../../ui/controls/buttons'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import styles from './PlanCheckInPage.module.css'
import { PlanTaskModel } from './PlanTaskModel'
import type { PlanTaskArgs } from './pages'

function PlanCheckInPage({ model }: { model: PlanTaskModel<PlanTaskArgs> }) {
  const name = model.args.record.setting?.plan_name ?? ''
  return (
    <PageFrame title={name} onBack={() => model.back()}>
      <ViewStateBody model={model.info} onRetry={() => model.info.load()}>
        {() => {
          const { is_complete, plan_complete_day, setting } = model.info.record!
          return (
            <div className={styles.page}>
              {setting.background_img && (
                <img className={styles.picture} src={fullImageUrl(setting.background_img)} alt="" />
              )}
              <section className={styles.state}>
                {is_complete === 1 && <strong>打卡成功!</strong>}
                <p>
                  累计完成<b>{plan_complete_day}</b>天
                </p>
                {is_complete !== 1 && (
                  <AppButton onClick={() => model.checkIn('打卡成功')}>{name}打卡</AppButton>
                )}
              </section>
            </div>
          )
        }}
      </ViewStateBody>
    </PageFrame>
  )
}

export default pageModule(PlanTaskModel<PlanTaskArgs>, PlanCheckInPage)
