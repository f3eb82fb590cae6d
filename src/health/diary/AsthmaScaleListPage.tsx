import { ChevronRight } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import cards from '../../ui/card.module.css'
import { EmptyView } from '../../ui/states/StateViews'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { AsthmaScaleListModel } from './AsthmaScaleListModel'
import styles from './AsthmaScaleListPage.module.css'

const WAITING = 2

function AsthmaScaleListPage({ model }: { model: AsthmaScaleListModel }) {
  const { scales } = model
  return (
    <PageFrame title="哮喘评估量表" onBack={() => model.back()}>
      <ViewStateBody model={scales} onRetry={() => scales.load()}>
        {() =>
          scales.record?.length ? (
            <ul className={cards.page}>
              {scales.record.map((scale, at) => (
                <li key={at}>
                  <button type="button" className={styles.scale} onClick={() => model.fillIn(scale)}>
                    <strong>{scale.name}</strong>
                    {scale.status === WAITING && <span>待完成</span>}
                    <ChevronRight aria-hidden />
                  </button>
                </li>
              ))}
            </ul>
          ) : (
            <EmptyView onRefresh={() => scales.load()} />
          )
        }
      </ViewStateBody>
    </PageFrame>
  )
}

export default pageModule(AsthmaScaleListModel, AsthmaScaleListPage)
