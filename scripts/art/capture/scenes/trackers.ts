/** The previews of habit trackers in Discover. */
import { card, plain } from '../frames'
import { countingPages, feeling, gettingUp, reading } from '../lives'
import { findBox } from '../places'
import type { Scene, Scenes } from '../scene'
import { openMonth, tall } from './ways'

/** Shows a habit's month without scrolling. */
const wholePage = { width: 360, height: 1_900 }

/** The previews in Korean and Japanese have a different size. */
const bookNotes = (height: number, width = wholePage.width): Scene => ({
  life: reading,
  window: { ...wholePage, width },
  frame: card(338, height),
  // The notes must be in the list before the position is measured, and the pause lets the page
  // settle, because a later shift would leave the view in the wrong place. The last heading on the
  // page is the reference, so a section added below it would move the view.
  async play(stage, camera) {
    await openMonth(stage, stage.words.read)
    await stage.page.getByRole('listitem').first().waitFor()
    await stage.page.waitForTimeout(2_000)
    camera.aim({ y: (await findBox(stage.page.getByRole('heading').last())).y - 18 })
    await camera.film()
  },
})

export const trackers: Scenes = {
  bookPages: {
    life: countingPages,
    window: tall,
    frame: card(338, 279),
    // This scene stays on Home, where it starts, so a fixed position is enough and nothing has to
    // be awaited.
    async play(_, camera) {
      camera.aim({ y: 136 })
      await camera.film()
    },
  },
  bookCharts: {
    life: reading,
    window: { ...wholePage, width: 348 },
    frame: card(338, 547),
    // The view starts 334 points above the heading of the bars, so that what stands before them is
    // in the picture too: a heading at 600 gives a view from 266. The window is high enough for
    // this without scrolling. The position is measured after the pause, when the charts have had
    // time to take their final size.
    async play(stage, camera) {
      const { page, t, words } = stage
      await openMonth(stage, words.read)
      const bars = page.getByRole('heading', {
        name: t('ROUTINE_STATISTICS_SCREEN_BOOK_TRACK_CHART'),
      })
      await bars.waitFor()
      await page.waitForTimeout(2_000)
      camera.aim({ y: (await findBox(bars)).y - 334 })
      await camera.film()
    },
  },
  bookNotes: bookNotes(346),
  bookNotesKo: bookNotes(251, 410),
  bookNotesJa: bookNotes(307),
  timeStamps: {
    life: gettingUp,
    window: { ...tall, width: 316 },
    frame: plain(360, 205),
    // The first image named after a time is the reference for the view. The times in the life all
    // begin with a zero, as the pattern demands.
    async play(stage, camera) {
      await openMonth(stage, stage.words.wakeUp)
      camera.aim({
        y: (await findBox(stage.page.getByRole('img', { name: /0\d:\d\d/ }).first())).y - 38,
      })
      await camera.film()
    },
  },
  conditionCheck: {
    life: feeling,
    window: { width: 420, height: 720 },
    frame: plain(266, 381),
    // Fills in today's mood by hand: the level, three emotions and a note, in the order of the
    // form. The emotions need exact names, because a name is otherwise matched as a part of a
    // longer one and could fit several check boxes. The view is not aimed.
    async play({ page, t, cell, words }, camera) {
      await cell(words.mood).click()
      await page.getByRole('radio', { name: '6' }).click()
      for (const emotion of ['HAPPY', 'THRILLED', 'RELAXED'] as const)
        await page
          .getByRole('checkbox', {
            name: t(`STRINGS_STRINGS_EMOTION_LIST_${emotion}`),
            exact: true,
          })
          .click()
      await page.getByRole('textbox').fill(words.moodNote)
      await camera.film()
    },
  },
}
