import type { Routes } from '@/kit/routes'

export const routes = {
  active: {},
  activeRule: {}, // rules of the activity points
  activeExchange: {},
  activeRank: {},
  activeDetail: {},
  articleList: {},
  signin: { title: '签到' },
  article: {},
  courseDetail: {},
  courseOrderList: { title: '我的课程' },
  goods2: {},
  exercise: { title: '活动' },
  exerciseDetail: { title: '活动详情' },
  myExercise: { title: '我的活动' },
  exersiseComment: {}, // writes a comment on an event
  exercisePay: {},
  coursePinglun: { title: '评论' },
  courseComment: {}, // writes a comment on a course
  articlePinglun: { title: '评论' },
  articleComment: { title: '评论' },
  exerciseConfirm: { title: '确认报名' },
  auction: { title: '积分瓜分奖励' },
  aixinTouruRank: {},
  inviteUserRank: {},
  activeReward: { title: '活跃度奖励' },
} as const satisfies Routes
