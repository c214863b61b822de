/** For tests: runs the unmodified client in a real browser. */
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { type BrowserContext, chromium, type Page } from '@playwright/test'
import { build } from 'esbuild'
import type * as Firestore from 'firebase/firestore'
import { findBrowser } from '../../../scripts/browser.mjs'

/**
 * These globals exist in the page, not in the test's process. Functions passed to `page.evaluate`
 * run there and reach the library through them.
 */
declare global {
  interface Window {
    client: typeof Firestore & { connect(options: ClientOptions): Firestore.Firestore }
    database: Firestore.Firestore
  }
}

export interface ClientOptions {
  project: string
  port: number
  uid: string
  /** Use a persistent cache, as the app does. */
  keep?: boolean
}

/**
 * Source text for the bundler, so it can use plain imports but no variables of this module. The
 * mock token's `sub` becomes the caller's uid on the server.
 */
const PAGE = `
  import { initializeApp } from 'firebase/app'
  import * as firestore from 'firebase/firestore'
  const connect = ({ project, port, uid, keep }) => {
    const app = initializeApp({ projectId: project, apiKey: 'local', appId: '1:1:web:1' })
    const localCache = keep
      ? firestore.persistentLocalCache({ tabManager: firestore.persistentMultipleTabManager() })
      : firestore.memoryLocalCache()
    const database = firestore.initializeFirestore(app, { localCache, ignoreUndefinedProperties: true })
    firestore.connectFirestoreEmulator(database, '127.0.0.1', port, { mockUserToken: { sub: uid } })
    return (window.database = database)
  }
  window.client = { ...firestore, connect }
`

export async function startBrowser() {
  // Bundles in memory and writes no files. The single entry yields one script.
  const { outputFiles } = await build({
    stdin: { contents: PAGE, resolveDir: import.meta.dirname },
    bundle: true,
    format: 'iife',
    write: false,
  })
  const script = outputFiles[0]!.text
  const site = createServer((request, response) => {
    // Any other address gets the page that loads the script.
    const isScript = request.url === '/client.js'
    response.setHeader('Content-Type', isScript ? 'text/javascript' : 'text/html')
    response.end(isScript ? script : '<!doctype html><script src="/client.js"></script>')
  })
  // The port is chosen by the system and known only once the site listens, so the address has to
  // be read afterwards.
  await new Promise<void>(resolve => site.listen(0, '127.0.0.1', resolve))
  const address = `http://127.0.0.1:${(site.address() as AddressInfo).port}`
  const browser = await chromium.launch({ executablePath: findBrowser() })

  return {
    /** Each person has a separate cache, which their pages share. */
    person: () => browser.newContext(),
    async open(person: BrowserContext, options: ClientOptions): Promise<Page> {
      const page = await person.newPage()
      // Waits for the page to load, which runs the script that defines `window.client`. All pages
      // share this address, and browsers keep stored data per origin, so pages of one person find
      // the same cache.
      await page.goto(address)
      // `void` drops the returned database, which is a live object and could not be passed back to
      // the test as data.
      await page.evaluate(given => void window.client.connect(given), options)
      return page
    },
    async close() {
      // The browser goes first, so that its open connections do not hold up the closing site.
      await browser.close()
      site.close()
    },
  }
}
