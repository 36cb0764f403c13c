/*
 * Mounts the price component with one goods card at a time and compares the whole rendered text,
 * so a part too many fails just as a missing one does. A row gives the card's fields, the expected
 * text and, where needed, display settings. The names of the currencies come from `globalData`,
 * which is filled before each test.
 */
import { mount } from '@vue/test-utils'
import { beforeEach, expect, test } from 'vitest'
import { globalData } from '@/App'
import GoodsPrice, { type GoodsCard, type PriceSettings } from './GoodsPrice.vue'

const names = { lang_gold: '金豆', lang_mili: '米粒', lang_jifen: '积分', lang_fuquan: '负券' }
/**
 * Amounts in several currencies at once, so that a row spreading them shows which ones its
 * `goods_type` lets through: type 1 writes the gold alone, type 3 the mili alone, type 5 none.
 */
const all = { gold: '12', fuquan: 5, mili: 30, voxin: 8, commission: '8.80' }

// Set anew for each test, because the last one puts another `balanceName` in place. These names
// have no `lang_korun`, so the table's rows expect no label.
beforeEach(() => Object.assign(globalData, { balanceName: names, lang: { common: { lang_commiss: '佣金' } } }))

function write(card: Partial<GoodsCard>, settings: PriceSettings = {}) {
  const val = { name: '', imageUrl: '', salePrice: '99.00', ...card }
  return mount(GoodsPrice, { props: { val, ...settings } }).text()
}

// Zero amounts stand here both as numbers and as text (`gold: 0`, `gold: '0'`, `'0.00'`): either
// way the part must vanish, with no "+0" left behind.
test.each<[Partial<GoodsCard>, string, PriceSettings?]>([
  [{ goods_type: 1, ...all }, '￥99.00+12金豆'],
  [{ goods_type: 1, gold: 0, marketPrice: '120.00' }, '￥99.00'],
  [{ goods_type: '2', ...all }, '￥99.00'],
  [{ goods_type: 2, ...all }, '￥99.00+5负券+12金豆', { coupon: 'currencies' }],
  [{ goods_type: 2, ...all }, '￥99.00+5负券+12金豆+8.80佣金', { coupon: 'commission' }],
  [{ goods_type: 2, fuquan: '5', gold: '0', commission: '0.00' }, '￥99.00+5负券', { coupon: 'commission' }],
  [{ goods_type: 2, experiencePrice: '69.00', payAgainSalePrice: '89.00' }, '￥99.00新人价￥69.00'],
  [{ goods_type: 2, experiencePrice: '0.00', payAgainSalePrice: '0.00' }, '￥99.00'],
  [
    { goods_type: 2, experiencePrice: '', payAgainSalePrice: '89.00' },
    '￥99.00再来￥89.00',
    { againPriceText: '再来' },
  ],
  [{ goods_type: 3, ...all }, '￥99.00+30米粒'],
  [{ goods_type: 5, ...all }, '￥99.00'],
  [{ goods_type: 3, ...all }, '￥99.00', { isPlain: true }],
  [{ marketPrice: '100.00' }, '￥99.00￥100.00'], // compared as numbers
  [{ marketPrice: '99.00' }, '￥99.00'],
  [{ originalPrice: '109.00', marketPrice: '105.00' }, '￥109.00￥105.00'],
  [{ originalPrice: '0.00' }, '￥99.00'],
  [{ marketPrice: '120.00', jifen: 50, salePrice1: '89.00' }, '￥99.00￥89.00+50积分'],
  [{ marketPrice: '120.00', jifen: '0', salePrice1: '89.00' }, '￥99.00￥120.00'],
])('%o is written %s', (card, text, settings) => {
  expect(write(card, settings)).toBe(text)
})

test('a label stands before plain prices where the shop has a name for it', () => {
  globalData.balanceName = { ...names, lang_korun: '直供' }
  expect(write({})).toBe('直供￥99.00')
  expect(write({ goods_type: 1 })).toBe('￥99.00')
})
