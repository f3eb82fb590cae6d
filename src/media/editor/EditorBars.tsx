import {
  Brush,
  Grid3x3,
  type LucideIcon,
  RotateCw,
  TrianglesCenterlineDashedVertical,
  Type,
  Undo2,
  X,
} from 'lucide-react'
import { ColourDots } from './ColourDots'
import controls from './controls.module.css'
import styles from './EditorBars.module.css'
import type { EditorTool, ImageEditorModel } from './ImageEditorModel'

const tools: readonly [EditorTool, string, LucideIcon][] = [
  ['brush', '涂鸦', Brush],
  ['text', '文本', Type],
  ['flip', '翻转', TrianglesCenterlineDashedVertical],
  ['rotated', '旋转', RotateCw],
  ['mosaic', '马赛克', Grid3x3],
]

interface Props {
  readonly model: ImageEditorModel
  /** It has made room for what is moved or written. */
  readonly away: boolean
}

export function TopBar({ model, away }: Props) {
  return (
    <header className={styles.top} data-away={away || undefined} inert={!!model.dragged}>
      <button type="button" className={styles.onPicture} onClick={() => model.back()}>
        <X size={22} aria-hidden />
        关闭
      </button>
      {model.tool === 'rotated' && (
        <button type="button" className={styles.onPicture} onClick={() => model.resetRotation()}>
          重置
        </button>
      )}
    </header>
  )
}

export function BottomBar({ model, away }: Props) {
  const { tool, isDrawing, livePass, picture, dragged } = model
  return (
    <footer className={styles.bottom} data-away={away || undefined} inert={!!dragged || !picture}>
      <div className={styles.options}>
        {tool === 'brush' && (
          <ColourDots selected={livePass.penColour} onSelect={(colour) => model.selectColour(colour)} />
        )}
        {isDrawing && (
          <button
            type="button"
            className={styles.undo}
            disabled={livePass.strokes.length === 0}
            onClick={() => model.undoStroke()}
          >
            <Undo2 size={20} aria-hidden />
            撤销
          </button>
        )}
      </div>
      <div className={styles.tools}>
        {tools.map(([name, title, Icon]) => (
          <button
            key={name}
            type="button"
            className={styles.tool}
            aria-pressed={name === tool}
            onClick={() => model.selectTool(name)}
          >
            <Icon size={24} aria-hidden />
            {title}
          </button>
        ))}
        <button type="button" className={controls.done} onClick={model.exportEditedImage}>
          <span>完成</span>
        </button>
      </div>
    </footer>
  )
}
