import { ChevronRight } from 'lucide-react'
import { ProductManualPage } from '../../media/pages'
import { openPage } from '../../navigation/navigator'
import { PageModel, pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { config } from '../../platform/config'
import { lookupText } from '../../platform/texts'
import logo from '../../ui/images/logo.svg'
import { phrases } from '../../ui/phrases'
import styles from './AboutPage.module.css'
import { registration } from './registration'

/** What the registration of this medical software names; the versions are those of the registration too. */
const rows = ({ name, registrant, address } = registration()) => [
  [lookupText('ruanjianmingcheng'), name],
  [lookupText('fabubanben'), '2.0'],
  [lookupText('wanzhengbanben'), config.version],
  [lookupText('zhucerenmingcheng'), registrant],
  [lookupText('zhucuo'), address],
  [lookupText('lianxidianhua'), config.servicePhone],
  [lookupText('youxiangdizhi'), config.serviceEmail],
  [`${config.softwareName}使用说明书`],
]

/** Every row leads to the manual. */
function AboutPage({ model }: { model: PageModel }) {
  return (
    <PageFrame title={lookupText('guanyu')} onBack={() => model.back()} bar="blue" background="#fff">
      <img src={logo} alt="" className={styles.logo} />
      {rows().map(([label, value]) => (
        <button key={label} type="button" className={styles.row} onClick={() => openPage(ProductManualPage)}>
          <span>{phrases(label)}</span>
          <span className={styles.value}>{value ?? <ChevronRight size={20} aria-hidden />}</span>
        </button>
      ))}
    </PageFrame>
  )
}

export default pageModule(PageModel<void, void>, AboutPage)
