/** Navigation steps that several scenes share. */
import type { Locator } from '@playwright/test'
import type { Camera } from '../camera'
import type { Stage } from '../stage'

/**
 * The usual window. Scenes that need another width or height spread it or give their own.
 */
export const tall = { width: 360, height: 760 }

/**
 * Waits for an image named after the water habit, so it works just with lives that contain this
 * habit, such as everyDay and those built on it.
 */
export async function openStatistics({ page, t, tab, words }: Stage): Promise<void> {
  await tab(t('ROOT_NAVIGATION_ACHIEVEMENTS_TAB_LABEL')).click()
  await page.getByRole('img', { name: words.water }).first().waitFor()
}

/**
 * Resolves after the choice in the menu, not when the month is visible. Callers wait for something
 * on that page before they measure or film.
 */
export const openMonth = ({ choose, t }: Stage, title: string): Promise<void> =>
  choose(title, t('ROUTINE_ROW_POP_OVER_MONTHLY_STATISTICS_LABEL'))

/**
 * Returns the button of the occasion once it is visible, which also tells that the form is open.
 * Callers that need no more than the form can ignore it.
 */
export async function openForm({ page, choose, t }: Stage, title: string): Promise<Locator> {
  await choose(title, t('BOTTOM_SHEET_MODAL_WITH_SELECTOR_BOTTOM_SHEET_ITEM_PARAGRAPH_1'))
  const occasion = page.getByRole('button', {
    name: t('STRINGS_STRINGS_ROUTINE_FORM_LABEL_OCCASION'),
  })
  await occasion.waitFor()
  return occasion
}

/**
 * Has to start on Home, where the add button is. The first text box is taken as the field for the
 * name and returned, so that a caller can type into it.
 */
export async function openGroupForm({ page, t, button }: Stage): Promise<Locator> {
  await button(t('HOME_ACTION_BUTTON_TOOLTIP_LABEL')).click()
  await page
    .getByRole('menuitem', { name: t('HOME_ACTION_BUTTON_ROUTINE_GROUP_ITEM_BUTTON_LABEL') })
    .click()
  const name = page.getByRole('textbox').first()
  await name.waitFor()
  return name
}

/** Goes from the group's form to the habits that can be added. */
export async function openHabitChoice({ page, t, button }: Stage): Promise<void> {
  // The button has one label in an empty form and another once habits were added. Accepting either
  // lets a scene call this again for each further habit.
  const first = button(t('ROUTINE_GROUP_FORM_SCREEN_ROUTINE_HABIT_ADD_CONTENT_LABEL'))
  await first.or(button(t('ROUTINE_GROUP_FORM_SCREEN_ROUTINE_HABIT_KEEP_ADD_HABIT_LABEL'))).click()
  await button(t('ROUTINE_GROUP_FORM_ADD_ROUTINE_MODAL_GET_ROUTINE_BUTTON')).click()
  await page.getByRole('checkbox').first().waitFor()
}

/**
 * Needs a life whose group is titled with words.morning, as in withGroup; with another life the
 * click waits until it times out.
 */
export async function startTimer({ page, cell, words }: Stage): Promise<void> {
  await cell(words.morning).click()
  await page.getByRole('timer').waitFor()
}

/** Opens yesterday's diary, because today's is empty. */
export async function openDiary({ page, t, tab, button, words }: Stage): Promise<void> {
  // The sample data ends on the 29th, so the tab with 28 is yesterday. This number has to change
  // along with NOW.
  await tab(/28/).click()
  await button(t('일기')).click()
  // Waits for the first answer of the sample diary, so that filming does not begin with empty
  // fields.
  await page.getByRole('textbox').filter({ hasText: words.diary[0] }).waitFor()
}

export async function openDiscover({ page, t, tab }: Stage): Promise<void> {
  await tab(t('ROOT_NAVIGATION_ROUTINE_RECOMMEND_TAB_LABEL')).click()
  await page.locator('img[src*=recommend]').first().waitFor()
}

/**
 * The badges are a tab within the profile, so the second tab exists only after the first click.
 * The badge's image shows that the content has loaded.
 */
export async function openBadges({ page, t, tab }: Stage): Promise<void> {
  await tab(t('ROOT_NAVIGATION_MY_PROFILE_TAB_LABEL')).click()
  await tab(t('STATISTICS_SCREEN_TABS_BADGE_AND_STAMPS')).click()
  await page.locator('img[src*=routine-10-complete-icon]').first().waitFor()
}

/** Films until the streak's flame, which keeps growing and shrinking, is tall. */
export async function rollToTallFlame({ page }: Stage, camera: Camera): Promise<void> {
  // Runs inside the page and therefore cannot use variables from this module.
  const isTall = () =>
    document.getAnimations().some(({ effect }) => {
      // An animation that repeats forever is taken for the flame, and it counts as tall around 30%
      // of its cycle: a progress of 0.28 fits, 0.35 does not. A missing progress counts as 0 and
      // does not fit.
      const { iterations, progress } = effect!.getComputedTiming()
      return iterations === Infinity && Math.abs(progress! - 0.3) < 0.03
    })
  // Checks after each smallest step, because the tall phase is just about 6% of a cycle and larger
  // steps could jump over it. The frame filmed last is then the one that passed the check.
  for (let frame = 0; frame < 100; frame++) {
    await camera.roll(1)
    if (await page.evaluate(isTall)) return
  }
  // Ends the scene with an error after 100 steps, instead of filming on without end when no such
  // animation runs.
  throw new Error('The flame does not show.')
}
