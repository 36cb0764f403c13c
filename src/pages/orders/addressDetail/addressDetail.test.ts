/*
 * Fills in the address form and picks a region on three wheels whose lists come from the operator.
 * The main danger is a mixed region, where a new province is saved with the city of the one
 * before, so the city list is delayed or refused midway. The other tests guard against double
 * saving and against addresses that are too long or lack a region.
 */
import { expect, test, vi } from 'vitest'
import { openApp } from '../../../../operator/testing/stage'
import type { Fault } from '../../../../operator/core'

const phone = '13600000001'

async function openForm(address = '文一路 115 号') {
  const app = await openApp('/pages/addressDetail/addressDetail', { as: phone })
  await app.see('收货人')
  await app.type('收货人', '周明')
  await app.type('联系方式', phone)
  await app.type('详细地址', address)
  const click = (selector: string) => app.top().querySelector<HTMLElement>(selector)!.click()
  const saved = () => app.received('/openapi/address/edit')
  return {
    ...app,
    saved,
    openWheels: () => click('.van-cell--clickable'),
    confirmRegion: () => click('.van-picker__confirm'),
  }
}

test.each<[string, Fault]>([
  ['comes late', {}],
  ['fails at first', { code: 1, msg: '系统繁忙' }],
])('a new province never goes out with the old city when its list %s', async (_, fault) => {
  const app = await openForm()
  app.openWheels()
  await app.see('东城区')
  // From here the city list waits until `goOn`. In the failing case it is released at once to show
  // its message; in the late case only after the region was confirmed.
  const goOn = app.hold('/openapi/address/getAllCity', fault)
  await app.tap('浙江省')
  if (fault.msg) goOn()
  await app.miss('东城区')
  if (fault.msg) await app.see(fault.msg)
  if (fault.msg) await app.tap('确定')
  if (fault.msg) await app.miss(fault.msg)
  app.confirmRegion()
  goOn()
  await app.miss('上海市')
  await app.tap('确定')
  await vi.waitFor(() => expect(app.saved()).toHaveLength(1))
  // Province, city and district belong together (30000, 30100, 30101), and the empty id marks a
  // new address.
  expect(app.saved()[0]).toMatchObject({ id: '', provinceId: '30000', cityId: '30100', districtId: '30101' })
})

test.each<[string, Fault, string]>([
  ['two quick taps save one address', {}, 'mall'],
  ['an address that was saved, although the answer got lost, stands in the list', { broken: 'unheard' }, 'addressList'],
])('%s', async (_, fault, next) => {
  const app = await openForm()
  app.spoil('/openapi/address/edit', fault)
  app.openWheels()
  await app.see('东城区')
  app.confirmRegion()
  await app.miss('上海市')
  await app.tapTwice('确定')
  if (fault.broken) await app.see('网络异常')
  if (fault.broken) await app.tap('确定')
  await vi.waitFor(() => expect(app.top().dataset.route).toBe(`pages/${next}/${next}`))
  // Counted at the operator: neither the second tap nor the lost answer may leave a duplicate.
  expect(app.member!.addresses).toHaveLength(1)
})

test('an address of 100 characters may be saved, a longer one not, and none without a region', async () => {
  const app = await openForm('文'.repeat(101))
  await app.tap('确定')
  await app.see('详细地址不能超过 100 个字')
  await app.tap('确定')
  await app.type('详细地址', '文'.repeat(100))
  await app.miss('详细地址不能超过 100 个字')
  await app.tap('确定')
  // The length is now accepted, 100 being the limit, so the next complaint is about the region.
  await app.see('请选择所在地区')
  expect(app.saved()).toHaveLength(0)
})
