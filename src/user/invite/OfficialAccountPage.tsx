import { Search } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { BorderedButton } from '../../ui/controls/buttons'
import { NetworkImageView } from '../../ui/controls/NetworkImageView'
import { phrases } from '../../ui/phrases'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { useModel } from '../../ui/useModel'
import { OfficialAccountModel } from './OfficialAccountModel'
import styles from './OfficialAccountPage.module.css'

function OfficialAccountPage({ model }: { model: OfficialAccountModel }) {
  const { viewState, qrCodeUrl } = useModel(model)
  return (
    <PageFrame title="" name="公众号" background="#fff" onBack={() => model.back()}>
      <div className={styles.page}>
        <h2 className={styles.title}>关注Ombrix公众号</h2>
        <p className={styles.way}>微信搜索“Ombrix”了解更多实时动态</p>
        <div className={styles.search}>
          <span className={styles.icon} data-tone="green">
            <Search size={24} aria-hidden />
          </span>
          <div>
            <p className={styles.words}>
              {'搜一搜  '}
              <b>Ombrix</b>
            </p>
            <p className={styles.kinds}>{phrases('小程序、公众号、文章、朋友圈和表情等')}</p>
          </div>
        </div>
        <div className={styles.code}>
          <ViewStateBody model={model} onRetry={model.load}>
            {() => (
              <NetworkImageView
                src={qrCodeUrl}
                alt="公众号二维码"
                width="100%"
                height="100%"
                onFail={model.pictureFailed}
              />
            )}
          </ViewStateBody>
        </div>
        <BorderedButton disabled={viewState !== 'idle'} onClick={model.share}>
          分享二维码至微信打开
        </BorderedButton>
      </div>
    </PageFrame>
  )
}

export default pageModule(OfficialAccountModel, OfficialAccountPage)
