/*
 * Tries addresses that resemble a payment host, such as one with the host before an `@`, and
 * expects only https on an exact host to pass.
 */
import { expect, test } from 'vitest'
import { getPayAddress } from './payAddress'

const hosts = 'openapi.alipay.example, pay.example'
test.each([
  ['https://pay.example/gateway?sign=a%2Bb', true],
  ['https://openapi.alipay.example/', true],
  ['http://pay.example/', false],
  ['https://pay.example.evil.example/', false],
  ['https://pay.example@evil.example/', false],
  ['javascript:alert(1)', false],
  ['//pay.example/', false],
  ['', false],
])('the browser is sent to %s: %s', (address, isSent) => {
  expect(getPayAddress(address, hosts)).toBe(isSent ? address : undefined)
  // Without a list of hosts, nothing passes.
  expect(getPayAddress(address)).toBeUndefined()
})
