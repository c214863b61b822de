/*
 * Sets up single pictures of the app inside a phone's frame. Each scene brings the app to the
 * wanted state and then calls film, with steps inside it where the last frame depends on movement.
 * Since a picture is the last frame filmed, whatever should be visible must be there when film
 * ends. The scenes share a life, a window and a frame, which are spread first and replaced where a
 * picture needs something else.
 */
import { phone } from '../frames'
import { fewHabits, withDone } from '../lives'
import { pointAt } from '../marks'
import type { Scene, Scenes } from '../scene'
import { openForm, openStatistics, rollToTallFlame, tall } from './ways'

const page = { life: withDone(6), window: tall, frame: phone() }

/**
 * Three of the four habits are done, and the tap is on the fourth. The hand is drawn within the
 * same call of film, after the tap, so that it is on the last frame. The Android picture reuses
 * this scene with another frame.
 */
const singleTap: Scene = {
  ...page,
  life: withDone(3, fewHabits),
  window: { ...tall, width: 390 },
  async play({ cell, words }, camera) {
    await camera.film(async () => {
      await camera.tap(cell(words.read), 280)
      await pointAt(cell(words.read), 52)
    })
  },
}

export const introStills: Scenes = {
  /** Trust the system. */
  introStill1: {
    ...page,
    life: withDone(2, fewHabits),
    window: { width: 390, height: 600 },
    // The streak's screen must have replaced Home before filming starts: first its flame appears,
    // then the habit is hidden. Running the page's clock for six seconds fires the timers due in
    // that time, which brings the opening animations forward without filming them. The last step
    // picks a moment at which the flame is tall.
    async play(stage, camera) {
      const { page, cell, words, allowCelebration } = stage
      await allowCelebration()
      await cell(words.run).click()
      await page.locator('img[src*=streak-fire]').last().waitFor()
      await cell(words.run).waitFor({ state: 'hidden' })
      await page.clock.runFor(6_000)
      await camera.film(() => rollToTallFlame(stage, camera))
    },
  },
  /** Tie a habit to a moment. */
  introStill2: {
    ...page,
    // Waiting until the button is hidden makes sure that the click has taken effect before the
    // picture is taken.
    async play(stage, camera) {
      const occasion = await openForm(stage, stage.words.water)
      await occasion.click()
      await occasion.waitFor({ state: 'hidden' })
      await camera.film()
    },
  },
  /** Strong and weak habits at a glance. */
  introStill3: {
    ...page,
    window: { width: 390, height: 760 },
    async play(stage, camera) {
      await openStatistics(stage)
      await camera.film()
    },
  },
  introStill4Ios: singleTap,
  introStill4Aos: { ...singleTap, frame: phone('android') },
  /** A reminder for each routine. */
  introStill5: {
    ...page,
    window: { ...tall, width: 346 },
    async play(stage, camera) {
      await openForm(stage, stage.words.stretch)
      await camera.film()
    },
  },
}
