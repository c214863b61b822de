/** Guides to the menu that opens when a check box is held. */
import type { Locator } from '@playwright/test'
import type { TranslationKey } from '#/localization/translation'
import { plain, themes } from '../frames'
import { withOptions } from '../lives'
import { encircle, pointAt } from '../marks'
import { findBox } from '../places'
import type { Scene, Scenes } from '../scene'
import type { Stage } from '../stage'
import { tall } from './ways'

/**
 * Holds the mouse button down until the menu appears; releasing it earlier would make a plain
 * click. The pause of a second comes before the ring is drawn, because the ring stays where the
 * option was measured and would be off if the menu were still moving. Returns the menu, so that
 * callers can aim at it.
 */
async function showOption({ page, t }: Stage, cell: Locator, option: TranslationKey) {
  const bar = page.getByRole('toolbar')
  await cell.hover()
  await page.mouse.down()
  await bar.waitFor()
  await page.mouse.up()
  await page.waitForTimeout(1_000)
  await encircle(bar.getByRole('button', { name: t(option) }))
  return bar
}

/**
 * The two guides differ in the habit and the option alone. The hand is added after the menu has
 * opened, so it is in the picture but not involved in the hold.
 */
const holding = (habit: 'read' | 'run', option: TranslationKey): Scene => ({
  life: withOptions,
  window: tall,
  frame: plain(240, 139),
  async play(stage, camera) {
    const cell = stage.cell(stage.words[habit])
    const bar = await findBox(await showOption(stage, cell, option))
    await pointAt(cell)
    // Starts the view at least 10 points to the left of the menu, but no further right than 114. A
    // menu at 100 gives 90, and one at 150 gives 114.
    camera.aim({ x: Math.min(114, bar.x - 10), y: bar.y - 36 })
    await camera.film()
  },
})

export const guides: Scenes = {
  holdToEdit: holding('read', 'COMMON_OPTION_TOGGLE_MODIFY_LABEL'),
  holdToSkip: holding('run', 'COMMON_OPTION_TOGGLE_SKIP_LABEL'),
  skipOption: {
    life: withOptions,
    window: tall,
    frame: plain(238, 64),
    async play(stage, camera) {
      const bar = await showOption(
        stage,
        stage.cell(stage.words.run),
        'COMMON_OPTION_TOGGLE_SKIP_LABEL',
      )
      // A shadow in the background colour hides the table.
      await bar.evaluate((element, ground) => {
        // The shadow has no offset and no blur, so it covers a plain band of 200 pixels on all
        // four sides. It takes no space in the layout, and the box measured next is still that of
        // the menu.
        element.style.boxShadow = `0 0 0 200px ${ground}`
      }, themes[stage.theme].ground)
      const { x, y, width, height } = await findBox(bar)
      // Centres the menu: 130 is half the width of 260, and 35 is half of the height of about 70
      // that belongs to this width in the proportions of 238 by 64.
      camera.aim({ x: x + width / 2 - 130, y: y + height / 2 - 35, width: 260 })
      await camera.film()
    },
  },
}
