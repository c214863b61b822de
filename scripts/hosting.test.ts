/** Tests what a hosted project serves, with the deploy tool's own web server. */
import { execFileSync, spawnSync } from 'node:child_process'
import { once } from 'node:events'
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { dirname, join } from 'node:path'
import express, { type RequestHandler } from 'express'
import { expect, it, onTestFinished } from 'vitest'

const require = createRequire(createRequire(import.meta.url).resolve('firebase-tools'))
const serveFiles: (options: object) => RequestHandler = require('superstatic').default

// Other sites must not embed the app, because they could put their own buttons over it.
const HEADERS = ['no-cache', "frame-ancestors 'self'"]
const PAGE = [200, 'index.html', ...HEADERS]
const script = '_expo/static/js/web/index-0a1b.js'
const picture = 'assets/node_modules/kit/picture.0a1b.png'

it('the page is served at every path, and browsers never cache a missing file', async () => {
  const { hosting } = JSON.parse(readFileSync('firebase.json', 'utf8'))
  const cwd = mkdtempSync(join(tmpdir(), 'dayvantor-hosting-'))
  onTestFinished(() => rmSync(cwd, { recursive: true }))
  for (const file of ['index.html', script, picture]) {
    const path = join(cwd, hosting.public, file)
    mkdirSync(dirname(path), { recursive: true })
    writeFileSync(path, file)
  }
  const server = express()
    .use(serveFiles({ cwd, config: hosting }))
    .listen(0, '127.0.0.1')
  onTestFinished(() => void server.close())
  await once(server, 'listening')
  const { port } = server.address() as AddressInfo
  const ask = async (path: string) => {
    const answer = await fetch(`http://127.0.0.1:${port}/${path}`)
    const { status, headers } = answer
    const told = ['cache-control', 'content-security-policy'].map(name => headers.get(name))
    return [status, status === 404 ? '' : await answer.text(), ...told]
  }

  expect(await ask('')).toEqual(PAGE)
  expect(await ask('invitation/someone?from=link')).toEqual(PAGE)
  expect(await ask(script)).toEqual([200, script, ...HEADERS])
  expect(await ask(picture)).toEqual([200, picture, ...HEADERS])
  // An old tab can request deleted scripts, which a rollback brings back.
  expect(await ask('_expo/static/js/web/index-9z8y.js')).toEqual([404, '', ...HEADERS])
})

it('a release contains its own settings, and is only deployed to its own project', () => {
  const folder = mkdtempSync(join(tmpdir(), 'dayvantor-release-'))
  onTestFinished(() => rmSync(folder, { recursive: true }))
  const { hosting } = JSON.parse(readFileSync('firebase.json', 'utf8'))
  const scripts = join(folder, hosting.public, '_expo')
  mkdirSync(scripts, { recursive: true })
  const release = ['export:embed', '--platform', 'android', '--dev', 'false']
  const source = ['--entry-file', 'src/platform/settings.ts']
  const output = ['--bundle-output', join(scripts, 'settings.js')]
  const build = (EXPO_PUBLIC_PROJECT_ID: string) => {
    const env = { ...process.env, NODE_ENV: 'production' as const, EXPO_PUBLIC_PROJECT_ID }
    const parameters = ['--no-install', 'expo', ...release, ...source, ...output]
    execFileSync('npx', parameters, { env, stdio: 'pipe' })
  }
  const passesFor = (GCLOUD_PROJECT: string) => {
    const env = { ...process.env, GCLOUD_PROJECT }
    return spawnSync(hosting.predeploy.at(-1), { cwd: folder, env, shell: true }).status === 0
  }
  const projects = ['dayvantor', 'dayvantor-staging']
  build('dayvantor')
  expect(projects.map(passesFor)).toEqual([true, false])
  build('dayvantor-staging')
  expect(projects.map(passesFor)).toEqual([false, true])
}, 120_000)
