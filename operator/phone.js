// Stands in for the phone's shell: asks the person at the screen what WeChat would ask the member.
const shape = 'display:block;width:100%;height:44px;margin-top:8px;border-radius:22px;font:inherit;text-align:center'
/**
 * Later declarations win, so the margin of 20px replaces the 8px from the shared shape.
 */
const main = `${shape};margin-top:20px;border:0;color:#fff;background:#ab1810;font-weight:600`
const quiet = `${shape};border:1px solid #d8d5d3;color:#222;background:#fff`

/** The first answer is the usual one. */
const ask = (title, answers, about = '') =>
  new Promise((resolve) => {
    const sheet = document.createElement('dialog')
    sheet.style.cssText = 'width:280px;padding:20px;border:0;border-radius:12px;font:14px/20px sans-serif;color:#222'
    sheet.append(
      Object.assign(document.createElement('strong'), { textContent: title, style: 'font-size:16px' }),
      Object.assign(document.createElement('p'), {
        textContent: about,
        style: 'margin:4px 0 0;overflow-wrap:anywhere',
      }),
    )
    // The order of the keys is the order of the buttons, and index 0 gets the strong style.
    for (const [index, [text, value]] of Object.entries(answers).entries()) {
      const button = Object.assign(document.createElement('button'), { textContent: text, style: index ? quiet : main })
      button.onclick = () => {
        sheet.remove()
        resolve(value)
      }
      sheet.append(button)
    }
    // The dialog has to be in the document first: showModal throws for one that isn't.
    document.body.append(sheet)
    sheet.showModal()
  })

const refused = { code: -2, errMsg: '' }
const missing = { code: -8, errMsg: '未安装微信' }

/**
 * An answer that is an object counts as a failure and is thrown as the error the app receives.
 * Strings and booleans are returned, even empty or false ones, so a new failure must be an object.
 */
async function decide(...question) {
  const answer = await ask(...question)
  if (typeof answer === 'object') throw answer
  return answer
}

/** The app goes behind another one, and comes back when the person there is done. */
async function leave(visit) {
  // The browser's own document.hidden can't be assigned, so a property on the document itself
  // covers it. It must be configurable, or the second call, on coming back, would throw.
  const hide = (hidden) => {
    Object.defineProperty(document, 'hidden', { configurable: true, value: hidden })
    document.dispatchEvent(new Event('visibilitychange'))
  }
  hide(true)
  await visit()
  hide(false)
}

const openProgram = (id, path) =>
  leave(async () => {
    const isPayment = path.startsWith('pages/appWxPay/appWxPay')
    const answers = isPayment ? { 付款: 'paid', 取消付款: 'refused', 直接返回商城: '' } : { 返回商城: '' }
    const answer = await ask(isPayment ? '微信支付' : '微信小程序', answers, isPayment ? '' : id)
    if (answer) await fetch(`/stand-in/pay${path.slice(path.indexOf('?'))}&answer=${answer}`, { method: 'POST' })
  })

// The host's camera: its picture lies beneath the page. Where there is none, a drawn one takes its place.
let camera, film, recorder, source, timer
let facingMode = 'user'
const view = Object.assign(document.createElement('canvas'), { width: 480, height: 840 })
view.style.cssText =
  'position:fixed;inset:0;z-index:-1;width:100%;max-width:480px;height:100%;margin:auto;object-fit:cover;background:#222'

/**
 * Both ways return the same triple of picture, width and height, so the drawing loop needn't know
 * which it got. The video is muted so that the host doesn't hear the microphone played back.
 */
async function openCamera(audio) {
  const picture = document.createElement('video')
  try {
    camera = await navigator.mediaDevices.getUserMedia({ audio, video: { facingMode } })
    Object.assign(picture, { srcObject: camera, muted: true })
    await picture.play()
    return [picture, picture.videoWidth, picture.videoHeight]
  } catch {
    const cover = Object.assign(new Image(), { src: '/shop/live-kitchen.webp' })
    // Only after decoding are the width and height known and the image ready to draw.
    await cover.decode()
    return [cover, cover.width, cover.height]
  }
}

/**
 * The preview comes first, because start records the film that startPreview makes. That film is
 * taken from the canvas and not from the camera, so the camera can change while the recording goes
 * on.
 */
const livePusher = {
  set: ({ beauty }) => (view.style.filter = beauty ? 'brightness(1.06) contrast(.96)' : ''),
  startPreview: async () => {
    document.body.append(view) // dark until the camera is up
    source = await openCamera(true)
    const brush = view.getContext('2d')
    brush.font = '28px sans-serif'
    // A second preview would otherwise leave the former drawing loop running beside the new one.
    clearInterval(timer)
    timer = setInterval(() => {
      // Read anew at each tick, so the picture follows as soon as switchCamera replaces the
      // source.
      const [picture, width, height] = source
      // The larger scale fills the canvas and crops the rest evenly. A 1280 by 720 picture is
      // scaled by 840 / 720 to about 1493 by 840, and some 507 pixels fall away on either side.
      const scale = Math.max(view.width / width, view.height / height)
      const [w, h] = [width * scale, height * scale]
      brush.drawImage(picture, (view.width - w) / 2, (view.height - h) / 2, w, h)
      if (!camera) brush.fillText(new Date().toLocaleTimeString(), 24, 160)
    }, 50)
    // 20 frames a second match the 50 ms of the drawing loop. A canvas gives no sound, so the
    // microphone's tracks are added.
    film = view.captureStream(20)
    for (const track of camera?.getAudioTracks() ?? []) film.addTrack(track)
  },
  stopPreview: async () => {
    clearInterval(timer)
    for (const track of [...(film?.getTracks() ?? []), ...(camera?.getTracks() ?? [])]) track.stop()
    camera = undefined
    view.remove()
  },
  // Resolves when the server accepts a piece and rejects when it answers with a code or can't be
  // reached. The first outcome settles it; later pieces are still sent, but no longer change the
  // result.
  start: (address) =>
    new Promise((resolve, reject) => {
      const { pathname: path, searchParams } = new URL(address.replace('rtmp:', 'http:'))
      // The sound codec is named only with a camera, since the drawn picture has no sound track.
      const mimeType = `video/mp4;codecs="avc1.42E01F${camera ? ',opus' : ''}"`
      recorder = new MediaRecorder(film, { mimeType, videoKeyFrameIntervalDuration: 1000 })
      let line = Promise.resolve()
      recorder.ondataavailable = ({ data: piece }) => {
        const body = new FormData()
        const fields = { path, auth_key: searchParams.get('auth_key'), piece }
        for (const [name, value] of Object.entries(fields)) body.append(name, value)
        // Each piece waits for the one before it, so they arrive in the order they were recorded
        // even when a request is slow.
        line = line
          .then(() => fetch('/stand-in/push', { method: 'POST', body }))
          .then((answer) => answer.json())
          .then(({ code }) => (code ? reject({ code, errMsg: '' }) : resolve()), reject)
      }
      recorder.start(1000)
    }),
  stop: async () => {
    if (recorder?.state !== 'inactive') recorder?.stop()
  },
  pause: async () => recorder?.pause(),
  resume: async () => recorder?.resume(),
  snapshot: async () => view.toDataURL('image/jpeg'),
  // The old camera is released before the other is opened, as many phones can't run both at once.
  switchCamera: async () => {
    facingMode = facingMode === 'user' ? 'environment' : 'user'
    for (const track of camera?.getTracks() ?? []) track.stop()
    source = await openCamera(false)
  },
}

window.phoneShell = {
  livePusher,
  isInstalled: async () => true,
  signInWx: () =>
    decide(
      '微信登录',
      { '同意（已有会员）': 'wx-member', '同意（新用户）': 'wx-new', 拒绝: refused, 未安装微信: missing },
      '禾川良选申请使用你的昵称和头像',
    ),
  // A refusal throws before the request, so the payment stays open. The request names no answer,
  // which the server takes as paid.
  payWx: async (orderInfo) => {
    const { prepayid } = JSON.parse(orderInfo)
    await decide('微信支付', { 付款: '', 取消: refused, 付款失败: { code: -1, errMsg: '银行卡余额不足' } })
    await fetch(`/stand-in/pay?payment=${prepayid}`, { method: 'POST' })
  },
  shareWx: ({ title }) => decide('分享到微信', { 发送: '', 取消: refused }, title),
  // Returns without waiting for the person; the app learns of the return through visibilitychange.
  launchMiniProgram: async ({ id, path = '' }) => void openProgram(id, path),
  getAppId: () => 'mall',
  saveToAlbum: async () => undefined,
  showRewardedVideo: () => decide('激励视频', { 看完: true, 中途关闭: false }),
}
