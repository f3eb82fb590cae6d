/** By their ids, which count from 1. */
export const tags = ['慢阻肺', '哮喘', '呼吸训练', '用药', '过敏', '饮食', '戒烟', '运动康复']

/**
 * Sample posts refer to these by position, counted from 1: the asthma diary has topic 3, giving up
 * smoking 4. A new topic belongs at the end, since one put in between would move those posts to
 * other topics.
 */
export const topics = [
  {
    title: '我的第一百次呼吸训练',
    sign: '热',
    description:
      '从第一次吹不动，到现在每天两组：说说您是怎么坚持下来的。可以写写训练前后的变化、遇到的困难、家人的鼓励，也可以拍一段训练的视频。医生会在评论里回答大家的问题，写得最实用的十位朋友将得到一份训练器配件。请不要写药品广告，也不要替别人下诊断：每个人的情况不同，用药请听自己医生的。',
  },
  { title: '花粉季怎么过', sign: '荐', description: '口罩、洗鼻、提前用药：哪一招对您最管用？' },
  { title: '晒晒您的哮喘日记', sign: '奖', description: '连续记录三十天，看看峰流速有什么变化。' },
  { title: '戒烟日记', sign: '', description: '第几天最难熬？您是怎么过来的？' },
  { title: '冬天里的肺康复', sign: '新', description: '天冷了，在家里也能动起来。' },
  { title: '给新病友的一句话', sign: '', description: '如果能回到刚确诊的那天，您想对自己说什么？' },
  // Nobody has written about it yet.
  { title: '第一次用吸入器', sign: '新', description: '' },
]
