import { NotebookText, UsersRound } from 'lucide-react'
import type { TribeInfo } from '../../care'
import { PageFrame } from '../../navigation/PageFrame'
import { emptyUserInfo } from '../../session/records/UserInfo'
import cards from '../../ui/card.module.css'
import { AppButton } from '../../ui/controls/buttons'
import { IconLabelTile } from '../../ui/controls/IconLabelTile'
import { SmallTag } from '../../ui/controls/SmallTag'
import { withOwnKeys } from '../../ui/lists/LongList'
import { PullToRefresh } from '../../ui/lists/PullToRefresh'
import { useModel } from '../../ui/useModel'
import { ContentListItem } from '../content/ContentListItem'
import { PersonLine } from '../people/PersonLine'
import { QuestionTiles } from './QuestionTiles'
import { showTribeOwner } from './showTribeOwner'
import { TribeOwnerCard } from './TribeOwnerCard'
import type { TribePageModel } from './TribePageModel'
import styles from './tribe.module.css'

interface Props {
  model: TribePageModel
  tribe: TribeInfo
}

/** A tribe for who hasn't joined it yet: who leads it, and a little of what they write. */
export function TribeIntro({ model, tribe }: Props) {
  const { items } = useModel(model.posts)
  return (
    <PageFrame
      title={tribe.title}
      bar="blue"
      onBack={() => model.back()}
      footer={<AppButton onClick={() => model.join()}>加入到TA的部落</AppButton>}
      ownScroll
    >
      <PullToRefresh topColor="var(--app-blue)" onRefresh={() => model.refresh()}>
        <TribeOwnerCard tribe={tribe} />
        <div className={cards.cards}>
          <div className={styles.tiles}>
            <IconLabelTile
              icon={UsersRound}
              tone="blue"
              label={`成员${tribe.member_count ?? 0}人`}
              onClick={() => model.joinFirst()}
            />
            <IconLabelTile
              icon={NotebookText}
              tone="violet"
              label="部落主介绍"
              onClick={() => showTribeOwner(tribe)}
            />
          </div>
          <div className={styles.tiles}>
            <QuestionTiles
              onOpen={() => model.joinFirst(() => model.openQuestions())}
              onAsk={() => model.joinFirst(() => model.ask())}
            />
          </div>
          {withOwnKeys(
            items.map((content) => (
              <ContentListItem key={content.id} content={content} onOpen={() => model.joinFirst()} />
            )),
          )}
          {items.length === 0 && <Welcome tribe={tribe} />}
        </div>
      </PullToRefresh>
    </PageFrame>
  )
}

/** Stands there as long as there's nothing to read. */
function Welcome({ tribe: { doctor, welcome, is_official } }: { tribe: TribeInfo }) {
  const user = doctor?.users ?? emptyUserInfo()
  return (
    <div className={styles.card}>
      <PersonLine
        user={is_official === 1 ? { avatar: user.avatar } : { ...user, doctor }}
        name={welcome?.name || user.nickname || ''}
        beside={<SmallTag title="部落主" />}
        below={welcome?.content}
      />
    </div>
  )
}
