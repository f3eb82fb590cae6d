import { pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'
import { InvitationModel } from './InvitationModel'

function InvitationPage({ model }: { model: InvitationModel }) {
  return (
    <PageFrame title="邀请好友" onBack={() => model.back()}>
      placeholder
    </PageFrame>
  )
}

export default pageModule(InvitationModel, InvitationPage)
