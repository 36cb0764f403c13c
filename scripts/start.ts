import { getRequestListener } from '@hono/node-server'
import { createServer, type Plugin, type ViteDevServer } from 'vite'
import type { openShop as OpenShop } from '../operator'
import type { Operator } from '../operator/core'
import { attachSockets, isOperatorPath } from '../operator/server'

/** The stand-in operator and the stand-in phone shell, behind the app's own address. */
function standIns(): Plugin {
  let opened: { by: typeof OpenShop; operator: Operator } | undefined
  // Read through Vite, the shop opens anew when one of its files changes. Who is signed in stays so.
  async function getOperator(vite: ViteDevServer) {
    const { openShop } = (await vite.ssrLoadModule('/operator/index.ts')) as { openShop: typeof OpenShop }
    if (opened?.by !== openShop) {
      const operator = openShop()
      for (const [sid, { id }] of opened?.operator.shop.sessions ?? []) {
        const member = operator.shop.members.find((known) => known.id === id)
        if (member) operator.shop.sessions.set(sid, member)
      }
      opened = { by: openShop, operator }
    }
    return opened.operator
  }
  return {
    name: 'stand-ins',
    transformIndexHtml: () => [{ tag: 'script', attrs: { src: '/operator/phone.js' }, injectTo: 'head-prepend' }],
    configureServer(vite) {
      vite.middlewares.use(async (request, response, next) => {
        if (!isOperatorPath(request.url)) return next()
        try {
          const { app } = await getOperator(vite)
          await getRequestListener(app.fetch)(request, response)
        } catch (error) {
          next(error) // half-written operator files must not end the server
        }
      })
      if (vite.httpServer) attachSockets(vite.httpServer, () => getOperator(vite))
    },
  }
}

const vite = await createServer({
  server: { host: true, port: Number(process.env.PORT ?? 5173) },
  plugins: [standIns()],
})
await vite.listen()
console.log(`
  The mall is open:  ${vite.resolvedUrls?.local[0]}
  Sign in with       13805716620   password  hechuan88   payment password  123456
  Or register        the first purchase asks for a referral code: HC8620

  Made for phones: in a desktop browser, choose a narrow window or its phone view.
`)
