import { readFileSync } from 'node:fs'
import type { AddressInfo } from 'node:net'
import { serve } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { Hono } from 'hono'
import { compress } from 'hono/compress'
import { openShop } from '../operator'
import { attachSockets, isOperatorPath } from '../operator/server'

/**
 * The built app with the stand-in operator, as a phone would meet them. With `--plain` the phone's shell
 * stays away, as in an ordinary browser. DIST names another folder than the usual one.
 */
const root = process.env.DIST ?? 'dist'
const operator = openShop()
const app = new Hono()
app.use(compress())
app.use(async ({ req, env }, next) => {
  if (isOperatorPath(req.path)) return operator.app.fetch(req.raw, env as object)
  await next()
})
if (!process.argv.includes('--plain')) {
  const page = readFileSync(`${root}/index.html`, 'utf8').replace('<head>', '<head><script src="/phone.js"></script>')
  app.get('/', ({ html }) => html(page))
  app.get('/phone.js', serveStatic({ path: 'operator/phone.js' }))
}
app.use('/assets/*', async ({ res }, next) => {
  await next()
  res.headers.set('cache-control', 'max-age=31536000, immutable')
})
app.use(serveStatic({ root }))

const server = serve({ fetch: app.fetch, port: Number(process.env.PORT ?? 4173) }, (info) =>
  console.log(`http://localhost:${(info as AddressInfo).port}/`),
)
attachSockets(server, async () => operator)
