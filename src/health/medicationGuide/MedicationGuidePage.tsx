import { ClipboardCheck, type LucideIcon, Pill, ShieldCheck, Video } from 'lucide-react'
import { GeneralWebPage } from '../../media/pages'
import { openPage } from '../../navigation/navigator'
import { PageModel, pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { config } from '../../platform/config'
import { SettingsGroup, SettingsRow } from '../../ui/controls/SettingsRow'
import { Inhaler } from '../../ui/icons/Inhaler'
import { MedicationIntroPage, type MedicineClass } from '../pages'
import styles from './MedicationGuidePage.module.css'

const openFilms = () =>
  openPage(GeneralWebPage, {
    url: `${config.apiHost}dudiraz/medication/medicationvideolisthtml`,
    title: '用药指导视频',
  })
const openClass = (initialTab: MedicineClass) => () => openPage(MedicationIntroPage, { initialTab })

/** A row that opens nothing says so. */
const rows: readonly { title: string; Icon: LucideIcon; tone: string; open?: () => void }[] = [
  { title: '用药指导', Icon: Video, tone: 'blue', open: openFilms },
  { title: '控制药物介绍', Icon: ShieldCheck, tone: 'green', open: openClass(0) },
  { title: '缓解药物介绍', Icon: Inhaler, tone: 'orange', open: openClass(1) },
  { title: '其他药物介绍', Icon: Pill, tone: 'violet', open: openClass(2) },
  { title: '用药训练评估', Icon: ClipboardCheck, tone: 'blue' },
]

class MedicationGuideModel extends PageModel {}

const MedicationGuidePage = ({ model }: { model: MedicationGuideModel }) => (
  <PageFrame title="用药指导" onBack={() => model.back()}>
    <SettingsGroup>
      {rows.map(({ title, Icon, tone, open }) => (
        <SettingsRow
          key={title}
          divider
          title={
            <span className={styles.title}>
              <span className={styles.icon} data-tone={tone}>
                <Icon size={24} aria-hidden />
              </span>
              {title}
            </span>
          }
          trailing={open ? undefined : '暂未开启'}
          onClick={open}
        />
      ))}
    </SettingsGroup>
  </PageFrame>
)

export default pageModule(MedicationGuideModel, MedicationGuidePage)
