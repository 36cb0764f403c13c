import { beforeEach, expect, test } from 'vitest'
import { globalData, type Code } from '@/App'
import { getBalanceCells } from './cells'
import { entries, getTiles, liveItems } from './entries'
import type { UserHome } from './records'
import type { MemberCentre } from './useMemberCentre'

const getCentre = (home?: UserHome, more: object = {}) =>
  ({ home, isLogin: true, isUnderReview: false, barterHome: {}, prompts: { activation: {} }, ...more }) as MemberCentre

const turnOn = (...codes: string[]) => void (globalData.module_list = codes)
beforeEach(() => turnOn())

test.each<[what: string, code: Code, on: string[], centre: MemberCentre, isOffered: boolean]>([
  ['an entry without a gate', 1, [], getCentre(), true],
  ['a code as text', '1', [], getCentre(), true],
  ['a code that nobody knows', 101, [], getCentre(), false],
  ['the name of something every object has', 'constructor', [], getCentre(), false],
  ['the service centre by its first feature', 14, ['9'], getCentre(), true],
  ['the service centre by its second feature', 14, ['39'], getCentre(), true],
  ['the service centre with a feature of a similar number', 14, ['99', '3'], getCentre(), false],
  ['families for members who see live streams', 15, ['55', '34'], getCentre(), true],
  ['families without live streams', 15, ['55'], getCentre(), false],
  ['families for a guest', 15, ['55', '34'], getCentre(undefined, { isLogin: false }), false],
  ['the referrer code while it may be bound', 3, [], getCentre({ modify_recommend: '1' }), true],
  ['the referrer code once it is bound', 3, [], getCentre({ modify_recommend: 0 }), false],
  ['supplies for a supplier', 27, ['7'], getCentre({ is_supplier: 1 }), true],
  ['supplies for others', 27, ['7'], getCentre({}), false],
  ['dividends before anything is known of the member', 31, ['86'], getCentre(), false],
  ['dividends', 31, ['86'], getCentre({}), true],
])('%s', (_, code, on, centre, isOffered) => {
  turnOn(...on)
  expect(getTiles(entries, [{ type: code, label: '' }], centre)).toHaveLength(isOffered ? 1 : 0)
})

test('some entries have a word or a mark of their own', () => {
  turnOn('9', '30', '51', '58', '69')
  const home = { hasBlackCardStore: 1, blackCardStoreState: '2', is_service_user: 1 }
  const items = [14, 20, 25, 30].map((type) => ({ type, label: '服务商起的名' }))
  const tiles = getTiles(entries, items, getCentre(home, { prompts: { activation: { state: 1 } } }))
  expect(tiles.map(({ label, mark }) => [label, mark?.screen])).toEqual([
    ['服务商起的名', 'serveRedPacket'],
    ['黑卡商家', undefined],
    ['服务商起的名', 'dailiJihuoCity'],
    ['我的氢机', undefined],
  ])
  expect(getTiles(liveItems, [{ type: 4, label: '' }], getCentre())).toEqual([])
})

test.each<[type: Code, on: string[], value: Code | undefined, screen: string | undefined, written?: Code]>([
  [7, ['3'], '86.40', 'yueIndex', '86.40'],
  [7, ['3'], 0, 'yueIndex', '0.00'],
  [7, ['3'], '0', 'yueIndex', '0'],
  [7, ['33'], '86.40', undefined],
  [1, ['1'], undefined, 'jifenFix', 0],
  [19, [], '', 'jifenXingxi', 0],
  [2, ['1', '2', '3'], 5, undefined],
  [7, ['3', '68'], undefined, 'yiwuYike', '0.00'],
  [14, ['5', '68'], '5.00', 'yiwuRoleRights', '5.00'],
  [11, ['4', '68'], '5.00', undefined],
])('balance %s with the features %j and the value %j', (type, on, value, screen, written) => {
  turnOn(...on)
  const home = { balanceList: value === undefined ? {} : { [type]: value } }
  const [cell] = getBalanceCells([{ type, label: '' }], getCentre(home))
  expect([cell?.screen, cell?.value]).toEqual([screen, written])
})

test('in review no balances are shown, except on the barter platform', () => {
  const centre = getCentre({}, { isUnderReview: true, barterHome: { is_seller: 1 } })
  const items = [{ type: 14, label: '' }]
  turnOn('5')
  expect(getBalanceCells(items, centre)).toEqual([])
  turnOn('5', '68')
  expect(getBalanceCells(items, centre)[0]?.screen).toBe('yiwuYizhu')
})
