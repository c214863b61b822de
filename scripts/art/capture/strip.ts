/** The row of screenshots in the README. */
import sharp from 'sharp'
import type { Look } from '#art/captures'
import { plain } from './frames'
import { withDone, withGroup } from './lives'
import { writePicture } from './output'
import { openBadges, openDiary, openDiscover, openStatistics, startTimer } from './scenes/ways'
import type { Stage } from './stage'
import { photograph, type Studio } from './takes'

export const STRIP_FILE = 'docs/app.png'

const window = { width: 390, height: 780 }
const GAP = 24

/**
 * Each entry holds a theme, the steps that lead to the screen, and how much is done today, which
 * is 5 where it is omitted. The entries appear in the strip from left to right.
 */
const screens: [Look['theme'], goThere: (stage: Stage) => Promise<void>, doneToday?: number][] = [
  ['light', async () => {}],
  ['dark', stage => startTimer(stage).then(() => stage.page.clock.fastForward('02:20')), 1],
  [
    'light',
    async stage => {
      await openStatistics(stage)
      await stage.tab(stage.t('STATISTICS_SCREEN_TABS_MONTHLY')).click()
      // Clicking the tab does not wait for its contents. Filming starts only once an image with a
      // percent sign in its name is visible.
      await stage.page.getByRole('img', { name: /%/ }).first().waitFor()
    },
  ],
  ['dark', openDiary],
  ['light', openDiscover],
  ['light', openBadges],
]

/**
 * A stroke of width 2 reaches one unit to each side of its path. The rectangle therefore starts at
 * 1 and ends at 389 of 390, or the border would be cut off.
 */
const outline = (paint: string) =>
  Buffer.from(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${window.width}" height="${window.height}"><rect x="1" y="1" width="${window.width - 2}" height="${window.height - 2}" rx="24" ${paint}/></svg>`,
  )

export async function writeStrip(studio: Studio): Promise<void> {
  const pictures: Buffer[] = []
  for (const [theme, goThere, doneToday = 5] of screens) {
    const screen = await photograph(
      studio,
      {
        life: withDone(doneToday, withGroup),
        window,
        frame: plain(window.width, window.height),
        play: (stage, camera) => goThere(stage).then(() => camera.film()),
      },
      { language: 'en', theme },
      1,
    )
    // The order matters. `dest-in` keeps the screenshot only where the black shape covers it,
    // which rounds the corners; then the grey line is drawn over the cut edge.
    const edges = [
      { input: outline('fill="#000"'), blend: 'dest-in' as const },
      { input: outline('fill="none" stroke="#93999F" stroke-width="2"') },
    ]
    pictures.push(await screen.composite(edges).png().toBuffer())
  }
  // `across` equals the number of pictures, so all stand in one row: six of width 390 and five
  // gaps of 24 make 2460. The gaps are transparent.
  const join = { across: pictures.length, shim: GAP, background: '#0000' }
  await writePicture(sharp(pictures, { join }), STRIP_FILE)
}
