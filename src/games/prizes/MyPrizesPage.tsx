import { pageModule } from '../../navigation/Page'
import { SlimButton } from '../../ui/controls/buttons'
import { LabelChip } from '../../ui/controls/LabelChip'
import { MyPrizesModel } from './MyPrizesModel'
import { PrizeListPage, PrizeRow } from './PrizeList'

const WAITING = 1

const waiting = { borderColor: 'currentcolor', color: 'var(--error-red)' }
const claimed = { border: '1px solid', background: 'none', color: 'var(--text-grey)' }

const MyPrizesPage = ({ model }: { model: MyPrizesModel }) => (
  <PrizeListPage title="我的奖品" prizes={model.prizes} onBack={() => model.back()}>
    {({ id, status, reward }) => (
      <PrizeRow key={id} prize={reward}>
        {id !== undefined && status === WAITING ? (
          <SlimButton style={waiting} onClick={() => model.claim(id)}>
            待领取
          </SlimButton>
        ) : (
          <LabelChip title="已领取" style={claimed} />
        )}
      </PrizeRow>
    )}
  </PrizeListPage>
)

export default pageModule(MyPrizesModel, MyPrizesPage)
