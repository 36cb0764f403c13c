import { createHash } from 'node:crypto'
import { existsSync, readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { loadEnv, type Plugin } from 'vite'
import { defineConfig } from 'vitest/config'
import about from './package.json' with { type: 'json' }

const path = (name: string) => fileURLToPath(new URL(name, import.meta.url))

/** Whoever takes a control from Vant gets its styles with it. */
function vantStyles(): Plugin {
  const folderOf = (name: string) =>
    name
      .replace(/^show/, '')
      .replace(/([a-z])([A-Z])/g, '$1-$2')
      .toLowerCase()
  return {
    name: 'vant-styles',
    apply: () => !process.env.VITEST,
    transform(code, id) {
      if (id.includes('node_modules')) return undefined
      const names = [...code.matchAll(/(?:import|export)\s*\{([^}]+)\}\s*from\s*['"]vant['"]/g)]
        .flatMap(([, list]) => list!.split(','))
        .map((item) => item.trim().split(/\s+as\s+/)[0]!)
      const styles = [...new Set(names.map((name) => `vant/es/${folderOf(name)}/style/index.mjs`))]
        .filter((style) => existsSync(path(`node_modules/${style}`)))
        .map((style) => `import '${style}';`)
      return styles.length ? { code: styles.join('') + code, map: null } : undefined
    },
  }
}

/** A control of Vant's brings our own measures for it, too. */
function ownMeasures(): Plugin {
  return {
    name: 'own-measures',
    enforce: 'pre',
    transform(code, id) {
      const control = /vant\/es\/([\w-]+)\/index\.css$/.exec(id)?.[1]
      const measures = path(`src/styles/vant/${control}.css`)
      if (!control || !existsSync(measures)) return undefined
      this.addWatchFile(measures)
      return { code: code + readFileSync(measures, 'utf8'), map: null }
    },
  }
}

/**
 * The start-up record, and the home page's records and words where that is what opens, are asked for while the app's script
 * is still on its way; the words after it, as browsers open few connections at once. Each question must be the very one
 * that the app asks; otherwise its answer is not used.
 */
function earlyStartUp(alias: string, apiUrl: string): Plugin {
  const script = `{
let sid='',words=['homeHeader','mNotice']
try{sid=JSON.parse(localStorage['sid${alias}']||localStorage.sid||'""');words=localStorage.sys_lang?[]:words.filter(page=>!localStorage['lang/0/'+page])}catch{}
const n=navigator,ios=/iPhone|iPad|iPod/.test(n.userAgent)||/Macintosh/.test(n.userAgent)&&n.maxTouchPoints>1,s=encodeURIComponent(sid)
const end=new AbortController;setTimeout(()=>end.abort(),6e4)
const early=window.earlyAnswers={},own='userSid='+s+'&sid='+s,ask=(name,fields,body='')=>{
const path=(${JSON.stringify(apiUrl)}||location.origin)+'/openapi/'+name,url=path+'?alias=${encodeURIComponent(alias)}&v=${about.version}&env='+(ios?1:2)+fields
const post=body&&{method:'POST',headers:{'content-type':'application/x-www-form-urlencoded'},body}
early[path+body]={url,answer:fetch(url,{...post,signal:end.signal})};early[path+body].answer.catch(()=>{})}
ask('home/appIndex','&is_check_login=1&'+own)
if(/^(#\\/pages\\/mall\\/|$)/.test(location.hash)){ask('home/index','&index_id=&'+own);ask('article/noticeList','&'+own)
setTimeout(()=>words.forEach(page=>ask('language/getLanguage','','page_name='+page+'&sys_lang=0&'+own)))}}`
  const hash = createHash('sha256').update(script).digest('base64')
  // Pictures, media and connections may come from the hosts that the start-up record names.
  const policy = [
    "default-src 'self'",
    `script-src 'self' 'wasm-unsafe-eval' 'sha256-${hash}'`,
    "style-src 'self' 'unsafe-inline'",
    'img-src * data: blob:',
    'media-src * data: blob:',
    'connect-src * ws: wss: data: blob:',
    "worker-src 'self' blob:",
    "object-src 'none'",
    "base-uri 'self'",
    "form-action 'none'",
  ].join('; ')
  return {
    name: 'early-start-up',
    apply: 'build',
    transformIndexHtml: {
      order: 'post',
      handler: () => [
        { tag: 'meta', attrs: { 'http-equiv': 'Content-Security-Policy', content: policy }, injectTo: 'head-prepend' },
        { tag: 'script', children: script, injectTo: 'head-prepend' },
      ],
    },
  }
}

export default defineConfig(({ mode }) => {
  const env = loadEnv(mode, process.cwd(), 'VITE_')
  return {
    plugins: [
      vue({ template: { transformAssetUrls: false } }),
      vantStyles(),
      ownMeasures(),
      earlyStartUp(env.VITE_ALIAS || '1', env.VITE_API_URL ?? ''),
    ],
    define: { __VERSION__: JSON.stringify(about.version), __BUILT_AT__: JSON.stringify(Date.now()) },
    resolve: {
      alias: [
        { find: '@', replacement: path('src') },
        // Vant's icon font weighs more than the rest of its styles.
        { find: /^\.\.\/\.\.\/icon\/index\.css$/, replacement: path('src/styles/vant-icons.css') },
      ],
    },
    optimizeDeps: { exclude: ['vant'] },
    build: {
      target: ['chrome94', 'safari15.4'],
      reportCompressedSize: false,
      modulePreload: { polyfill: false }, // older browsers get a plain preload
      // What several screens share would fall into dozens of tiny files, each a request on a slow phone. Each of these
      // files stands on the ones above it alone: if they imported each other in circles, some would fail to load.
      rolldownOptions: {
        output: {
          codeSplitting: {
            groups: [
              { name: 'start', tags: ['$initial'], priority: 5 },
              // Heavy, and seldom needed at once.
              { name: 'richText', test: /components\/\w+\/(RichText|InfoPage)\.vue$/, priority: 4 },
              // All that a tap on a goods card needs, and no more, however large the app grows.
              { name: 'goods', test: /storefront\/goods\/goods\.vue$/, priority: 3 },
              { name: 'common', test: (id: string) => !id.includes('/src/pages/'), minShareCount: 5, priority: 2 },
              // What only the screens of one area share stays with them.
              {
                debugName: 'areas',
                name: (id: string) => /\/src\/pages\/(\w+)\//.exec(id)?.[1] ?? null,
                minShareCount: 3,
                priority: 1,
              },
            ],
          },
        },
      },
    },
    test: {
      environment: 'happy-dom',
      include: ['src/**/*.test.ts', 'operator/**/*.test.ts'],
      setupFiles: ['operator/testing/setup.ts'],
      css: false,
      testTimeout: 60_000, // the first test of a file loads the whole app
      expect: { poll: { timeout: 15_000 } },
    },
  }
})
