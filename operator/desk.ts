import type { Area } from './core'

/** Something that a person of the operator's staff decides about: an application, an article, a video. */
export interface Case {
  title: string
  /** What was handed in, a line each. */
  lines?: string[]
  pictures?: string[]
  approve(): void
  reject?(reason: string): void
}

const escape = (text: string) => text.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`)

function draw({ title, lines = [], pictures = [], reject }: Case, index: number) {
  const images = pictures.map((url) => `<img src="${escape(url)}" alt="">`).join('')
  const refusal = `<input name="reason" placeholder="驳回原因"><button name="answer" value="reject">驳回</button>`
  return `<form method="post"><h2>${escape(title)}</h2><p>${lines.map(escape).join('<br>')}</p>${images}
    <p><input type="hidden" name="index" value="${index}"><button name="answer" value="approve">通过</button>
    ${reject ? refusal : ''}</p></form>`
}

/** The staff's desk, at /stand-in/desk: what members have handed in waits there for a person. */
export const desk: Area = ({ get, post }, shop) => {
  get('/stand-in/desk', () => {
    const page = `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><title>审核台（演示）</title>
      <style>body{font:14px/24px sans-serif}img{height:120px;margin-right:8px}form{border-top:1px solid #ddd}</style>
      <h1>待审核</h1>${shop.cases.map(draw).join('') || '没有待审核的内容'}</html>`
    return new Response(page, { headers: { 'content-type': 'text/html; charset=utf-8' } })
  })
  post('/stand-in/desk', ({ fields }) => {
    const [handled] = shop.cases.splice(Number(fields.index), 1)
    if (fields.answer === 'approve') handled?.approve()
    else handled?.reject?.(fields.reason || '资料不完整，请补充后重新提交')
    return new Response(null, { status: 303, headers: { location: '/stand-in/desk' } })
  })
}
