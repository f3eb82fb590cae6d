import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { lookupText } from '../../platform/texts'
import { PagedList } from '../../ui/lists/PagedList'
import { DayHistoryModel } from './DayHistoryModel'
import styles from './DayHistoryPage.module.css'
import { DayRecordEntry } from './DayRecordEntry'

function DayHistoryPage({ model }: { model: DayHistoryModel }) {
  return (
    <PageFrame title={lookupText('historyjilu')} onBack={() => model.back()} ownScroll>
      <PagedList model={model.records} className={styles.records}>
        {(record) => (
          <li key={`${record.train_model} ${record.id}`}>
            <DayRecordEntry record={record} person={model.args.person} />
          </li>
        )}
      </PagedList>
    </PageFrame>
  )
}

export default pageModule(DayHistoryModel, DayHistoryPage)
