import { Camera } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { lookupText } from '../../platform/texts'
import { Avatar } from '../../ui/controls/Avatar'
import { useModel } from '../../ui/useModel'
import { AccountForm } from '../form/AccountForm'
import { FirstSettingModel } from './FirstSettingModel'
import styles from './FirstSettingPage.module.css'

function FirstSettingPage({ model }: { model: FirstSettingModel }) {
  const { avatar, viewState } = useModel(model)
  return (
    <PageFrame title="登录" background="#fff" onBack={() => model.back()}>
      <div className={styles.page}>
        <AccountForm
          button={lookupText('wancheng')}
          busy={viewState === 'busy'}
          onSubmit={() => model.finish()}
        >
          <button type="button" className={styles.avatar} onClick={() => model.chooseAvatar()}>
            {avatar ? <Avatar picture={avatar} size="1.8rem" /> : <Camera aria-hidden />}
            <span>上传头像</span>
          </button>
        </AccountForm>
      </div>
    </PageFrame>
  )
}

export default pageModule(FirstSettingModel, FirstSettingPage)
