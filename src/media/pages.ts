import { definePage } from '../navigation/Page'

export interface GeneralWebArgs {
  url: string
  title: string
  /** Leaves the title bar empty. */
  hideTitle?: boolean
  noTitleBar?: boolean
}

/** Any web page. Those of the back end may send commands to the app. */
export const GeneralWebPage = definePage<GeneralWebArgs>(
  'GeneralWebPage',
  () => import('./generalWeb/GeneralWebPage'),
)

/** A web page above the button "知道了", with which it closes as true. */
export const NoticeWebPage = definePage<{ url: string; title: string }, true>(
  'NoticeWebPage',
  () => import('./web/NoticeWebPage'),
)

/** The Borg scale as the back end's web page, which alone can close it once it's there. It closes with true when answered. */
export const BorgScaleWebPage = definePage<{ borgId: number }, true>(
  'BorgScaleWebPage',
  () => import('./web/BorgScaleWebPage'),
)

/** A questionnaire of the back end; leaving it unfinished asks first. */
export const AssessmentScalePage = definePage<{ url: string }>(
  'AssessmentScalePage',
  () => import('./web/AssessmentScalePage'),
)

/** What every user agrees to. */
export const clauses = {
  userAgreement: { title: '用户协议', clauseId: 3 },
  privacy: { title: '隐私政策', clauseId: 2 },
  legalNotice: { title: '法律声明', clauseId: 1 },
}

/** A clause that the back end keeps. */
export const ClausePage = definePage<{ title: string; clauseId: number; content?: string }>(
  'ClausePage',
  () => import('./web/ClausePage'),
)

export interface HelpArticleArgs {
  title: string
  /** Without an id the article is found by the title. */
  id?: number
  showQuestion?: boolean
}

/** A help text of the back end. */
export const HelpArticlePage = definePage<HelpArticleArgs>(
  'HelpArticlePage',
  () => import('./web/HelpArticlePage'),
)

/** The trainer's manual, which the phone keeps. */
export const ProductManualPage = definePage('ProductManualPage', () => import('./manual/ProductManualPage'))

/** Draws on a picture, labels, turns and hides parts of it. Closes with the edited one, a PNG as large as the page. */
export const ImageEditorPage = definePage<{ image: Blob }, File>(
  'ImageEditorPage',
  () => import('./editor/ImageEditorPage'),
)

/** The cover of a video: a frame of it or a photo. Closes with the path of the uploaded picture. */
export const CoverEditorPage = definePage<{ video: File }, string>(
  'CoverEditorPage',
  () => import('./video/CoverEditorPage'),
)

/** Cuts a cover out of a picture. Closes with it, a JPEG. */
export const CoverCropPage = definePage<{ picture: Blob }, Blob>(
  'CoverCropPage',
  () => import('./video/CoverCropPage'),
)

export interface VideoPlayArgs {
  /** The full address. */
  address: string
  title?: string
}

/** Plays one video. */
export const VideoPlayPage = definePage<VideoPlayArgs>('VideoPlayPage', () => import('./video/VideoPlayPage'))
