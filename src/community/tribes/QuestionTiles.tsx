import { MessageCircleQuestion, MessagesSquare } from 'lucide-react'
import { IconLabelTile } from '../../ui/controls/IconLabelTile'

interface QuestionTilesProps {
  /** One of the user's questions has an answer that they haven't seen. */
  hasNews?: boolean
  onOpen: () => void
  onAsk: () => void
}

/** The ways to what the user has asked in a tribe, and to asking its doctor. */
export const QuestionTiles = ({ hasNews, onOpen, onAsk }: QuestionTilesProps) => (
  <>
    <IconLabelTile icon={MessagesSquare} tone="green" label="我的问答" hasNews={hasNews} onClick={onOpen} />
    <IconLabelTile icon={MessageCircleQuestion} tone="orange" label="向TA提问" onClick={onAsk} />
  </>
)
