/**
 * A complete installation for browser tests: a cloud in memory and the built app, each on a free
 * port. Prints its addresses as one line of JSON and exits when its standard input ends.
 */
import { readFileSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { join } from 'node:path'
import express from 'express'
import { type RunningCloud, startLocalCloud } from './main'
import { seed } from './seeds'

export interface Installation extends Pick<RunningCloud, 'projectId' | 'localCloud'> {
  /** The app's URL. */
  address: string
}

async function serve(appFolder: string): Promise<void> {
  const emulators = process.env.INSTALLED_FUNCTIONS ? await import('./emulators') : undefined
  const cloud = await startLocalCloud({ parts: emulators })
  await seed(cloud)
  emulators?.hearDocuments(true)
  const { projectId, localCloud } = cloud
  const settings = `<script>dayvantorSettings=${JSON.stringify({ projectId, localCloud })}</script>`
  const page = readFileSync(join(appFolder, 'index.html'), 'utf8').replace(
    '<head>',
    `$&${settings}`,
  )

  const app = express()
  app.use(express.static(appFolder, { index: false }))
  app.use((_, response) => {
    response.set('Content-Security-Policy', "frame-ancestors 'self'").type('html').send(page)
  })
  const server = createServer(app).listen(0, '127.0.0.1', () => {
    const address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
    console.log(JSON.stringify({ address, projectId, localCloud } satisfies Installation))
  })
  process.stdin.resume().on('end', () => process.exit())
}

serve(process.argv[2]!)
