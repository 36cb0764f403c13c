/*
 * Drives the rich text editor page on the test stage and checks what ends up in
 * globalData.goodsDetail, the field that gives the page its text and takes it back on 保存. Two
 * tests fill the field before the page opens, one leaves it alone; each goes through a mishap,
 * saves, and polls the field.
 */
import { expect, test, vi } from 'vitest'
import { globalData } from '@/App'
import { openApp } from '../../../operator/testing/stage'

test('one "undo" brings a cleared text back whole, although its picture was chosen', async () => {
  const detail = '<p>陶壶</p><ul><li>容量</li></ul><p><img src="/shop/honey.webp" alt="图像"></p>'
  const prepare = () => (globalData.goodsDetail = detail)
  const app = await openApp('/pages/yiwuEditor/yiwuEditor', { as: '13805716620', prepare })
  const tap = (name: string) => app.top().querySelector<HTMLElement>(`[aria-label=${name}]`)!.click()
  await app.see('陶壶')
  // Taken from the open editor rather than from `detail`, because the saved text is compared with
  // the markup as the editor itself holds it.
  const before = app.top().querySelector('[contenteditable]')!.innerHTML
  app.top().querySelector<HTMLElement>('[alt=图像]')!.click()
  await app.see('删除')
  tap('清空')
  await app.miss('陶壶')
  tap('撤销')
  await app.see('陶壶')
  await app.tap('保存')
  await expect.poll(() => app.globalData.goodsDetail).toBe(before)
})

test('whoever chooses no picture after all can save, though older phones tell nothing of it', async () => {
  // With click() doing nothing, the file input fires neither "change" nor "cancel", so the page
  // gets no sign that the choice has ended.
  vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementation(() => {})
  const app = await openApp('/pages/yiwuEditor/yiwuEditor', { as: '13805716620' })
  await app.tap('插入图片')
  await app.tap('保存')
  await expect.poll(() => app.globalData.goodsDetail).toBeDefined()
})

test('a picture that could not be had while the text was edited is still in it', async () => {
  const prepare = () => (globalData.goodsDetail = '<p><img src="/shop/honey.webp" alt="图像"></p>')
  const app = await openApp('/pages/yiwuEditor/yiwuEditor', { as: '13805716620', prepare })
  await expect.poll(() => app.top().querySelector('[alt=图像]')).toBeTruthy()
  app.top().querySelector('[alt=图像]')!.dispatchEvent(new Event('error'))
  await app.tap('保存')
  await expect.poll(() => app.globalData.goodsDetail).toContain('/shop/honey.webp')
})
