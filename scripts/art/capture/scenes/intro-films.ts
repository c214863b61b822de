/** Each film plays once and stops at its last frame. The comments below are the films' messages. */
import { phone } from '../frames'
import { fewHabits, withDone, withGroup } from '../lives'
import { scrollTo } from '../places'
import type { Scenes } from '../scene'
import {
  openBadges,
  openDiary,
  openDiscover,
  openGroupForm,
  openHabitChoice,
  openStatistics,
  rollToTallFlame,
  startTimer,
  tall,
} from './ways'

/**
 * Spread first in each film, so that a film can replace the window. Inside the play methods, the
 * name `page` means the browser's page instead.
 */
const page = { window: tall, frame: phone() }

export const introFilms: Scenes = {
  /** Habits stack up into routines. */
  introFilm1: {
    ...page,
    life: withDone(3),
    // The emoji is filled in before filming starts, so the film shows just the name being typed.
    // Opening the list of habits and returning to the form happen between the pieces and appear as
    // cuts.
    async play(stage, camera) {
      const { page, t, button, cell, words } = stage
      const name = await openGroupForm(stage)
      await name.fill('🌅 ')
      await camera.film(async () => {
        await camera.hold(400)
        await camera.type(name, words.morning)
        await camera.hold(500)
      })
      await openHabitChoice(stage)
      await camera.film(async () => {
        for (const title of [words.water, words.stretch, words.shower])
          await camera.tap(page.getByRole('checkbox', { name: title }), 320)
        await camera.hold(400)
      })
      await button(t('SELECT_ROUTINE_INFO_SCREEN_CTA')).click()
      // Brings the chosen habits to a fixed height before the next piece, whatever position the
      // form had after the choice.
      await scrollTo(cell(words.water), 220)
      await camera.film(() => camera.hold(1_300))
      await button(t('ROUTINE_GROUP_FORM_SCREEN_ROUTINE_START_LABEL')).click()
      // The label must end in 3/3 before filming goes on. This fits the three habits chosen above
      // and the three that the life has done today, so change these numbers together.
      await button(/3\/3$/).waitFor()
      await camera.film(() => camera.hold(600))
    },
  },
  /** Do your habits and the light turns green. */
  introFilm2: {
    ...page,
    life: withDone(0, fewHabits),
    // These four are all the habits that fewHabits keeps, and none is done at the start, so the
    // taps complete the day. A highlight added to another habit in everyDay would leave one open
    // at the end.
    async play({ cell, words }, camera) {
      await camera.film(async () => {
        await camera.hold(600)
        for (const title of [words.water, words.vitamins, words.run, words.read])
          await camera.tap(cell(title), 720)
        await camera.roll(600)
      })
    },
  },
  /** Week and month at a glance. */
  introFilm3: {
    ...page,
    window: { width: 390, height: 760 },
    life: withDone(7),
    // All seven habits of the life are done today. The film stops at the touch on the monthly tab
    // and goes on when an image with a percentage is there, so loading is not filmed.
    async play(stage, camera) {
      const { t, tab } = stage
      await openStatistics(stage)
      await camera.film(async () => {
        await camera.hold(2_000)
        await camera.touch(tab(t('STATISTICS_SCREEN_TABS_MONTHLY')))
      })
      await stage.page.getByRole('img', { name: /%/ }).first().waitFor()
      await camera.film(() => camera.hold(600))
    },
  },
  /** Everything a habit needs. */
  introFilm4: {
    ...page,
    window: { width: 360, height: 560 },
    life: withDone(0, withGroup),
    // Four pieces from different parts of the app, joined by cuts. The timer is filmed in a low
    // window; the reload after the resize then leaves it, so that the diary can be opened through
    // the tabs. Going back from the diary is needed for the same reason, since openBadges starts
    // from a tab.
    async play(stage, camera) {
      const { page } = stage
      await startTimer(stage)
      await page.clock.fastForward('02:20')
      await camera.film(() => camera.roll(1_400))
      await page.setViewportSize(tall)
      await page.reload()
      await openDiary(stage)
      await camera.film(() => camera.hold(1_200))
      await page.goBack()
      await openBadges(stage)
      await camera.film(() => camera.hold(1_200))
      await openDiscover(stage)
      await camera.film(() => camera.hold(600))
    },
  },
  /** A day full of good habits. */
  introFilm5: {
    ...page,
    window: { width: 390, height: 600 },
    life: withDone(2, fewHabits),
    // The celebration has to be allowed before the tap, because the stage marks it as already
    // shown for this day. Two of the four habits are done, and the tap on the third leads to the
    // streak's screen.
    async play(stage, camera) {
      const { t, button, cell, words, allowCelebration } = stage
      // In such a low window, the button would cover the check boxes.
      await button(t('HOME_ACTION_BUTTON_TOOLTIP_LABEL')).evaluate(add => add.remove())
      await allowCelebration()
      await camera.film(async () => {
        await camera.hold(700)
        await camera.tap(cell(words.run), 3_800)
        // The film stops at its last frame, so it has to end while the flame is tall.
        await rollToTallFlame(stage, camera)
      })
    },
  },
}
