/** The two cards that introduce groups and their timer. Both play in a loop. */
import { plain } from '../frames'
import { withDone, withGroup } from '../lives'
import { findBox, scrollTo } from '../places'
import type { Scenes } from '../scene'
import { openGroupForm, openHabitChoice, startTimer } from './ways'

export const groups: Scenes = {
  group: {
    life: withDone(0),
    window: { width: 344, height: 560 },
    frame: plain(240, 200),
    // The film is made of three pieces, one after each added habit. The steps through the form
    // happen between the calls of film, so they are not in it. Scrolling the first habit back to
    // the same height each time keeps the list from jumping between the pieces, and the last piece
    // is held longer before the loop starts again.
    async play(stage, camera) {
      const { page, t, button, cell, words } = stage
      await openGroupForm(stage)
      camera.aim({ y: 100 })
      for (const title of [words.water, words.stretch, words.shower]) {
        await openHabitChoice(stage)
        await page.getByRole('checkbox', { name: title }).click()
        await button(t('SELECT_ROUTINE_INFO_SCREEN_CTA')).click()
        await cell(title).waitFor()
        await scrollTo(cell(words.water), 166)
        await camera.film(() => camera.hold(title === words.shower ? 2_000 : 800))
      }
    },
  },
  timer: {
    life: withDone(0, withGroup),
    window: { width: 384, height: 560 },
    frame: plain(240, 240),
    // The view is aimed relative to the heading, which can only be measured once the timer is
    // open. Moving the page's clock forward first lets the film start in the middle of a habit.
    async play(stage, camera) {
      const { page, t, button } = stage
      await startTimer(stage)
      camera.aim({ y: (await findBox(page.getByRole('heading'))).y - 38 })
      await page.clock.fastForward('04:10')
      await camera.film(async () => {
        await camera.roll(1_400)
        await camera.tap(button(t('COMMON_OPTION_TOGGLE_COMPLETED_LABEL')), 1_400)
      })
      // Skips more time between the two pieces, so that the timer is not at its very start after
      // the tap.
      await page.clock.fastForward('02:20')
      await camera.film(() => camera.roll(1_400))
    },
  },
}
