import type { Directive } from 'vue'

const name = (control: HTMLElement, part: string, text: string) =>
  control.querySelector(part)?.setAttribute('aria-label', text)

// Vant draws these controls from parts without a word: screen readers get one for each.

export const vStepperNames: Directive<HTMLElement> = {
  mounted(stepper) {
    name(stepper, '.van-stepper__minus', '减少')
    name(stepper, '.van-stepper__input', '数量')
    name(stepper, '.van-stepper__plus', '增加')
  },
}

export const vStarNames: Directive<HTMLElement> = {
  mounted(rate) {
    for (const [index, star] of rate.querySelectorAll('[role=radio]').entries())
      star.setAttribute('aria-label', `${index + 1}星`)
  },
}
