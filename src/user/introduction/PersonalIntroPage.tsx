import { DictatedText } from '../../media/voice'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { AppButton } from '../../ui/controls/buttons'
import { useModel } from '../../ui/useModel'
import { PersonalIntroModel } from './PersonalIntroModel'
import styles from './PersonalIntroPage.module.css'

function PersonalIntroPage({ model }: { model: PersonalIntroModel }) {
  const { text, hint } = useModel(model)
  return (
    <PageFrame
      title="个人简介"
      onBack={() => model.back()}
      footer={<AppButton onClick={() => model.save()}>保存</AppButton>}
    >
      <div className={styles.card}>
        <DictatedText
          hint="请填写您的个人简介，最少10个字"
          lines={12}
          note={hint}
          value={text}
          onChange={(written) => model.write(written)}
          onSaid={(said) => model.write(model.text + said)}
        />
      </div>
    </PageFrame>
  )
}

export default pageModule(PersonalIntroModel, PersonalIntroPage)
