/*
 * Plays live shows through the whole app against a test operator, from the viewer's side and from
 * the host's. `plan` creates a show, `join` puts a bare peer on the socket as the other party, and
 * openAsViewer or openAsHost brings the app into the room. The tests then cut or hang the line,
 * drop sessions or spoil answers, and look at the screen, the requests received, the frames the
 * peer heard and the calls to a mocked camera.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { Peer } from '../../../operator/core'
import { signIn } from '../../../operator/shop'
import { openApp } from '../../../operator/testing/stage'
import { setSessionSid } from '@/common/utils/common/session'
import { navigateTo } from '@/kit/stack'
import { getStored } from '@/kit/storage'

type App = Awaited<ReturnType<typeof openApp>>
const viewer = '13805716620'
const host = '15988123047'
/**
 * Frames and the `cut` and `silence` requests name people by uid: 8621 is the host, 8620 the
 * signed-in viewer, 8622 a further guest.
 */
const hostId = 8621

/** A show of the host's own, planned for later. */
async function plan(app: App): Promise<number> {
  const { shop, app: server } = app.operator
  // Needs a session with the host's phone, whoever is signed in to the app. Both openers put one
  // in through `prepare` before they call this.
  const [userSid = ''] = [...shop.sessions].find(([, { phone }]) => phone === host) ?? []
  const body = new URLSearchParams({ userSid, title: '挖笋去', image_url: '/shop/cover-tea.webp', goods_ids: '[101]' })
  const answer = await server.request('/openapi/zhibo/addZhibo', { method: 'POST', body })
  return ((await answer.json()) as { result: { id: number } }).result.id
}

/** The other side of a room, without a screen. */
function join(app: App, uid: number, action: string, roomid: number) {
  const heard: Record<string, unknown>[] = []
  const peer: Peer = { send: (frame) => heard.push(frame as Record<string, unknown>), close: () => undefined }
  // The operator's handler for the socket path is called directly, so its frames land in `heard`
  // without a real connection.
  const line = app.operator.sockets.get('/live')!(peer)
  const send = (action: string, more = {}) => line.message({ action, uid: String(uid), roomid, ...more })
  // The login has to come first: before it the server does not know who is acting.
  send('login')
  send(action)
  return { heard, send, leave: () => line.close?.() }
}

async function openAsViewer() {
  const app = await openApp('/pages/aboutus/aboutus', {
    as: viewer,
    prepare: ({ shop }) => void shop.sessions.set('host', shop.members[1]!),
  })
  const id = await plan(app)
  const show = join(app, hostId, 'openRoom', id)
  await navigateTo(`/pages/zhiboPlayer/zhiboPlayer?id=${id}`)
  // The chat tells of an entry when a joinRoom frame has come, so from here on the viewer's room
  // is connected and listening.
  await app.see('林晓梅 进入了房间')
  return { app, id, show }
}

const pusher = {
  set: vi.fn(),
  startPreview: vi.fn(),
  stopPreview: vi.fn(),
  start: vi.fn(),
  stop: vi.fn(),
  pause: vi.fn(),
  resume: vi.fn(),
  snapshot: vi.fn(),
  switchCamera: vi.fn(),
}
/**
 * With another member as `as`, the show still belongs to the host, so a test can try the host's
 * page as somebody else.
 */
async function openAsHost(as = host) {
  const app = await openApp('/pages/aboutus/aboutus', {
    as,
    prepare: ({ shop }) => void shop.sessions.set('host', shop.members[1]!),
  })
  const id = await plan(app)
  await navigateTo(`/pages/zhiboLivePusher/zhiboLivePusher?id=${id}`)
  await app.see('确认开始')
  return { app, id }
}
beforeEach(() => {
  // The reset also drops what a former test left behind, such as a stop that never settles.
  // Afterwards the camera answers at once unless a test says otherwise.
  for (const act of Object.values(pusher)) act.mockReset().mockResolvedValue(undefined)
  window.phoneShell = { livePusher: pusher }
})

const speak = (app: App) => app.top().querySelector('form')!.dispatchEvent(new Event('submit'))
const leaveTheAir = async (app: App) => {
  await app.tap('结束')
  await app.see('你确定结束直播吗？')
  await app.tap('确定')
}

test('the end of a show is told when its viewer is back in the room', async () => {
  const { app, show } = await openAsViewer()
  await navigateTo('/pages/aboutus/aboutus')
  show.send('stopZhibo')
  // Gives a dialog that wrongly ignores the hidden room time to appear; without the wait the next
  // check would pass too early.
  await new Promise((resolve) => setTimeout(resolve, 100))
  expect(document.querySelector('.van-dialog')?.textContent ?? '').not.toContain('直播已结束')
  await app.back()
  await app.see('直播已结束')
  await app.tap('确定')
  await vi.waitFor(() => expect(app.top().dataset.route).toBe('pages/aboutus/aboutus'))
})

test('a show that is open is gone back to from its host’s page, since nobody can be in a room twice', async () => {
  const { app, id, show } = await openAsViewer()
  const room = app.top()
  app.top().querySelector<HTMLElement>('.host')!.click()
  await app.tap('直播 ')
  await app.tap('挖笋去')
  // The very same element is on top again, and the room's record was asked for just once: the way
  // led back to the open room and built no second one.
  await vi.waitFor(() => expect(app.top()).toBe(room))
  expect(app.received('/openapi/Zhibo/getRoom')).toEqual([expect.objectContaining({ roomid: String(id) })])
  expect(show.heard.filter(({ action }) => action === 'joinRoom')).toHaveLength(2)
})

test('a show that ends over the question for a tip takes none', async () => {
  const { app, show } = await openAsViewer()
  app.top().querySelector<HTMLElement>('[aria-label=打赏]')!.click()
  await app.see('1268.50')
  await app.tap('确认')
  await app.see('打赏金额将从您的现金余额扣除')
  show.send('stopZhibo')
  // Waits until the end has reached the room while the question still lies over it. Confirming
  // earlier would test an ordinary tip.
  await app.miss('说点什么…')
  document.querySelector<HTMLElement>('.van-dialog__confirm')!.click()
  await app.see('直播已结束')
  expect(app.received('/openapi/zhibo/doDashang')).toHaveLength(0)
})

test('words that a lost connection would swallow stay in the field, and go out later', async () => {
  const { app, show } = await openAsViewer()
  await app.tap('说点什么…')
  await app.type('说点什么', '多少钱')
  await app.operator.app.request('/stand-in/live?cut=8620')
  await app.see('网络重连中...')
  // The line is down, so nothing is sent and the field must keep its text. The same words are
  // submitted again once the connection is back.
  speak(app)
  expect(app.top().querySelector('input')!.value).toBe('多少钱')
  await app.see('网络已连接')
  speak(app)
  await vi.waitFor(() => expect(show.heard).toContainEqual(expect.objectContaining({ action: 'say', msg: '多少钱' })))
})

test('no dialog lies over a show because the network still wavers after a loss', async () => {
  const { app } = await openAsViewer()
  app.spoil('/openapi/Zhibo/getRoom', { broken: 'lost' })
  await app.operator.app.request('/stand-in/live?cut=8620')
  await app.see('网络已连接')
  // The first request came with the opening of the room, the second follows the reconnection and
  // is the one that gets lost. That failure must stay silent.
  await vi.waitFor(() => expect(app.received('/openapi/Zhibo/getRoom')).toHaveLength(2))
  await new Promise((resolve) => setTimeout(resolve, 100))
  expect(document.querySelector('.van-dialog')?.textContent ?? '').not.toContain('网络异常')
})

// Surplus decimals are cut, not rounded: 1.239 goes out as 1.23, where rounding would give 1.24.
test.each([
  ['19.9', '19.9'],
  ['1.239', '1.23'],
])('a tip of %s goes out as %s', async (typed, sent) => {
  const { app, show } = await openAsViewer()
  app.top().querySelector<HTMLElement>('[aria-label=打赏]')!.click()
  await app.tap('其它金额')
  await app.tap('确认打赏')
  await app.see('请填写打赏金额')
  await app.tap('确定')
  await app.type('请手动输入打款金额', typed)
  await app.tap('确认打赏')
  await app.see('打赏金额将从您的现金余额扣除')
  document.querySelector<HTMLElement>('.van-dialog__confirm')!.click()
  await vi.waitFor(() => expect(app.received('/openapi/zhibo/doDashang')[0]).toMatchObject({ amount: sent }))
  await vi.waitFor(() => expect(show.heard).toContainEqual(expect.objectContaining({ action: 'daShang' })))
})

test('after a lost answer the next tip waits for the new balance', async () => {
  const { app } = await openAsViewer()
  // The operator carries out this tip and its answer is lost, which is why the balance falls from
  // 1268.50 to 1267.50 later on. The request for the new balance is spoiled as well, so the panel
  // still has the old figure when the next tap comes.
  app.spoil('/openapi/zhibo/doDashang', { broken: 'unheard' })
  app.top().querySelector<HTMLElement>('[aria-label=打赏]')!.click()
  await app.see('1268.50')
  app.spoil('/openapi/zhibo/dashangmoban', { broken: 'lost' })
  await app.tap('确认')
  await app.see('打赏金额将从您的现金余额扣除')
  document.querySelector<HTMLElement>('.van-dialog__confirm')!.click()
  await app.see('网络异常')
  // The button has to be free again, or the next tap would have no effect.
  await vi.waitFor(() => expect(app.top().querySelector('.sheet-foot [aria-busy=true]')).toBeNull())
  await app.tap('确认') // asks for the balance, and pays nothing
  await app.see('1267.50')
  expect(app.received('/openapi/zhibo/doDashang')).toHaveLength(1)
})

test('a tip whose answer comes after the room has renewed the session is told, and given once', async () => {
  const { app, show } = await openAsViewer()
  app.top().querySelector<HTMLElement>('[aria-label=打赏]')!.click()
  await app.see('1268.50')
  // Holds the answer back, so that the session can change between the request and its answer.
  const goOn = app.hold('/openapi/zhibo/doDashang')
  await app.tap('确认')
  await app.see('打赏金额将从您的现金余额扣除')
  document.querySelector<HTMLElement>('.van-dialog__confirm')!.click()
  await vi.waitFor(() => expect(app.received('/openapi/zhibo/doDashang')).toHaveLength(1))
  setSessionSid(signIn(app.operator.shop, app.member!)) // as a frame after a reconnection does
  goOn()
  await vi.waitFor(() => expect(show.heard).toContainEqual(expect.objectContaining({ action: 'daShang' })))
})

test('only the host goes on air, and only after the countdown', async () => {
  // First somebody else tries: the page refuses before the camera is even asked for a preview.
  const other = await openAsHost(viewer)
  await other.app.tap('确认开始')
  await other.app.see('你暂无直播权限')
  expect(pusher.startPreview).not.toHaveBeenCalled()

  const { app, id } = await openAsHost()
  await app.tap('确认开始')
  await app.see('2')
  await navigateTo('/pages/aboutus/aboutus')
  // Longer than the rest of the countdown, which stood at 2 when the page was left. The start
  // button afterwards shows that the countdown was given up and did not run on unseen.
  await new Promise((resolve) => setTimeout(resolve, 2500))
  await app.back()
  await app.see('确认开始')
  // A reconnection restarts the stream of a running show; here none is running, so start must stay
  // uncalled.
  await app.operator.app.request(`/stand-in/live?cut=${hostId}`)
  await app.see('网络已连接')
  expect(pusher.start).not.toHaveBeenCalled()

  // Fails one start and no more, so the second try goes through with the default answer.
  pusher.start.mockRejectedValueOnce({ code: -1 })
  await app.tap('确认开始')
  await app.see('开播失败，请重试')
  await app.tap('确定')
  await app.tap('确认开始')
  await app.see('结束')
  // The last call is the successful retry. Its address must carry the show's id and a key made of
  // ten digits, two zeros and 32 hex digits.
  expect(pusher.start.mock.calls.at(-1)![0]).toMatch(
    new RegExp(`^rtmp://push.hechuan.test/1/${id}\\?auth_key=\\d{10}-0-0-[0-9a-f]{32}$`),
  )
})

test('a camera that wakes late is waited for', async () => {
  let wake = () => {}
  // The promise stays open until the test calls `wake`; its executor runs at once, so `wake` is
  // set before the page opens.
  pusher.startPreview.mockReturnValue(new Promise<void>((resolve) => (wake = resolve)))
  const { app } = await openAsHost()
  await app.tap('确认开始')
  await new Promise((resolve) => setTimeout(resolve, 3500))
  expect(pusher.start).not.toHaveBeenCalled()
  wake()
  await app.see('结束')
})

test('a running show goes on after a loss, is not left unasked, and ends though the camera is silent', async () => {
  const { app, id } = await openAsHost()
  const guest = join(app, 8622, 'joinRoom', id)
  await app.tap('确认开始')
  await app.see('结束')
  await app.operator.app.request(`/stand-in/live?cut=${hostId}`)
  await app.see('网络已连接')
  // Once for going on air and once more after the loss: the stream is started anew when the line
  // is back.
  await vi.waitFor(() => expect(pusher.start).toHaveBeenCalledTimes(2))

  await app.back()
  await app.see('你正在录播中，确定退出直播间吗？')
  await app.tap('取消')
  // This stop never settles. The guest must hear of the end and the page must close all the same.
  pusher.stop.mockReturnValue(new Promise(() => undefined))
  await leaveTheAir(app)
  await vi.waitFor(() => expect(guest.heard).toContainEqual({ action: 'stop' }))
  await vi.waitFor(() => expect(app.top().dataset.route).toBe('pages/aboutus/aboutus'))
})

test('over a line that hangs a show goes on, and its host is told', async () => {
  const { app, id } = await openAsHost()
  const guest = join(app, 8622, 'joinRoom', id)
  await app.tap('确认开始')
  await app.see('结束')
  // Unlike `cut`, this leaves the line open but without answers. Since the end cannot be
  // confirmed, the guest hears no stop and the host stays on the page.
  await app.operator.app.request(`/stand-in/live?silence=${hostId}`)
  await leaveTheAir(app)
  await app.see('网络异常')
  expect(guest.heard).not.toContainEqual({ action: 'stop' })
  expect(app.top().dataset.route).toBe('pages/zhiboLivePusher/zhiboLivePusher')
})

test('a viewer who had to sign in again is heard in the room', async () => {
  const { app, show } = await openAsViewer()
  // The operator forgets its logins while the app still believes in its own; the next tap that
  // needs one brings up the sign-in.
  app.operator.shop.sessions.clear()
  await app.tap('已关注')
  await app.signIn()
  await vi.waitFor(() => expect(show.heard.filter(({ action }) => action === 'joinRoom')).toHaveLength(3))
  await app.tap('说点什么…')
  await app.type('说点什么', '我回来了')
  speak(app)
  await vi.waitFor(() => expect(show.heard).toContainEqual(expect.objectContaining({ msg: '我回来了' })))
})

test('a host who had to sign in again is on the air, and can end the show', async () => {
  const { app, id } = await openAsHost()
  const guest = join(app, 8622, 'joinRoom', id)
  await app.tap('确认开始')
  await app.see('结束')
  app.operator.shop.sessions.clear()
  await app.tap('带货')
  // This tap meets the missing session. After the sign-in the second start shows that the show has
  // been taken up again.
  await app.tap('置顶')
  await app.signIn(host)
  await vi.waitFor(() => expect(pusher.start).toHaveBeenCalledTimes(2))
  await leaveTheAir(app)
  await vi.waitFor(() => expect(guest.heard).toContainEqual({ action: 'stop' }))
})

test('a room whose goods didn’t come doesn’t seem to have none', async () => {
  const { app } = await openAsHost()
  // One answer is spoiled, so the retry gets the real list and reaches its end.
  app.spoil('/openapi/zhibo/zhiboGoodsList', { code: 1 })
  await app.tap('带货')
  await app.see('加载失败')
  await app.tap('重新连接')
  await app.see('没有更多了')
})

test('a banned host is told so, and out of the room', async () => {
  const { app, id } = await openAsHost()
  await app.tap('确认开始')
  await app.see('结束')
  // `ban` takes the show's id, where `cut` and `silence` take a uid. Nothing is tapped afterwards:
  // the room closes by itself.
  await app.operator.app.request(`/stand-in/live?ban=${id}`)
  await app.see('你被禁播了')
  await vi.waitFor(() => expect(app.top().dataset.route).toBe('pages/aboutus/aboutus'))
})

test('the watch reward goes on from the seconds that are left of the day', async () => {
  const app = await openApp('/pages/aboutus/aboutus', { as: viewer })
  // Stored values are JSON, hence the stringify. Today's date makes the two remaining seconds
  // count for this day, and both must be in place before the player opens.
  localStorage.date = JSON.stringify(new Date().toLocaleDateString())
  localStorage.countdownTime = '2'
  const [replay] = (
    (await (await app.operator.app.request('/openapi/zhibo/zhiboList?state=108')).json()) as {
      result: { list: { id: number }[] }
    }
  ).result.list
  await navigateTo(`/pages/zhiboPlayer/zhiboPlayer?id=${replay!.id}`)
  await app.see('0:02')
  await app.see('恭喜你获得3个正券~')
  expect(getStored('countdownTime')).toBe(0)
  await app.miss('0:01')
})

// The second column is the text that has to vanish: the note that the host is away, or the chat
// field of a show that is over.
test.each([
  ['came back', '主播已离开', (app: App, id: number) => join(app, hostId, 'openRoom', id)],
  ['ended the show', '说点什么…', (app: App, id: number) => join(app, hostId, 'stopZhibo', id)],
])('a viewer who was cut off learns that the host %s meanwhile', async (_, gone, act) => {
  const { app, id, show } = await openAsViewer()
  show.leave()
  await app.see('主播已离开')
  await app.operator.app.request('/stand-in/live?cut=8620')
  // The host acts while the viewer is cut off, so no frame tells of it; the room has to find out
  // after the reconnection. The host joins anew because the first peer has left.
  await app.see('网络重连中...')
  act(app, id)
  await app.miss(gone)
})
