/** What members rate after a roadshow, in the order of its numbers. */
export const ASSESSMENTS = [
  { title: '企业讲师授课评估', question: '企业讲师对企业的介绍您是否满意' },
  { title: '培训讲师授课评估', question: '培训讲师的讲解您是否满意' },
  { title: '路演问卷调查', question: '您对本次会议效果是否满意' },
]
