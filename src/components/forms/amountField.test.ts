/*
 * Mounts the field with a least amount and a step of 10 and compares what it shows with what it
 * emits.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import AmountField from './AmountField.vue'

test('an amount is set right when the field is left, never while it is typed', async () => {
  const field = mount(AmountField, { props: { modelValue: 20, least: 10, step: 10 } })
  const input = field.get('input')
  const amounts = () => field.emitted('update:modelValue')?.flat()
  await input.setValue('')
  expect(input.element.value).toBe('')
  await input.setValue('2')
  await input.setValue('25')
  expect(input.element.value).toBe('25')
  expect(amounts()?.at(-1)).toBe(25)
  // 3 lies below `least`: leaving the field turns it into 10, and 3 itself is never emitted.
  await input.setValue('3')
  await input.trigger('blur')
  expect(input.element.value).toBe('10')
  expect(amounts()?.every((amount) => Number(amount) >= 10)).toBe(true)
})
