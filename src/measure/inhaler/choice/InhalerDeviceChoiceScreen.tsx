import { pageModule } from '../../../navigation/Page'
import { PageFrame } from '../../../navigation/PageFrame'
import { AppButton } from '../../../ui/controls/buttons'
import { ImageCheckBox } from '../../../ui/controls/ImageCheckBox'
import { SearchBar } from '../../../ui/controls/SearchBar'
import { PagedList } from '../../../ui/lists/PagedList'
import { phrases } from '../../../ui/phrases'
import { useModel } from '../../../ui/useModel'
import { InhalerDeviceChoiceModel } from './InhalerDeviceChoiceModel'
import styles from './InhalerDeviceChoiceScreen.module.css'

function InhalerDeviceChoiceScreen({ model }: { model: InhalerDeviceChoiceModel }) {
  const { searchText, isFull } = useModel(model)
  return (
    <PageFrame
      title="选择给药装置"
      onBack={() => model.back()}
      ownScroll
      footer={
        <>
          <p role="status" className={styles.full}>
            {isFull && '最多选择3款给药装置'}
          </p>
          <AppButton onClick={() => model.goOn()}>下一步</AppButton>
        </>
      }
    >
      <SearchBar
        hint="请输入药品名称"
        value={searchText}
        onChange={(text) => model.setSearchText(text)}
        onSearch={() => model.search()}
      />
      <div className={styles.headings}>
        <strong>给药装置名称</strong>
        <span className={styles.kind}>
          <strong>类型</strong>
          <strong>阻力级别</strong>
        </span>
      </div>
      <PagedList model={model.list} className={styles.list} emptyText="暂无数据">
        {(inhaler) => (
          <li key={inhaler.id}>
            <ImageCheckBox
              style={{ display: 'flex' }}
              checked={model.isChosen(inhaler)}
              onChange={() => model.toggle(inhaler)}
            >
              <span className={styles.inhaler}>
                <strong>{inhaler.name}</strong>
                <span className={styles.kind}>
                  <span>{inhaler.type_title}</span>
                  <span>{inhaler.target_load_level}</span>
                </span>
                <span className={styles.medicine}>{phrases(`吸入药物: ${inhaler.medicine}`)}</span>
              </span>
            </ImageCheckBox>
          </li>
        )}
      </PagedList>
    </PageFrame>
  )
}

export default pageModule(InhalerDeviceChoiceModel, InhalerDeviceChoiceScreen)
