import { expect, test, vi } from 'vitest'
import { globalData } from '@/App'
import { entries, getTiles, jumpforYingyong, liveItems } from '@/pages/account/memberCentre/entries'
import type { MemberCentre } from '@/pages/account/memberCentre/useMemberCentre'
import { jumpByType } from './links'
import type { JumpRequest } from './navigation'

const opened = vi.hoisted(() => [] as string[])
// Vitest lifts this call above the imports, so `opened` has to come from vi.hoisted to exist by
// then. Only `jump` is replaced; the rest of the navigation module stays real.
vi.mock('./navigation', async (original) => ({
  ...(await original<object>()),
  jump: (request: string | JumpRequest) => {
    const { url, mustLogin = false } = typeof request === 'string' ? { url: request } : request
    // Shortens /pages/goods/goods?goodsId=7 to goods?goodsId=7. The back-reference does so only
    // where folder and screen share a name, so an address of another form stays long and fails the
    // comparison.
    opened.push(url.replace(/^\/pages\/(\w+)\/\1/, '$1') + (mustLogin ? '!' : ''))
  },
}))

/** A code and the screen that it opens; "!" for members only. The other codes up to 120 open nothing. */
function expectTargets(open: (code: number) => unknown, targets: string) {
  const expected = [...targets.matchAll(/(\d+) (\S+)/g)].map(([, code, target]) => [Number(code), target])
  // Nothing is awaited, so only a jump made before the first pause of `open` is seen. All jumps of
  // a code are kept: a second one makes the row longer than the expected pair and fails the test.
  const found = Array.from({ length: 121 }, (_, code) => {
    opened.length = 0
    void open(code)
    return [code, ...opened]
  })
  expect(found.filter(([, target]) => target)).toEqual(expected)
}

// Types 24, 25 and 42 are not in the list because they launch a mini program, emit an event or
// open an outside address, none of which goes through `jump`. Type 33 shows no query, as its value
// goes into globalData.
test('every link type opens its screen with its value', () =>
  expectTargets(
    (link_type) => jumpByType({ link_type, link_value: 7 }),
    `1 goods?goodsId=7  2 goods?actType=1&actId=7  3 goods?actType=0&actId=7  4 activity?actId=7  5 groupList
     6 seckillList  7 goodsList1?ty=7  8 goodsRank  9 goodsListForAmount?id=7  10 actCustom?actId=7  11 vojinZhuanqu
     12 goods?goodsId=7  13 vojinForCoupon  14 kamiList  15 vobeiGoodsList  16 articleList  17 article?artId=7
     18 active  19 goods?goodsId=7  20 vomiGoodsList  26 renling  27 signin  28 receiveCoupons  29 exercise
     30 lingzhu  31 lingzhuGoods?rl_id=7  32 lingzhuMy  33 courseIndex  34 courseDetail?video_id=7  36 zhiboList
     37 goodsListForBaoDi?id=7  38 zhiboPlayer?id=7!  39 familyCenter  40 auction  41 haipinList
     43 xingyunList?cateId=7  44 xingyunGoods?actType=9&actId=7  45 fuqingActivity?packageType=0&packageActId=7
     48 fuqingActivity?packageType=1&packageActId=7  49 aixinTouruRank  50 inviteUserRank  51 voxinGoodsList
     52 dailiChallengehall  53 activeReward  54 qixingMine  55 zhiboRoomList  56 articleList?curId=7`,
  ))

test('every entry and picture of the member centre opens its screen', () => {
  const flags = { modify_recommend: 1, is_service_user: 1, is_supplier: 1, is_experience_store: 1 }
  const home = { ...flags, hasBlackCardStore: 1, blackCardStoreState: 2, hasFamily: 1, familyId: 5 }
  const centre = { home, isLogin: true, prompts: { activation: {} } } as unknown as MemberCentre
  // All the codes are switched on as modules and a member is signed in, so that no entry is left
  // out for want of either.
  Object.assign(globalData, { userSid: 'member', module_list: Array.from({ length: 121 }, (_, code) => String(code)) })
  const openFrom = (table: typeof entries) => (type: number) =>
    getTiles(table, [{ type, label: 'A' }], centre)[0]?.open()

  expectTargets(
    openFrom(entries),
    `1 signin!  2 active!  3 inviteCodeCheck?isCanBack=1!  4 renling!  5 lingzhuMy!  6 courseOrderList!
     7 groupOrderList!  8 collect!  9 kamiOrderList!  10 couponDh!  11 coupon!  12 myExercise!  13 cloudMine!
     14 serviceCenter?is_service_user=1!  15 familyMe!  16 familyArticleInteract!  17 install!  18 vobeiHaibao!
     19 vobeiCustomer!  20 heiKaSupplier!  21 positiveCoupon!  22 materialCentre!  23 cart!  24 haipinOrderList!
     25 dailiMine!  26 QLViot!  27 gonghuoRoleRights!  28 yiwuFuwuCodeCheck!  29 xingyunMain!  30 qingjiMy!
     31 fenhongMe!  32 yaoshi!  33 zhanduiMine!  34 qixingMine!  35 offlineCardShop?title=A!  36 offlineCard?title=A!`,
  )
  // The same numbers do not lead to the same screens in both tables: 4 opens claim here but
  // renling above, and 20 and 25 differ as well.
  expectTargets(
    (code) => jumpforYingyong(code, centre),
    `1 signin!  2 active!  3 inviteCodeCheck?isCanBack=1!  4 claim!  5 lingzhuMy!  6 courseOrderList!  7 groupOrderList!
     8 collect!  9 kamiOrderList!  10 couponDh!  11 coupon!  12 myExercise!  13 cloudMine!  14 serviceCenter!  15 familyMe!
     16 familyArticleInteract!  17 install!  18 vobeiHaibao!  19 vobeiCustomer!  20 heiKaApply?create=1!  21 positiveCoupon!
     22 materialCentre!  23 cart!  24 haipinOrderList!  25 regionalAgent!  26 QLViot!  27 gonghuoRoleRights!
     28 yiwuFuwuCodeCheck!  29 xingyunMain!  101 qixingStarlightValue!  102 qixingStarlightTribe!  103 qixingMyteam!`,
  )
  expectTargets(
    openFrom(liveItems),
    '1 zhiboPlan!  2 dianboZhuye!  3 zhiboAttenList?tab=1!  4 familyArticle?family_id=5!  5 zhiboFangguanList!',
  )
})
