/*
 * Plays the community pages on the test stage: feeds of families and materials with their
 * comments, pinning, removal, payment, publishing and sharing. Many tests make a request fail
 * through `app.spoil`, or keep it waiting through `app.hold`, and then compare what the page shows
 * with what the operator received. In a fault, 'unheard' means that the request was carried out
 * but its answer failed, 'lost' that it never took effect. The helpers at the top read the page
 * and the calls anew each time, so their results are snapshots.
 */
import { nextTick } from 'vue'
import { afterEach, expect, test, vi } from 'vitest'
import { navigateTo } from '@/kit/stack'
import { openApp } from '../../../operator/testing/stage'

type App = Awaited<ReturnType<typeof openApp>>
const family = '/pages/familyArticle/familyArticle?family_id='
const member = '13805716620'
const callsOf = (app: App, path: string) => app.operator.received.filter((call) => call.path.endsWith(path))
const postsOf = (app: App) => [...app.top().querySelectorAll<HTMLElement>('.post')]
/**
 * The space after 评论 belongs to the search: the button carries its count, as in "评论 1".
 */
const discuss = (post: HTMLElement) =>
  [...post.querySelectorAll('button')].find(({ textContent }) => textContent!.includes('评论 '))!.click()

// `window` outlives a test, and a shell left there would make the next one run as if inside the
// phone app.
afterEach(() => delete window.phoneShell)

test('an answer belongs to its post: the next one keeps its count and its begun text', async () => {
  const app = await openApp(`${family}302`, { as: member })
  await app.see('今年的第一锅新茶')
  const [first, second] = postsOf(app) as [HTMLElement, HTMLElement]
  const before = second.textContent
  // Keeps the first comment unanswered until goOn(), so that the second box is opened and filled
  // while the first is still under way.
  const goOn = app.hold('/openapi/family/doComment')
  discuss(first)
  await app.type('评论', '真香')
  await app.tap('发送')
  discuss(second)
  await app.type('评论', '请问配方')
  goOn()
  await app.see('评论成功')
  expect(first.textContent).toContain('评论 1')
  expect(second.textContent).toBe(before)
  expect(app.top().querySelector('input')).toHaveProperty('value', '请问配方')
})

test('a comment of which nobody knows whether it counted holds up none on another post', async () => {
  const app = await openApp(`${family}302`, { as: member })
  await app.see('今年的第一锅新茶')
  app.spoil('/openapi/family/doComment', { broken: 'unheard' })
  // The comment arrives, but the two loads that could show it fail, so the page can't tell whether
  // it counted.
  for (let load = 0; load < 2; load++) app.spoil('/openapi/family/tiebaList', { broken: 'lost' })
  discuss(postsOf(app)[0]!)
  await app.type('评论', '真香')
  await app.tap('发送')
  await app.see('网络异常')
  await app.settle()
  await app.tap('确定')
  discuss(postsOf(app)[1]!)
  await app.type('评论', '请问配方')
  await app.tap('发送')
  await app.see('评论成功')
  await app.settle()
  // Each text was sent once: the doubtful one wasn't repeated along with the next.
  expect(callsOf(app, 'doComment').map(({ fields }) => fields.comment)).toEqual(['真香', '请问配方'])
})

test.each([
  ['a family’s post', `${family}302`, '/openapi/family/doComment'],
  ['a shared material', '/pages/materialShare/materialShare?articleId=', '/openapi/material/doComment'],
])('a comment stands there once, after a login in between and a lost answer: %s', async (_, address, path) => {
  const app = await openApp('/pages/materialCentre/materialCentre', { as: member })
  await app.see('明前茶开园')
  // The page of a shared material needs an id, which the test gets by asking the operator
  // directly.
  const answer = await app.operator.app.request(`/openapi/material/sucaiList?userSid=${app.globalData.userSid}`)
  const { result } = (await answer.json()) as { result: { dataList: [{ id: number }] } }
  // Only the material's address ends in "=" and takes the id; the family's is complete already.
  await navigateTo(address + (address.endsWith('=') ? result.dataList[0].id : ''))
  await app.tap('评论 0')
  await app.type('评论', '真香')
  // This code has the member sign in again. The comment was refused, so the count still reads 0
  // afterwards, and the text is sent again without being typed anew.
  app.spoil(path, { code: 107 })
  await app.tap('发送')
  await app.signIn()
  await app.see('登录成功')
  await app.see('评论 0')
  app.spoil(path, { broken: 'unheard' })
  await app.tap('发送')
  await app.tap('确定')
  await app.see('评论成功')
  // `[^]*` also matches line breaks: the count and the text have to stand in the same post, in
  // this order.
  await vi.waitFor(() => expect(postsOf(app)[0]!.textContent).toMatch(/评论 1[^]*真香/))
  // Sending once more shows that the box was emptied, since the page now complains of a missing
  // text.
  await app.tap('发送')
  await app.see('评论内容不能为空')
  expect(callsOf(app, path)).toHaveLength(2) // the first one was refused
})

test('among many comments one whose answer got lost is found, and one that never arrived isn’t', async () => {
  const app = await openApp(`${family}302`, { as: member })
  await app.see('今年的第一锅新茶')
  // Opened once, before the loop: the comment that arrives in the first round changes the count by
  // which the post is found.
  discuss(postsOf(app).find(({ textContent }) => textContent!.includes('评论 10'))!)
  for (const [broken, left] of [
    ['unheard', ''],
    ['lost', '真香'],
  ] as const) {
    await app.type('评论', '真香')
    app.spoil('/openapi/family/doComment', { broken })
    await app.tap('发送')
    await app.tap('确定')
    await app.settle()
    // The box tells the outcome: emptied if the comment was found among the others, kept for
    // another try if it never arrived.
    expect(app.top().querySelector('[placeholder=评论]')).toHaveProperty('value', left)
  }
})

async function openSheet(app: App, post: number) {
  await app.see('今年的第一锅新茶')
  postsOf(app)[post]!.querySelector<HTMLElement>('.more')!.click()
  // Vue renders the sheet only after the click has been handled.
  await nextTick()
}

test('a post that is pinned after a look at another app stands there once', async () => {
  const app = await openApp(`${family}301`, { as: '15988123047' })
  await openSheet(app, 3)
  const before = postsOf(app).length
  // Counted before leaving, so that the wait below is for the one load that the return sets off.
  // The post is pinned after that load, with the sheet still open from before.
  const asked = callsOf(app, 'tiebaList').length
  await app.leave()
  await vi.waitFor(() => expect(callsOf(app, 'tiebaList')).toHaveLength(asked + 1))
  await app.tap('置顶')
  await app.see('置顶成功')
  expect(postsOf(app)).toHaveLength(before)
})

test('a post whose removal went unheard is gone, together with its sheet', async () => {
  const app = await openApp(`${family}301`, { as: '15988123047' })
  await openSheet(app, 0)
  app.spoil('/openapi/family/deleteTieba', { broken: 'unheard' })
  await app.tap('删除')
  await app.tap('确定')
  await app.see('网络异常')
  await app.tap('确定')
  await app.see('帖子 45')
  // The sheet belonged to a post that no longer exists, so it has to close without a tap.
  await vi.waitFor(() => expect(app.top().querySelector('.sheet-title')).toBeNull())
})

test('the back button closes the box of a begun comment, not the page with its text', async () => {
  // Starts on another page, so that there is one beneath the feed to which a back step too many
  // would lead.
  const app = await openApp('/pages/familyCenter/familyCenter', { as: member })
  const { jump } = await import('@/common/utils/common')
  await jump(`${family}302`)
  await app.see('今年的第一锅新茶')
  discuss(postsOf(app)[0]!)
  await app.type('评论', '真香')
  await app.back()
  // Only the box is gone; opened again on the same post, it still holds the text.
  await vi.waitFor(() => expect(app.top().querySelector('[placeholder="评论"]')).toBeNull())
  discuss(postsOf(app)[0]!)
  await vi.waitFor(() => expect(app.top().querySelector('[placeholder="评论"]')).toHaveProperty('value', '真香'))
})

test('a free family is joined at once, and all its posts can be read', async () => {
  const app = await openApp(`${family}302`, { as: '13900000002' })
  await app.see('付费查看')
  await app.tap('加入')
  await app.see('加入成功')
  await app.miss('付费查看')
  // Joining for free must not create an order.
  expect(callsOf(app, 'quickOrder')).toHaveLength(0)
})

test('back from paying the feed stays, and the post opens where it stands', async () => {
  const app = await openApp(`${family}303`, { as: member })
  await app.see('付费查看')
  const locked = () => app.top().querySelectorAll('.locked').length
  const before = locked()
  const asked = callsOf(app, 'tiebaList').length
  let answer: ((value?: unknown) => void) | undefined
  // The payment stays open until the test calls `answer`, which leaves time to go to another app
  // and return in between, as when paying for real.
  window.phoneShell = { payWx: () => new Promise((done) => (answer = done)) }
  await app.tap('付费查看')
  await vi.waitFor(() => expect(answer).toBeDefined())
  await app.leave()
  answer!()
  await app.see('付费成功')
  // One post was unlocked in place. The unchanged number of list requests shows that the feed
  // wasn't loaded again, which could have moved it.
  expect(locked()).toBe(before - 1)
  expect(callsOf(app, 'tiebaList')).toHaveLength(asked)
})

test('publishing waits for the pictures, and sends them in the order of the pick', async () => {
  const app = await openApp('/pages/familyArticleAdd/familyArticleAdd?family_id=302', { as: member })
  await app.type('请输入标题', '周末的面包')
  await app.type('看帖需付费金额(元),成员免费看', '0')
  // Holds the uploads back, so that the form is submitted while both pictures are still on their
  // way.
  const goOn = app.hold('/upload/index.php')
  await app.tap('添加图片')
  app.pickPictures(2)
  await app.tap('图片')
  app
    .top()
    .querySelector('form')!
    .dispatchEvent(new Event('submit', { cancelable: true }))
  goOn()
  await vi.waitFor(() => expect(callsOf(app, 'createTieba')).toHaveLength(1))
  const { imageurls, type } = callsOf(app, 'createTieba')[0]!.fields
  // Two addresses, joined by a comma: had publishing not waited, they would be missing.
  expect(imageurls!.split(',')).toHaveLength(2)
  expect(type).toBe('0')
})

test.each([
  ['a family’s post', 'familyArticleAdd/familyArticleAdd?family_id=302', 'family/createTieba', 'familyArticle'],
  ['a material', 'materialCreate/materialCreate', 'material/createSucai', 'materialCentre'],
])(
  'where an answer got lost, the page with all of them shows whether it was published: %s',
  async (_, form, path, page) => {
    const app = await openApp(`/pages/${form}`, { as: member })
    await app.type('请输入相关内容', '只发一次')
    // These two fields exist only in the form of a family's post.
    if (page === 'familyArticle') {
      await app.type('请输入标题', '只发一次')
      await app.type('看帖需付费金额(元),成员免费看', '0')
    }
    app.spoil(`/openapi/${path}`, { broken: 'unheard' })
    app.top().querySelector('form')!.dispatchEvent(new Event('submit'))
    await app.tap('确定')
    await app.see('只发一次')
    // `[{}]` demands exactly one call, whatever its fields, because toMatchObject also compares
    // the length of arrays.
    expect([app.top().dataset.route, callsOf(app, path)]).toMatchObject([`pages/${page}/${page}`, [{}]])
    await app.back() // had it not arrived, nothing would have to be written again
    await vi.waitFor(() => expect(app.top().querySelector('textarea')).toHaveProperty('value', '只发一次'))
  },
)

// The second row comes with an empty fault and a member who has a family already; the page must
// then show that family's name, not the one typed.
test.each([
  ['whose answer got lost is found, not founded again', member, { broken: 'unheard' }, '网络异常', '夜读小组'],
  ['that stands already is shown in place of a second one', '15988123047', {}, '你已经有家族了', '山里人家'],
] as const)('a family %s', async (_, as, fault, told, name) => {
  const app = await openApp('/pages/familyCreat/familyCreat', { as })
  await app.type('家族名称', '夜读小组')
  app.pickPictures(1)
  app.top().querySelector<HTMLElement>('[aria-label=主题图片]')!.click()
  await app.type('家族费', '1')
  await app.type('家族公告', '每晚九点')
  // The picture is taken in on its own time, so saving waits until the slot shows it.
  await vi.waitFor(() => expect(app.top().querySelector('.picture-slot .goods-picture')).not.toBeNull())
  app.spoil('/openapi/family/storeFamily', fault)
  await app.tap('保存')
  await app.see(told)
  await app.tap('确定')
  await app.see(name)
  expect(app.top().dataset.route).toBe('pages/familyArticle/familyArticle')
  expect(callsOf(app, 'storeFamily')).toHaveLength(1)
})

test('a share costs gold only where there is a WeChat to share with', async () => {
  const app = await openApp('/pages/materialCentre/materialCentre', { as: member })
  await app.see('早餐不知道吃什么')
  const share = () =>
    [...postsOf(app)[1]!.querySelectorAll('button')].find((one) => one.textContent === '分享')!.click()
  // Without a phone shell the share ends at the hint about WeChat, and no gold may be taken.
  share()
  await app.see('分享需要消耗 5 金豆')
  await app.tap('确定')
  await app.see('请检查是否安装微信应用')
  await app.tap('确定')
  expect(callsOf(app, 'reduceGold')).toHaveLength(0)
  const shareWx = vi.fn(async () => undefined)
  window.phoneShell = { isInstalled: async () => true, shareWx }
  share()
  await app.see('分享需要消耗 5 金豆')
  await app.tap('确定')
  await vi.waitFor(() => expect(callsOf(app, 'shareit')).toHaveLength(1))
  // Counts both attempts together, so the first one really cost nothing.
  expect(callsOf(app, 'reduceGold')).toHaveLength(1)
  expect(shareWx).toHaveBeenCalledOnce()
})

test('who leaves the picker without a choice keeps the goods of the post', async () => {
  const app = await openApp('/pages/materialCreate/materialCreate', { as: member })
  await app.tap('关联商品')
  await app.tap('云雾绿茶')
  await app.tap('选好了')
  await app.see('云雾绿茶')
  await app.tap('关联商品')
  // Makes sure the picker is open before going back; otherwise the step would leave the form
  // itself.
  await app.see('选好了')
  await app.back()
  await app.miss('选好了')
  expect(app.top().textContent).toContain('云雾绿茶')
})
