import { pageModule } from '../../../navigation/Page'
import { PageFrame } from '../../../navigation/PageFrame'
import { AppButton, BorderedButton, PillTextButton } from '../../../ui/controls/buttons'
import { FigureTable } from '../../../ui/controls/FigureTable'
import { SwipeTabs } from '../../../ui/controls/SwipeTabs'
import { ViewStateBody } from '../../../ui/states/ViewStateBody'
import { useModel } from '../../../ui/useModel'
import { Figure, FigureName } from '../Figure'
import { measurementRows } from './figureRows'
import { InhalerMeasurementDetailModel } from './InhalerMeasurementDetailModel'
import styles from './InhalerMeasurementDetailScreen.module.css'
import type { MedicationBreathRecord } from './records'

function InhalerMeasurementDetailScreen({ model }: { model: InhalerMeasurementDetailModel }) {
  const { measurements, records, index } = useModel(model)
  const hasLoaded = !!useModel(measurements).record
  return (
    <PageFrame
      title="测量详情"
      onBack={hasLoaded ? undefined : () => model.back()}
      footer={hasLoaded && <Actions model={model} />}
      ownScroll
    >
      <ViewStateBody model={measurements} onRetry={() => measurements.load()}>
        {() => (
          <SwipeTabs
            key={measurements.inhalerId}
            titles={records.map((_, at) => `测量${at + 1}`)}
            index={index}
            onChange={(at) => model.show(at)}
            beside={
              <PillTextButton disabled={model.isShownUsed} onClick={() => model.markShown()}>
                {model.isShownUsed ? '已使用' : '使用本次'}
              </PillTextButton>
            }
          >
            {records.map((record) => (
              <Measurement key={record.id} record={record} />
            ))}
          </SwipeTabs>
        )}
      </ViewStateBody>
    </PageFrame>
  )
}

function Measurement({ record }: { record: MedicationBreathRecord }) {
  return (
    <div className={styles.measurement}>
      <section className={styles.card}>
        <h2>{record.apparatus.name}</h2>
        <FigureTable
          head={['名称', '实测值', '参考值']}
          rows={measurementRows(record).map(([label, value, reference]) => ({
            cells: [
              <FigureName key="name">{label}</FigureName>,
              <Figure key="value" text={value} />,
              <Figure key="reference" text={reference} />,
            ],
          }))}
        />
      </section>
      <p className={styles.verdict}>{record.result}</p>
    </div>
  )
}

function Actions({ model }: { model: InhalerMeasurementDetailModel }) {
  const [main, other] = model.actions
  return (
    <div className={styles.actions}>
      {other && <BorderedButton onClick={() => model.act(other)}>{other}</BorderedButton>}
      <AppButton onClick={() => model.act(main!)}>{main}</AppButton>
    </div>
  )
}

export default pageModule(InhalerMeasurementDetailModel, InhalerMeasurementDetailScreen)
