import type { Routes } from '@/kit/routes'

export const routes = {
  index: { title: '' }, // leads on to the goods page
  tmpl: {},
  imgPreview: { title: '长按图片保存' },
  test: {}, // tries out the two-column list
} as const satisfies Routes
