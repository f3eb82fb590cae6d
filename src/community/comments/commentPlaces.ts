/** What differs between the pages on which people comment. */
export interface CommentPlace {
  /** Their number stands above them. */
  countsComments: boolean
  /** Stands where nobody has said anything yet; without it there's nothing to see. */
  nobody?: string
  /** In the empty field. */
  hint: string
  deletion: string
  /** A page opened for its comments shows them again whenever they have loaded anew. */
  returnsToComments: boolean
  /** Says how often a comment was praised; answers never do. */
  countsPraise: boolean
  /** Whoever wrote a comment keeps their name there when their account has gone. In answers nobody does. */
  keepsNames: boolean
  /** A tap on oneself leads to one's own page. */
  opensOwnPage: boolean
}

export const commentPlaces = {
  video: {
    countsComments: true,
    nobody: '暂无评论',
    hint: '说点好听的',
    deletion: '是否删除当前评论',
    returnsToComments: false,
    countsPraise: false,
    keepsNames: true,
    opensOwnPage: false,
  },
  article: {
    countsComments: true,
    hint: '请发表评论',
    deletion: '是否删除评论',
    returnsToComments: true,
    countsPraise: true,
    keepsNames: false,
    opensOwnPage: true,
  },
  question: {
    countsComments: false,
    hint: '说点好听的',
    deletion: '是否删除评论',
    returnsToComments: false,
    countsPraise: false,
    keepsNames: false,
    opensOwnPage: false,
  },
} satisfies Record<string, CommentPlace>
