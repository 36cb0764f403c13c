import { getRequestListener } from '@hono/node-server'
import { createServer } from 'vite'
import { attachSockets, isOperatorPath } from '../operator/server'
import type { openShop as OpenShop } from '../operator'

/** The app with the stand-in operator behind one address. */
const phone = { tag: 'script', attrs: { src: '/operator/phone.js' }, injectTo: 'head-prepend' as const }
const vite = await createServer({
  server: { host: true, port: Number(process.env.PORT ?? 5173) },
  plugins: [{ name: 'phone-shell', transformIndexHtml: () => [phone] }],
})

// Read through Vite, the shop opens anew when one of its files changes.
let opened: { openShop: typeof OpenShop; operator: ReturnType<typeof OpenShop> } | undefined
async function getOperator() {
  const { openShop } = (await vite.ssrLoadModule('/operator/index.ts')) as { openShop: typeof OpenShop }
  if (opened?.openShop !== openShop) opened = { openShop, operator: openShop() }
  return opened.operator
}

vite.middlewares.stack.unshift({
  route: '',
  handle: async (request: Parameters<ReturnType<typeof getRequestListener>>[0], response: never, next: () => void) => {
    if (!isOperatorPath(request.url)) return next()
    const { app } = await getOperator()
    await getRequestListener(app.fetch)(request, response)
  },
} as never)
attachSockets(vite.httpServer!, getOperator)
await vite.listen()

const address = vite.resolvedUrls?.local[0] ?? ''
console.log(`
  The mall is open:  ${address}
  Sign in with       13805716620   password  hechuan88

  Made for phones: in a desktop browser, choose a narrow window or its phone view.
`)
