import { readUserId } from '../../api/identity'
import { invitationLinkRule, WebFrame } from '../../media/web'
import { PageModel, pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { config } from '../../platform/config'

const TITLE = '邀请好友'

class InvitationModel extends PageModel {
  readonly address = `${config.apiHost}appcommon/share/invitation?user_id=${readUserId()}`

  readonly onCommand = (command: string, parameters: URLSearchParams) =>
    invitationLinkRule(this, command, parameters)
}

function InvitationPage({ model }: { model: InvitationModel }) {
  return (
    <PageFrame title="" name={TITLE} bar="over" ownScroll onBack={() => model.back()}>
      <WebFrame url={model.address} title={TITLE} onCommand={model.onCommand} />
    </PageFrame>
  )
}

export default pageModule(InvitationModel, InvitationPage)
