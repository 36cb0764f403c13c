/*
 * Mounts the password popup by itself and takes it through opening, typing, submitting and
 * closing, with a check at each opening that the field is empty.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import ConfirmPayPwd from './ConfirmPayPwd.vue'

test('the host gets what was typed, and the next time the field is empty', async () => {
  const popup = mount(ConfirmPayPwd)
  const { open, close } = popup.vm as unknown as { open(): void; close(): void }
  const field = () => popup.get('input')
  const reopen = async () => {
    open()
    await popup.vm.$nextTick()
    expect(field().element.value).toBe('')
  }
  await reopen()
  await popup.get('form').trigger('submit')
  await reopen()
  await field().setValue('12 34')
  for (let tap = 0; tap < 2; tap++) await popup.get('form').trigger('submit')
  await reopen()
  await field().setValue('5')
  close()
  await reopen()
  // The empty submit is an event of its own, two submits of '12 34' make one, and '5' was closed
  // without a submit.
  expect(popup.emitted('confirm')).toEqual([[{ pwd: '' }], [{ pwd: '12 34' }]])
})
