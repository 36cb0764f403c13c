/*
 * Configures the browser tests in e2e: it looks for a Chromium on the machine, builds the app,
 * serves it through scripts/serve.ts and opens it at the size of a phone. One port value links the
 * server, the check that it is up and the address the tests visit.
 */
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { defineConfig } from '@playwright/test'

/**
 * CHROMIUM wins when it is set. Otherwise each folder of PATH is tried in order: for
 * /usr/local/bin:/usr/bin, first /usr/local/bin/chromium, then /usr/bin/chromium. If none exists
 * the value is undefined and Playwright falls back on the browser it installed itself.
 */
const executablePath =
  process.env.CHROMIUM ??
  (process.env.PATH ?? '')
    .split(delimiter)
    .map((folder) => join(folder, 'chromium'))
    .find(existsSync)
/**
 * One above the default of scripts/serve.ts, 4173, so a server started by hand there is not
 * mistaken for the one under test. Outside CI a server already on this port is reused and no build
 * is run.
 */
const port = Number(process.env.PORT ?? 4174)

/** Journeys of a member through the built app, in a real browser. */
export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  workers: 4,
  retries: 0,
  reporter: 'list',
  timeout: 120_000,
  expect: { timeout: 20_000 }, // for busy machines
  use: {
    baseURL: `http://localhost:${port}`,
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
    launchOptions: {
      executablePath,
      args: ['--disable-background-networking', '--disable-component-update', '--disable-sync', '--no-first-run'],
    },
  },
  webServer: {
    command: `vite build && PORT=${port} tsx scripts/serve.ts`,
    port,
    timeout: 180_000,
    reuseExistingServer: !process.env.CI,
  },
})
