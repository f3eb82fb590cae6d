/*
 * Adds sample questions to the community: first those behind the first user's orders, then that
 * user's free ones, then those of other people. The local `add` completes a draft with defaults
 * and passes it to `addQuestion`, while `answer` builds a reply that counts as reviewed and seen
 * unless told otherwise. Age and answer together place a question in one of the groups of
 * `typeOf`. The orders and `state.users[0]` must exist beforehand, and the shared list of posts is
 * sorted again at the end.
 */
import { type Adviser, adviceOf } from '../care/advisers'
import { spoken } from '../sentFiles'
import type { State } from '../state'
import { addQuestion, begin, offerActs } from './asking'
import { type Comment, communityOf, newComment, type Post } from './posts'
import type { Question } from './questions'

const HOUR = 3_600_000
const ago = (hours: number) => new Date(Date.now() - hours * HOUR)
const pictures = (...names: string[]) => names.map((name) => `images/questions/${name}.jpg`).join()

/** Others talk about an answer, and so does the doctor who gave it. */
function discuss(state: State, { comments, author }: Post, doctor: number) {
  const say = (by: number, text: string, hours: number, more?: Partial<Comment>) =>
    newComment(state, by, text, { time: ago(hours), ...more })
  // Built first because it goes inside the doctor's reply below. The hours run 9, 8, 7: question,
  // reply, thanks.
  const thanks = say(author, '明白了，下周就带他来。', 7, { to: doctor })
  comments.push(
    say(704, '我父亲去年去过，空气湿润，咳得少多了。', 3),
    say(702, '坐飞机需要带氧气吗？', 9, {
      replies: [say(doctor, '血氧低于92%时需要，请提前向航空公司申请。', 8, { to: 702, replies: [thanks] })],
    }),
  )
}

/** Who has asked tells how it went on, and is answered. */
const ownReport = (state: State, { author }: Post) =>
  newComment(state, author, '第三周，咳得少多了。', {
    time: ago(6),
    replies: [newComment(state, 701, '恭喜，坚持住！', { time: ago(5), to: author })],
  })

/** What was asked before anybody has used the app: a question in each state, and those of other people. */
export function addSampleQuestions(state: State) {
  const { advisers, orders } = adviceOf(state)
  const [first, second] = advisers as [Adviser, Adviser]
  const user = state.users[0]!

  const answer = (hours: number, text: string, more: Partial<Question['answer']> = {}) => ({
    time: ago(hours),
    text,
    isReviewed: true,
    isKnown: true,
    ...more,
  })
  const add = (
    author: number,
    hours: number,
    title: string,
    text: string,
    more: Partial<Question & { images: string }> = {},
  ) => {
    // Without an answer, age alone decides the type of a free question. Asked 2 hours ago it has
    // 46 hours left and still waits; asked 100 hours ago it ended 52 hours ago and is too late.
    // `more` comes last, and even an undefined in it replaces a default.
    const draft = {
      adviser: first,
      age: 43,
      sex: 1,
      isPrivate: false,
      isAnonymous: false,
      reward: 0,
      endsAt: new Date(ago(hours).getTime() + 48 * HOUR),
      images: '',
      title,
      text,
      ...more,
    }
    const post = addQuestion(state, author, draft, ago(hours))
    if (author === user.id) offerActs(state, user, post)
    return post
  }

  // Those that were ordered: one is answered, for one it's too late to pay, one can still be paid.
  for (const order of orders.toReversed()) {
    const { item, created } = order
    // Passes over orders whose item has a `keyword`, and those of other users. The check also
    // narrows the type, so that `title`, `text` and `images` can be read below.
    if ('keyword' in item || order.user !== user) continue
    const hours = (Date.now() - created.getTime()) / HOUR
    const reply =
      order.state === 1
        ? answer(
            hours - 5,
            '换季时气道更敏感。现在的用药先不要停，早晚各记录一次峰流速；如果连续三天低于个人最佳值的80%，请到门诊调整剂量。雾化后记得漱口。',
          )
        : undefined
    // The answer came five hours after the order. Without one, `endsAt` is passed as undefined on
    // purpose: it overrides the 48 hours that `add` would set, and the time to pay counts instead.
    const post = add(user.id, hours, item.title, item.text, {
      reward: item.price,
      images: item.images,
      order,
      answer: reply,
      endsAt: reply && new Date(created.getTime() + 48 * HOUR),
    })
    order.open = () => begin(state, user, post)
    if (reply)
      post.comments.push(newComment(state, 703, '我妈妈也这样，记录一周就放心了。', { time: ago(4) }))
  }

  add(user.id, 2, '吸入器用完要漱口吗？', '布地奈德福莫特罗，每天两次。', { isPrivate: true })
  add(user.id, 100, '爬楼梯喘，是训练太少吗？', '五楼要休息两次。', { isAnonymous: true })
  // Not reviewed yet: `typeOf` already counts it as answered, but `questionFields` sends
  // answer_state 0 and no text.
  add(user.id, 30, '训练器多久换一次滤芯？', '用了三个月，每天两次。', {
    answer: answer(1, '三个月左右换一次；变色或有异味时请提前更换。', { isReviewed: false }),
  })
  // An answer with empty text. `??` replaces only null and undefined, so the record carries the
  // empty text and not null.
  add(user.id, 130, '可以自己停药吗？', '最近一个月都没有发作。', { answer: answer(120, '') })
  add(user.id, 60, '呼气训练后咽喉发干', '妈妈每次练完都想喝水，正常吗？', {
    adviser: second,
    age: 68,
    sex: 2,
    images: pictures('训练器'),
    answer: answer(50, '', { voice: spoken(state, '正常的。练习前后各喝几口温水，练习时用鼻子吸气。') }),
  })

  const others: [
    title: string,
    text: string,
    reply: string,
    more?: Partial<Question & { images: string }>,
  ][] = [
    [
      '父亲慢阻肺，冬天能去海南过冬吗？',
      '父亲七十一岁，轻度活动就气短，医生说肺功能二级。想带他去海南住三个月。',
      '可以去。出发前开足三个月的药，带上血氧仪；坐飞机前先来做一次评估。',
      { age: 71, reward: 9.9, images: pictures('海边', '药盒', '血氧仪', '机票', '肺功能报告') },
    ],
    [
      '孩子咳嗽两周不好',
      '夜里和跑步后更明显，没有发烧。',
      '请先做一次肺功能和过敏原检查。',
      { age: 8, sex: 2 },
    ],
    [
      '戒烟后反而咳嗽更多',
      '戒烟第十天，早上痰很多。',
      '这是气道在自我清洁，一般两到四周会好转。',
      { age: 51, isAnonymous: true },
    ],
  ]
  // Asked 20, 50 and 80 hours ago by 701, 702 and 703, each answered ten hours later. The reward
  // of the first has no order, which `isPaid` takes as paid.
  for (const [at, [title, text, reply, more]] of others.entries()) {
    const post = add(701 + at, 20 + at * 30, title, text, { answer: answer(10 + at * 30, reply), ...more })
    if (at === 0) discuss(state, post, first.doctor.userId)
    if (more?.isAnonymous) post.comments.push(ownReport(state, post))
  }
  // Nobody but the asker may read it.
  add(704, 40, '只想问医生一个人', '不方便公开的问题。', {
    isPrivate: true,
    answer: answer(30, '我们在诊室里细说。'),
  })
  // Sorts the whole community, not just the questions, because both share one list.
  communityOf(state).posts.sort((a, b) => b.created.getTime() - a.created.getTime())
}
