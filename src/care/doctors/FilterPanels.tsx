/*
 * Draws what drops down from the filter bar: one column of choices, up to three columns for a
 * region, and a panel of further filters. Choices from the back end are drawn through
 * ViewStateBody, with a retry that asks for them again; the fixed ones are listed here. A tap goes
 * to the model at once, but the panels differ in when they close and load.
 */
import type { ReactNode } from 'react'
import { AppButton, BorderedButton, ChoiceButton } from '../../ui/controls/buttons'
import { ChoiceList } from '../../ui/pickers/ChoiceList'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { useModel } from '../../ui/useModel'
import type { DoctorListModel } from './DoctorListModel'
import type { Choice, FilterChoices } from './FilterChoices'
import styles from './FilterPanels.module.css'

interface ChoicePanelProps {
  choices: FilterChoices
  /**
   * An id, not a title; '' marks the first row, which lets everything through.
   */
  chosen: string
  onChoose: (choice: Choice) => void
}

/** Choices that the back end offers. */
export function ChoicePanel({ choices, chosen, onChoose }: ChoicePanelProps) {
  // Nothing is recorded before the first load has succeeded, hence the empty list.
  const { record = [] } = useModel(choices)
  return (
    <ViewStateBody model={choices} onRetry={choices.retry}>
      {() => <ChoiceList choices={record} chosen={chosen} onChoose={onChoose} />}
    </ViewStateBody>
  )
}

interface PanelProps {
  model: DoctorListModel
  close: () => void
}

/**
 * A choice cuts off what was chosen to its right. After 广东省, 深圳市 and 南山区, a tap on 上海市 leaves one
 * entry, so the city column marks its first row and the district column disappears. The panel
 * stays open until chooseRegion answers true, which a district does, or a row without an id in any
 * column.
 */
export function RegionPanel({ model, close }: PanelProps) {
  const { columns, chosen } = useModel(model.region)
  return (
    <div className={styles.regions}>
      {columns.map((choices, at) => (
        <div key={at}>
          {/* A column comes once something is chosen in the one before. */}
          {(at === 0 || chosen[at - 1]?.id) && (
            <ChoicePanel
              choices={choices}
              chosen={chosen[at]?.id ?? ''}
              onChoose={(choice) => model.chooseRegion(at, choice) && close()}
            />
          )}
        </div>
      ))}
    </div>
  )
}

/**
 * Ids are texts because Chips compares them strictly, while the filter holds fuwu as a number:
 * it's turned into a text for drawing and back by Number on a tap. That's why the first id is '0'
 * here and not ''.
 */
const services: Choice[] = [
  { id: '0', title: '不限' },
  { id: '1', title: '图文问诊' },
  { id: '2', title: '电话问诊' },
]
const visiting: Choice[] = [
  { id: '', title: '不限' },
  { id: '1', title: '出诊中' },
]

/** Further filters, which count once they're confirmed. */
export function MorePanel({ model, close }: PanelProps) {
  const { filter, levels, positions } = useModel(model)
  // Passes on only the id, since no heading shows these filters and the title isn't needed.
  const loaded = (choices: FilterChoices, chosen: string, onChoose: (id: string) => void) => (
    <ViewStateBody model={choices} onRetry={choices.retry}>
      {() => <Chips choices={choices.record ?? []} chosen={chosen} onChoose={onChoose} />}
    </ViewStateBody>
  )
  // Each tap has already put its choice into the filter, so confirming only has to load. This goes
  // for 重置 too: it clears the choices, but the list stays until 确定.
  const apply = () => {
    close()
    model.doctors.initData()
  }
  return (
    <div className={styles.more}>
      <Section title="医院等级">
        {loaded(levels, filter.dengji, (dengji) => model.change({ dengji }))}
      </Section>
      <Section title="职称">
        {loaded(positions, filter.position, (position) => model.change({ position }))}
      </Section>
      <Section title="服务类型">
        <Chips
          choices={services}
          chosen={String(filter.fuwu)}
          onChoose={(id) => model.change({ fuwu: Number(id) })}
        />
      </Section>
      <Section title="出诊状态">
        <Chips choices={visiting} chosen={filter.jiezhen} onChoose={(jiezhen) => model.change({ jiezhen })} />
      </Section>
      <div className={styles.buttons}>
        <BorderedButton onClick={() => model.resetMore()}>重置</BorderedButton>
        <AppButton onClick={apply}>确定</AppButton>
      </div>
    </div>
  )
}

function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section>
      <h2>{title}</h2>
      {children}
    </section>
  )
}

interface ChipsProps {
  choices: readonly Choice[]
  chosen: string
  onChoose: (id: string) => void
}

/**
 * Exactly the chip whose id equals the chosen one is marked, so a filter left at '' marks the
 * choice that lets everything through.
 */
function Chips({ choices, chosen, onChoose }: ChipsProps) {
  return (
    <div className={styles.chips}>
      {choices.map(({ id, title }) => (
        <ChoiceButton key={id} chosen={id === chosen} onClick={() => onChoose(id)}>
          {title}
        </ChoiceButton>
      ))}
    </div>
  )
}
