import type { Routes } from '@/kit/routes'

export const routes = {
  index: { title: '' },
  tmpl: {},
  imgPreview: { title: '长按图片保存' },
  test: {},
} as const satisfies Routes
