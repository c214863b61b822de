// Takes the pictures and videos that show the app, in the browser tests' setup. `npm run
// art:capture -- WORD…` takes only those whose scene, file, language or theme contains every word.
import { mkdirSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { chromium } from '@playwright/test'
import { type Capture, captures, localized } from '#art/captures'
import buildApp from '../../tests/e2e/build-app'
import { startInstallation } from '../../tests/e2e/helpers'
import { findBrowser } from '../browser.mjs'
import { hasFfmpeg, writePicture } from './capture/output'
import { groups } from './capture/scenes/groups'
import { guides } from './capture/scenes/guides'
import { introFilms } from './capture/scenes/intro-films'
import { introStills } from './capture/scenes/intro-stills'
import { trackers } from './capture/scenes/trackers'
import { prepareCloud } from './capture/stage'
import { STRIP_FILE, writeStrip } from './capture/strip'
import { photograph, record, type Studio } from './capture/takes'
import { resources } from './files'

process.env.TZ = 'UTC'

const SIDE_BY_SIDE = 4
const scenes = { ...introStills, ...introFilms, ...groups, ...guides, ...trackers }

interface Job {
  name: string
  run(studio: Studio): Promise<void>
}

const toJob = (capture: Capture): Job => ({
  name: `${capture.scene} ${capture.language}-${capture.theme} ${capture.file}`,
  async run(studio) {
    const scene = scenes[capture.scene]
    if (!scene) throw new Error(`No scene is called ${capture.scene}.`)
    const file = join(resources, capture.file)
    mkdirSync(dirname(file), { recursive: true })
    if (file.endsWith('.mp4')) await record(studio, scene, capture, file)
    else await writePicture(await photograph(studio, scene, capture), file)
  },
})

async function main(): Promise<void> {
  const wanted = process.argv.slice(2).map(word => new RegExp(word))
  const jobs = [
    { name: STRIP_FILE, run: writeStrip },
    ...[...captures, ...localized].map(toJob),
  ].filter(({ name }) => wanted.every(word => word.test(name)))
  if (jobs.length === 0) throw new Error('No picture or video has all of these words.')
  if (jobs.some(({ name }) => name.endsWith('.mp4')) && !hasFfmpeg())
    throw new Error(
      'Videos need ffmpeg (apt install ffmpeg, brew install ffmpeg). The word "png" leaves them out.',
    )

  buildApp()
  const { installation, stop } = await startInstallation()
  await prepareCloud(installation)
  // Renders letters as mobile devices do. Without a real graphics card, `--disable-gpu` is faster.
  const args = ['--disable-lcd-text', '--font-render-hinting=none', '--disable-gpu']
  const browser = await chromium.launch({ executablePath: findBrowser(), args })

  async function work(): Promise<void> {
    for (let job = jobs.shift(); job; job = jobs.shift()) {
      try {
        await job.run({ browser, installation })
        console.log(job.name)
      } catch (error) {
        console.error(`FAILED ${job.name}\n${error}`)
        process.exitCode = 1
      }
    }
  }
  await Promise.all(Array.from({ length: SIDE_BY_SIDE }, work))

  await browser.close()
  stop()
}

main().then(
  () => process.exit(),
  error => {
    console.error(error.message)
    process.exit(1)
  },
)
