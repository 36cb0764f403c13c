/*
 * Covers both ends of a code's life: the lists in which members read and copy their codes, and the
 * forms in which a code is entered. Each pair of screens shares one test, whose table supplies the
 * route, the texts and the path.
 */
import { expect, test, vi } from 'vitest'
import { navigateTo } from '@/kit/stack'
import { openApp } from '../../../operator/testing/stage'

// Only `copyText` is replaced; the rest of the module stays real. Vitest hoists this call above
// the imports, so the staged app gets the replacement too.
vi.mock('@/kit/system', async (original) => ({
  ...(await original<object>()),
  copyText: vi.fn(() => Promise.resolve(true)),
}))

test.each([
  ['minePresetCode', ['￥399.00', '未使用'], ['￥268.00', '已使用']],
  ['jihuomaMine', ['白银会员', '未使用'], ['钻石会员', '已使用']],
])('%s tells each code with its worth and state, and copies it as it is', async (screen, unused, used) => {
  const { copyText } = await import('@/kit/system')
  const app = await openApp(`/pages/${screen}/${screen}`, { as: '13900000002' })
  await app.see('未使用')
  const rows = [...app.top().querySelectorAll('article')]
  for (const [row, texts] of [[rows[0]!, unused] as const, [rows[2]!, used] as const]) {
    for (const text of texts) expect(row.textContent).toContain(text)
    // Compares the arrays themselves, not their contents: only the used row may carry the class.
    expect(row.classList.contains('used')).toBe(texts === used)
    row.querySelector('button')!.click()
    expect(copyText).toHaveBeenLastCalledWith(row.querySelector('strong')!.textContent)
  }
})

test.each([
  ['presetCodeBind', '请填写安置码', 'AZ240618', '/openapi/presetCode/syncCode', '绑定成功'],
  ['jihuomaUpgrade', '请输入激活码升级', 'HC-K7QZ-8120', '/openapi/user1/useUpgradeCode', '激活码升级成功'],
])('%s takes a code once', async (screen, field, code, path, notice) => {
  const app = await openApp('/pages/notice/notice', { as: '15988123047' })
  await app.see('端午假期发货安排')
  const submit = async () => {
    await navigateTo(`/pages/${screen}/${screen}`)
    await app.type(field, code)
    // Both submits go out before any answer can come, yet one request must result.
    for (let tap = 0; tap < 2; tap++) app.top().querySelector('form')!.dispatchEvent(new Event('submit'))
  }
  await submit()
  await app.see(notice)
  await vi.waitFor(() => expect(app.top().dataset.route).toBe('pages/notice/notice'))
  expect(app.received(path)).toHaveLength(1)

  await submit()
  await app.see('已被使用')
  await app.tap('确定')
  // The refused code stays in the field to be corrected.
  expect(app.top().querySelector('input')!.value).toBe(code)
})
