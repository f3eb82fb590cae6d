import { Pencil } from 'lucide-react'
import type { CSSProperties } from 'react'
import { pageModule } from '../../../navigation/Page'
import { PageFrame } from '../../../navigation/PageFrame'
import { BarChart } from '../../../ui/chart'
import { AppButton, ChoiceButton } from '../../../ui/controls/buttons'
import { FigureTable } from '../../../ui/controls/FigureTable'
import { ViewStateBody } from '../../../ui/states/ViewStateBody'
import { useModel } from '../../../ui/useModel'
import { Figure, FigureName } from '../Figure'
import { deviceColour, InhalerComparisonModel } from './InhalerComparisonModel'
import styles from './InhalerComparisonScreen.module.css'

function InhalerComparisonScreen({ model }: { model: InhalerComparisonModel }) {
  return (
    <PageFrame
      title="对比分析"
      onBack={() => model.back()}
      footer={<AppButton onClick={() => model.openReport()}>生成报告</AppButton>}
    >
      <ViewStateBody model={model.measurements} onRetry={() => model.measurements.load()}>
        {() => <Comparison model={model} />}
      </ViewStateBody>
    </PageFrame>
  )
}

function Comparison({ model }: { model: InhalerComparisonModel }) {
  const { volumeMode, compared, bars, rows } = useModel(model)
  const caption = volumeMode ? '最佳吸气容积(ml)' : '最佳吸气时间(s)'
  return (
    <div className={styles.page}>
      <div className={styles.toggle}>
        <ChoiceButton chosen={volumeMode} onClick={() => model.showVolume(true)}>
          <FigureName>最佳吸气容积</FigureName>
        </ChoiceButton>
        <ChoiceButton chosen={!volumeMode} onClick={() => model.showVolume(false)}>
          <FigureName>最佳吸气时间</FigureName>
        </ChoiceButton>
      </div>
      <section className={styles.card}>
        <p className={styles.caption}>{caption}</p>
        <BarChart bars={bars} label={caption} />
      </section>
      <div className={styles.inhalers}>
        {compared.map(({ apparatusId, apparatus }, position) => (
          <button
            key={apparatusId}
            type="button"
            style={{ '--colour': deviceColour(position) } as CSSProperties}
            onClick={() => model.close(apparatusId)}
          >
            {apparatus.name}
            <Pencil size={18} role="img" aria-label="测量详情" />
          </button>
        ))}
      </div>
      <section className={styles.card}>
        <FigureTable
          measured={0}
          head={['装置', ...compared.map(({ apparatus }) => apparatus.name)]}
          rows={rows.map(([label, ...values]) => ({
            cells: [
              <FigureName key={label}>{label}</FigureName>,
              ...values.map((value, at) => <Figure key={at} text={value} />),
            ],
          }))}
        />
      </section>
    </div>
  )
}

export default pageModule(InhalerComparisonModel, InhalerComparisonScreen)
