/*
 * Lists this section's pages by name with their settings; `satisfies Routes` checks each entry
 * against the type, while `as const` keeps names and titles as literals.
 */
import type { Routes } from '@/kit/routes'

export const routes = {
  familyArticle: {},
  familyArticleAdd: { title: '发布' },
  familyArticleDetails: { title: '帖子详情' },
  familyMe: {},
  familyArticleInteract: {},
  familyManage: {},
  familyMember: {},
  familyCreat: {},
  familyArticleEdit: { title: '编辑' },
  familyXieYi: { title: '协议' },
  materialCentre: { title: '素材中心' },
  materialCreate: { title: '创建素材' },
  materialXieYi: { title: '发布协议' },
  materialShare: {},
  materiaSelectGoods: {},
  familyCenter: {},
} as const satisfies Routes
