import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { AppButton } from '../../ui/controls/buttons'
import { LabeledInputField } from '../../ui/controls/LabeledInputField'
import { useModel } from '../../ui/useModel'
import { DeviceAliasModel } from './DeviceAliasModel'
import styles from './mine.module.css'

function DeviceAliasPage({ model }: { model: DeviceAliasModel }) {
  const { alias } = useModel(model)
  return (
    <PageFrame title="设置别名" onBack={() => model.back()}>
      <div className={styles.form}>
        <LabeledInputField hint="请输入设备别名" value={alias} onChange={(text) => model.type(text)} />
        <p className={styles.note}>别名不能超过7个字</p>
      </div>
      <div className={styles.button}>
        <AppButton onClick={() => model.save()}>保存</AppButton>
      </div>
    </PageFrame>
  )
}

export default pageModule(DeviceAliasModel, DeviceAliasPage)
