// Makes a fresh machine ready: packages and, for the journeys, a browser. Needs nothing but Node.js.
import { execSync } from 'node:child_process'
import { existsSync, statSync } from 'node:fs'
import { delimiter, join } from 'node:path'

/**
 * Shows the command's output as it runs and throws if it exits with an error, which is what ends
 * the script or leads to the `catch` below.
 */
const run = (command) => execSync(command, { stdio: 'inherit' })
/**
 * A missing file counts as older.
 */
const isOlder = (file, than) => !existsSync(file) || statSync(file).mtimeMs < statSync(than).mtimeMs

// npm writes the inner lock file when it installs, so its time tells when that last happened. The
// slow `npm ci`, which empties node_modules first, runs again only after package-lock.json has
// changed.
if (isOlder('node_modules/.package-lock.json', 'package-lock.json')) run('npm ci --no-audit --no-fund')

/**
 * Looks in the same places as playwright.config.ts; keep the two in step.
 */
const hasBrowser = () =>
  process.env.CHROMIUM || process.env.PATH.split(delimiter).some((folder) => existsSync(join(folder, 'chromium')))

if (process.argv.includes('--browser') && !hasBrowser()) {
  // User id 0 is root, who needs no sudo and may not have it in a container.
  const asRoot = process.getuid?.() === 0 ? '' : 'sudo '
  try {
    run(`${asRoot}apt-get update -qq`)
    // The font is for Chinese text, which scripts/pictures.ts also needs to draw words.
    run(`${asRoot}apt-get install -y -qq --no-install-recommends chromium fonts-noto-cjk`)
  } catch {
    console.error('\nThe journeys need Chromium: install it, or name it in the setting CHROMIUM.\n')
    process.exit(1)
  }
}
