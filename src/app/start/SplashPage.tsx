import { fullImageUrl } from '../../api/imageUrl'
import { pageModule } from '../../navigation/Page'
import logo from '../../ui/images/logo.svg'
import { useModel } from '../../ui/useModel'
import { SplashModel } from './SplashModel'
import styles from './SplashPage.module.css'

function SplashPage({ model }: { model: SplashModel }) {
  const { startPage, skipText } = useModel(model)
  return (
    <div className={styles.splash}>
      <div className={styles.brand}>
        <img src={logo} alt="" className={styles.logo} />
        <h1>Ombrix</h1>
        <p>测量、训练和呵护您的呼吸</p>
      </div>
      {startPage?.image && (
        <button
          type="button"
          className={styles.picture}
          aria-label="查看详情"
          onClick={() => model.openPicture()}
        >
          <img src={fullImageUrl(startPage.image)} alt="" />
        </button>
      )}
      <button type="button" className={styles.skip} onClick={() => model.skip()}>
        {skipText}
      </button>
    </div>
  )
}

export default pageModule(SplashModel, SplashPage)
