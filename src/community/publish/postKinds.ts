export interface PostKind {
  /** Of its page. */
  name: string
  titleHint: string
  /** What's published needs a title of 2 to 30 characters. */
  needsTitle: boolean
  /** A draft needs as long a text as what's published. */
  checksDrafts: boolean
  inTribe: boolean
}

/** What the pages for writing differ in. */
export const postKinds = {
  article: {
    name: '发文章',
    titleHint: '请输入标题(2-30个字)',
    needsTitle: true,
    checksDrafts: false,
    inTribe: false,
  },
  dynamic: {
    name: '发动态',
    titleHint: '请输入标题（选填）',
    needsTitle: false,
    checksDrafts: true,
    inTribe: true,
  },
} satisfies Record<string, PostKind>
