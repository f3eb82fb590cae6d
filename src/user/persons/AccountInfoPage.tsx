import { UserPlus } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import type { PatientProfile } from '../../session/PatientProfile'
import { userCenter } from '../../session/UserCenterModel'
import { BorderedButton } from '../../ui/controls/buttons'
import { NoticeBar } from '../../ui/controls/NoticeBar'
import { SearchBar } from '../../ui/controls/SearchBar'
import { PagedList } from '../../ui/lists/PagedList'
import { NobodyView } from '../../ui/states/StateViews'
import { decimalText } from '../../ui/texts/decimalText'
import { useModel } from '../../ui/useModel'
import { AccountInfoModel } from './AccountInfoModel'
import styles from './AccountInfoPage.module.css'

function AccountInfoPage({ model }: { model: AccountInfoModel }) {
  useModel(model)
  useModel(userCenter)
  const { total } = useModel(model.list)
  const { placesLeft, searchText } = model
  return (
    <PageFrame
      title="账户信息"
      onBack={() => model.back()}
      ownScroll
      actions={
        placesLeft > 0 && (
          <button type="button" aria-label="添加" onClick={() => model.add()}>
            <UserPlus size={22} />
          </button>
        )
      }
    >
      <NoticeBar>账户信息用于平台审核，不外传，请输入正确的信息</NoticeBar>
      <SearchBar
        value={searchText}
        onChange={(text) => model.setSearchText(text)}
        onSearch={() => model.search()}
      />
      {!searchText && total !== undefined && (
        <p className={styles.count}>
          已添加{total}人，还能添加{placesLeft}人
        </p>
      )}
      <PagedList
        model={model.list}
        className={styles.list}
        empty={total === 0 && placesLeft > 0 ? <NobodyView onAdd={() => model.add()} /> : undefined}
        emptyText="暂无数据"
      >
        {(person) => (
          <PersonCard
            key={person.id}
            person={person}
            onPick={() => model.pick(person)}
            onEdit={() => model.edit(person)}
          />
        )}
      </PagedList>
    </PageFrame>
  )
}

interface PersonCardProps {
  person: PatientProfile
  onPick: () => void
  onEdit: () => void
}

function PersonCard({ person, onPick, onEdit }: PersonCardProps) {
  return (
    <li className={styles.person}>
      <button type="button" className={styles.pick} aria-label={`选择${person.name}`} onClick={onPick} />
      <div className={styles.line}>
        <div className={styles.who}>
          <strong className={styles.name}>{person.name}</strong>
          <span>
            {person.sex === 1 ? '男' : '女'}&ensp;{person.age}岁
            {person.default === 1 && <span className={styles.blue}>&ensp;[默认]</span>}
          </span>
          {person.need_update > 0 && <span className={styles.outdated}>待更新</span>}
        </div>
        <BorderedButton className={styles.edit} onClick={onEdit}>
          编辑
        </BorderedButton>
      </div>
      <div className={styles.line}>
        <span>身高&ensp;{decimalText(person.height)} cm</span>
        <span>体重&ensp;{decimalText(person.weight)} kg</span>
      </div>
      {(person.hasProject || person.b_account) && (
        <div className={styles.line}>
          {person.hasProject && <span className={styles.project}>正在参与慢阻肺康复训练</span>}
          {person.b_account && <span className={styles.prescription}>可接受医生处方</span>}
        </div>
      )}
    </li>
  )
}

export default pageModule(AccountInfoModel, AccountInfoPage)
