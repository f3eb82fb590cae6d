/*
 * Fills the community with sample items whose times are counted back from now, so they look recent
 * whenever the state is built. The local `add` gives a post its id and defaults and appends it to
 * `community.posts`; the calls cover markup, plain text, films, a recording, a repost and items
 * limited to a tribe. A loop then adds a long tail of similar posts, and some items belong to the
 * first user. Because ids come from the position in the list, sorting by time waits until the last
 * post is in. The follows are set at the very end.
 */
import { itemBy, itemRecord } from '../care/advisers'
import { type Doctor, doctors } from '../care/doctors'
import { spoken } from '../sentFiles'
import { productBy, productRecord } from '../shop/catalogue'
import type { State } from '../state'
import { type Comment, type Community, newComment, newPost, type Post } from './posts'

const MINUTE = 60_000
const HOUR = 60 * MINUTE

const ago = (milliseconds: number) => new Date(Date.now() - milliseconds)

const picture = (name: string) => `images/community/${name}.jpg`

/**
 * Needs a product that exists: the `!` silences the compiler, it doesn't check the id.
 */
const recommended = (id: number) => productRecord(productBy(id)!)

const remarks = [
  '谢谢分享，我也从今天开始练。',
  '请问每次练多久比较合适？',
  '写得真仔细，已经转给我父亲看了。',
  '我练了两周，上楼不那么喘了。',
  '雾化后记得漱口，医生反复叮嘱过。',
  '天气一冷就咳嗽，正需要这个。',
]

/** Adds what is there before anybody has used the app: items of every kind. */
export function samplePosts(state: State, community: Community): void {
  // This is the first user of the state, who must exist already. In readers.ts the same name
  // stands for user 705.
  const reader = state.users[0]!

  // A comment that has replies also gets three praises, the others none.
  const comment = (author: number, text: string, minutesAgo: number, ...replies: Comment[]): Comment => ({
    ...newComment(state, author, text, { time: ago(minutesAgo * MINUTE), replies }),
    praisedBy: new Set(replies.length ? [702, 703, 704] : []),
  })

  // Authors and remarks both repeat after six, so one author says the same thing each time. The
  // comment at index 7 is by 702, with the second remark, 390 minutes ago (40 + 7 × 50). Later
  // entries are older, so the list runs from new to old.
  const talk = (count: number): Comment[] =>
    Array.from({ length: count }, (_, at) =>
      comment(701 + (at % 6), remarks[at % remarks.length]!, 40 + at * 50),
    )

  const add = (post: Partial<Post> & Pick<Post, 'author' | 'title' | 'text'>, age: number) => {
    // The number of posts so far gives the id and varies the defaults. The eleventh post, at 10,
    // gets id 2011, tag 3, 106 hits (36 + 970 % 900) and 10 for `morePraise` (130 % 60). A call
    // inserted between the others shifts the ids of those after it. What the caller passes is
    // spread last and wins.
    const at = community.posts.length
    const made = newPost(state, {
      id: 2001 + at,
      type: 1,
      created: ago(age),
      state: 1,
      tags: [1 + (at % 8)],
      hits: 36 + ((at * 97) % 900),
      morePraise: (at * 13) % 60,
      ...post,
    })
    community.posts.push(made)
    return made
  }

  const [first, second, third] = doctors as [Doctor, Doctor, Doctor]
  const service = (id: number) => itemRecord(itemBy(state, id)!)
  // Spread first into a post, so that the post can still replace a value, as the one with its own
  // `seconds` does.
  const film = { type: 2, url: '/oss/films/breathing', seconds: 75 }

  // A thread of three levels. `to` names the person a reply is meant for, which the nesting alone
  // doesn't tell.
  const answered = comment(
    701,
    '吹气的时候头晕，是不是练得太用力了？',
    55,
    { ...comment(first.userId, '是的，先减少一半次数，头晕就停下来休息。', 50), to: 701 },
    { ...comment(702, '我刚开始也这样，三天后就好了。', 42), to: 701 },
  )
  // Hangs the thanks below the doctor's reply, one level deeper. At 45 minutes ago it falls after
  // that reply (50) and before the one by 702 (42).
  answered.replies[0]!.replies.push({ ...comment(701, '明白了，谢谢王医生！', 45), to: first.userId })

  add(
    {
      author: first.userId,
      title: '缩唇呼吸：三分钟学会',
      text: `<p><b>为什么要练？</b>呼气时把嘴唇缩成吹口哨的样子，能让气道多撑开一会儿，把肺里的气排得更干净。</p>
<p><img src="${picture('缩唇呼吸')}" alt=""></p>
<ol><li>用鼻子吸气，默数一、二；</li><li>缩起嘴唇慢慢呼气，默数一、二、三、四；</li><li>每次五分钟，每天三次。</li></ol>
<p><video controls><source src="/oss/films/breathing.m3u8"></video></p>
<p>更多方法见<a href="https://health.example/lips">训练手册</a>。</p>`,
      tags: [1, 3, 8, 2, 6],
      topic: 1,
      tribe: 301,
      comments: [answered, ...talk(3)],
      more: { img: '', imgList: [picture('缩唇呼吸')] },
    },
    9 * MINUTE,
  )
  add(
    {
      ...film,
      author: second.userId,
      title: '跟我做一套呼吸操',
      text: '适合慢阻肺朋友的坐位呼吸操，跟着节奏慢慢来。',
      topic: 1,
      tags: [3, 8],
      comments: talk(4),
    },
    40 * MINUTE,
  )
  // Plain text, with line breaks and a bare "<" that is no tag, in contrast to the markup of the
  // first post.
  add(
    {
      author: 703,
      title: '妈妈的哮喘日记满三十天了',
      text: '每天早晚各吹一次，记下峰流速。\n第三周开始，绿区的天数明显多了。\n如果数值<个人最佳的80%，我们就先联系医生。',
      images: ['日记本', '峰流速仪', '曲线', '公园', '晚饭'].map(picture).join(),
      topic: 3,
      tags: [2],
      comments: talk(2),
    },
    3 * HOUR,
  )
  add(
    {
      author: 704,
      title: '花粉季出门三件套',
      text: '口罩、墨镜、回家先洗鼻。今年到现在还没有发作过。',
      images: [picture('口罩'), picture('洗鼻')].join(),
      topic: 2,
      tags: [5],
    },
    20 * HOUR,
  )
  // Longer than an hour: 3725 seconds are 1:02:05. It must stand after `...film`, which would
  // otherwise bring back the 75.
  add(
    {
      ...film,
      author: 701,
      title: '海边晨练',
      text: '早上六点，跟着海浪的节奏呼吸。',
      images: picture('海边'),
      seconds: 3725,
      tags: [8],
    },
    30 * HOUR,
  )
  add(
    {
      ...film,
      author: 702,
      title: '戒烟一千天',
      text: '录给正在犹豫的您。',
      isTranscoding: true,
      topic: 4,
      tags: [7],
    },
    31 * HOUR,
  )
  // The recording is made first because the post carries its address and length. The length goes
  // in as text, and the post's own text stays empty.
  const { address, seconds } = spoken(state, '大家好，我把每天的训练心得说给您听。')
  add(
    {
      author: 705,
      title: '不会打字，说给您听',
      text: '',
      topic: 1,
      more: { audio_url: address, audio_time: String(seconds) },
    },
    50 * HOUR,
  )
  add(
    {
      author: third.userId,
      title: '峰流速仪怎么选',
      text: '家里有哮喘病人，建议常备一支峰流速仪。',
      tags: [2, 4],
      more: {
        good: recommended(504),
      },
    },
    3 * 24 * HOUR,
  )
  add(
    {
      author: second.userId,
      title: '报告看不懂？先看这三个数',
      text: '<p>FEV1、FVC 和它们的比值：医生最先看的就是这三个。</p>',
      tribe: 302,
      more: {
        cover_img: picture('看懂报告'),
        abstract: 'FEV1、FVC 和它们的比值：医生最先看的就是这三个。',
        tribeItem: service(3023),
      },
    },
    4 * 24 * HOUR,
  )
  add(
    {
      author: 711,
      title: '训练器一周清洗一次就够',
      text: '拆下吹嘴，温水浸泡五分钟，晾干再装。',
      images: picture('清洗'),
      isOriginal: false,
      source: 'https://help.example/clean',
      tags: [3],
      // The back end writes what it counts now as texts, now as numbers.
      more: { good: { ...recommended(505), number: 1, sales: 76, stock: 50, state: 1 } },
    },
    5 * 24 * HOUR,
  )
  add({ author: 712, title: '告别', text: '感谢大家这段时间的陪伴。' }, 9 * 24 * HOUR)
  // The picture's handler, the script and the link would each set the document's title to "stolen"
  // if they ran, so the title tells whether a page has executed any of this markup.
  add(
    {
      author: 702,
      title: '小心这篇',
      text: `<p>三天根治哮喘！</p><img src="x" onerror="document.title='stolen'"><script>document.title = 'stolen'</script><a href="javascript:document.title='stolen'">点我领药</a>`,
      tags: [4],
    },
    10 * 24 * HOUR,
  )
  // A hundred comments on one post, the oldest 4990 minutes or about 83 hours old, well within the
  // post's eleven days.
  const busy = add(
    {
      author: first.userId,
      title: '大家问得最多的一百个问题',
      text: '有问题请写在下面，我每天晚上回复。',
      comments: talk(100),
      tags: [1, 2],
      tribe: 301,
      more: { tribeItem: service(3011) },
    },
    11 * 24 * HOUR,
  )
  // `add` returns the very object it has put into the list, so this changes the listed post.
  busy.hits = 12_406

  const subjects = ['散步', '吹气球', '爬楼梯', '八段锦', '腹式呼吸', '清淡饮食', '规律用药', '睡前拉伸']
  // Enough posts for long lists, each a day older than the one before. At 9, for example, the
  // author is the fifth doctor (9 divides by 3, and 9 % 5 is 4), the subject is the second one in
  // week 2, there are four pictures, the topic is 4 and the age 21 days. The picture count stays
  // between 0 and 4, which the four numerals just cover; with 0 the joined text is empty.
  for (let at = 0; at < 230; at++) {
    const subject = subjects[at % subjects.length]!
    add(
      {
        author: at % 3 ? 701 + (at % 6) : doctors[at % 5]!.userId,
        title: `${subject}第${1 + Math.floor(at / subjects.length)}周`,
        text: `今天的${subject}完成了，比上周轻松一些。血氧一直在正常范围，晚上睡得也好。`,
        images: Array.from({ length: at % 5 }, (_, number) =>
          picture(`${subject}${'一二三四'[number]}`),
        ).join(),
        topic: 1 + (at % 6),
      },
      (12 + at) * 24 * HOUR,
    )
  }

  // Who praised and when. As the post belongs to the first user, `reactionsTo` reports these
  // praises, the keeping and the comments to that user.
  const liked = new Map([
    [701, ago(2 * HOUR)],
    [first.userId, ago(5 * HOUR)],
  ])
  add(
    {
      author: reader.id,
      title: '我的训练小结',
      text: '第一个月：每天两次，每次十五分钟，吸气力量多了三分之一。',
      images: picture('训练小结'),
      praisedBy: liked,
      keptBy: new Map([[703, ago(HOUR)]]),
      comments: talk(2),
      topic: 1,
    },
    2 * 24 * HOUR,
  )
  // `maySee` shows a post in any state but 1 to its author alone, so this one and the next two
  // appear to nobody except the first user.
  add(
    {
      author: reader.id,
      state: 5,
      title: '楼梯测试',
      text: '从一楼走到五楼，中间休息一次，比上个月快了一分钟。',
      tags: [8],
    },
    26 * HOUR,
  )
  add(
    {
      author: reader.id,
      state: -6,
      note: '请不要在文章中留下电话号码',
      title: '一起练呼吸吧',
      text: '想一起练习的朋友可以给我打电话：我每天下午都在公园。',
    },
    6 * 24 * HOUR,
  )
  add(
    {
      ...film,
      author: reader.id,
      state: -6,
      note: '画面不清楚，请重新拍摄',
      title: '我的呼吸操',
      text: '第一次录，请多指教。',
    },
    7 * 24 * HOUR,
  )

  add(
    {
      author: 703,
      title: '上次讲座的笔记',
      text: '整理了王医生讲的三个要点：按时用药、记录峰流速、远离过敏原。',
      images: picture('笔记'),
      tribe: 301,
      scope: 3,
      activity: 1,
    },
    2 * 24 * HOUR,
  )

  // Ties tribes to doctors by position: 301 belongs to the first doctor, 306 to the sixth.
  // Reordering `doctors` would change the authors of these posts.
  const inTribe = (tribe: number, daysAgo: number, post: Partial<Post> & Pick<Post, 'title' | 'text'>) =>
    add({ author: doctors[tribe - 301]!.userId, tribe, scope: 3, ...post }, daysAgo * 24 * HOUR)
  inTribe(301, 6, {
    ...film,
    title: '直播回放：缩唇呼吸',
    text: '上周直播的完整录像，跟着练三遍就会了。',
    images: picture('直播回放'),
    more: { tribeItem: service(3011) },
  })
  inTribe(302, 8, {
    ...film,
    title: '椅子上的五个动作',
    text: '下雨天不出门，也能练。',
    images: picture('椅子操'),
  })
  inTribe(303, 3, {
    title: '孩子半夜咳醒，先做这三件事',
    text: '扶孩子坐起来，开窗换气，按医嘱吸入急救药。十五分钟后没有好转，请马上去医院。',
  })
  inTribe(303, 15, {
    title: '体育课能上吗？',
    text: '控制得好的孩子可以上。课前热身十分钟，急救药放在书包里。',
    images: picture('体育课'),
  })
  inTribe(304, 5, {
    title: '除螨，从枕头开始',
    text: '床单每周用六十度的热水洗一次，枕头每年换一个。',
    images: [picture('枕头'), picture('床单')].join(),
  })
  inTribe(305, 1, {
    title: '训练器清洗步骤',
    text: '拆下吹嘴，温水浸泡五分钟，晾干后装回。不要用酒精擦拭主机。',
    images: picture('清洗步骤'),
  })
  inTribe(306, 4, {
    title: '想抽烟的时候，先等五分钟',
    text: '喝一杯水，做十次深呼吸。最难受的几分钟，很快就会过去。',
  })

  // The calls above don't follow the time, so the list is put in order here, newest first. The ids
  // are fixed by now and no longer match the positions.
  community.posts.sort((a, b) => b.created.getTime() - a.created.getTime())
  const days = (count: number) => ago(count * 24 * HOUR)
  // Replaces whatever follows were there. User 701 stands in both lists, so that one is mutual.
  community.follows = [
    ...[701, 703, 711, first.userId, 712].map((from, at) => ({ from, to: reader.id, time: days(at + 1) })),
    ...[701, second.userId].map((to, at) => ({ from: reader.id, to, time: days(at + 2) })),
  ]
}
