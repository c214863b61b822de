/** Opens every route of the app and checks it for errors and accessibility. */
import type { Page } from '@playwright/test'
import { screens } from '#/app/screens'
import { RouteName } from '#/services/routes'
import { inventParams, type MadeByTheApp, signedOutRoutes } from '../samples'
import { giveMorning } from './group-steps'
import { expect, test } from './helpers'
import { findScreenFaults, listenToErrors } from './screen-faults'
import { findApp, openLivedInHome, openRouteWith } from './steps'

// One test walks through many routes, each with its own waiting, so the whole test gets three
// minutes.
test.describe.configure({ timeout: 180_000 })
test.use({ actionTimeout: 15_000 })

type Name = string | RegExp

/** The buttons and tabs that lead to routes whose parameters only the app can create. */
const byPresses: Record<MadeByTheApp, Name[]> & { [Route in RouteName]?: Name[] } = {
  [RouteName.Home]: [],
  [RouteName.Statistics]: ['Statistics'],
  [RouteName.RecommendRoutines]: ['Discover'],
  [RouteName.PeerCuration]: ['Social'],
  [RouteName.Profile]: ['MY'],
  [RouteName.RecommendRoutineInfo]: ['Discover', 'Life', /A routine with my pet/],
  [RouteName.ConditionCheck]: ['Home', '🙂 Mood'],
  [RouteName.RoutineStatistics]: ['Home', '⚖️ Weight, menu', 'Monthly Stats'],
  [RouteName.RoutineGroupRunner]: ['Home', 'Good morning, 0/5'],
}

const TODAY = new Date('2026-11-12T00:00+09:00')

/**
 * Derived from the app's own list of screens, so a newly added route is examined without a change
 * here, unless it is reached by presses or belongs to the signed-out ones.
 */
const otherRoutes = (Object.keys(screens) as RouteName[]).filter(
  name => !(name in byPresses || signedOutRoutes.includes(name)),
)

/**
 * Finds the key in `RouteName` for a route's value, to name the route in a failure. The value has
 * to exist there.
 */
const nameInCode = (route: string) =>
  Object.entries(RouteName).find(([, name]) => name === route)![0]

/** Waits until the route's script and data have loaded and the screen no longer changes. */
async function waitForScreen(page: Page, route: string): Promise<void> {
  const app = await findApp(page)
  // Asks the app's navigator rather than the address, and gives undefined while there is no
  // current route.
  const readRoute = () => app.evaluate(({ navigator }) => navigator.getCurrentRoute()?.name)
  await expect.poll(readRoute).toBe(route)
  let before: number | undefined
  // Settled means the same number of elements as 400 ms earlier and nothing visibly busy. The
  // first call cannot pass, because there is no earlier count yet.
  const hasSettled = async () => {
    const count = await page.locator('#root *').count()
    const isSame = count === before
    before = count
    return isSame && !(await page.locator('[aria-busy="true"]:visible').count())
  }
  await expect.poll(hasSettled, { intervals: [400] }).toBe(true)
}

async function examine(page: Page, route: string, errors: string[]): Promise<void> {
  await waitForScreen(page, route)
  const faults = await findScreenFaults(page)
  // On a first visit, a hint covers the screen.
  const hint = page.getByRole('dialog').last()
  // `isVisible` answers at once without waiting, so the screen has to be settled by now. Both the
  // hint and the screen beneath it are searched.
  if (await hint.isVisible()) {
    await page.keyboard.press('Escape')
    faults.push(...(await findScreenFaults(page)))
  }
  // A soft expectation records the failure and lets the other routes be examined. The set drops
  // faults found both with and without the hint. `splice` empties the very array that the listener
  // fills, so that an error is reported for one route only.
  expect.soft([...new Set(faults), ...errors.splice(0)], nameInCode(route)).toEqual([])
}

test('the screens before signing in have no faults', async ({ phone }) => {
  const { page } = phone
  const errors = listenToErrors(page)
  await phone.open()
  await expect(page.getByRole('button', { name: 'Next' })).toBeVisible()
  const params = inventParams('newcomer', TODAY)
  for (const route of signedOutRoutes) {
    await openRouteWith(page, route, params[route])
    await examine(page, route, errors)
  }
})

test('the tabs and the screens of a routine or group have no faults', async ({
  phone,
  installation,
}) => {
  const { page } = phone
  const errors = listenToErrors(page)
  // The group has to exist before the app opens, because the presses for the runner start from its
  // button on Home.
  await giveMorning(phone, installation)
  await phone.open()
  await expect(page.getByText('🧘 Stretch')).toBeVisible({ timeout: 30_000 })
  for (const [route, presses] of Object.entries(byPresses)) {
    // Returns to the main screen each time, so that a list of presses does not depend on where the
    // previous one ended.
    await openRouteWith(page, RouteName.Main)
    for (const name of presses) {
      const named = { name, exact: true }
      // A name may belong to a button or a tab, so both are searched. `exact` applies to strings
      // and is ignored for regular expressions.
      await page.getByRole('button', named).or(page.getByRole('tab', named)).last().click()
    }
    await examine(page, route, errors)
  }
})

/** Functions cannot be passed to the page. */
const withoutFunctions = (params: object = {}) =>
  Object.fromEntries(Object.entries(params).filter(([, value]) => typeof value !== 'function'))

/**
 * Divides the routes over several tests, each with its own time limit. With 3 shares, indexes 0,
 * 3, 6 and so on go to the first, and 1, 4, 7 to the second.
 */
const SHARES = 3
for (let share = 0; share < SHARES; share++)
  test(`all other screens have no faults, ${share + 1} of ${SHARES}`, async ({ phone }) => {
    const { page } = phone
    const errors = listenToErrors(page)
    // The clock is set to the same day as `TODAY`, from which the parameters are made.
    await phone.setClock('2026-11-12T10:00+09:00')
    const params = inventParams((await openLivedInHome(phone)).userUid, TODAY)
    for (const route of otherRoutes.filter((_, index) => index % SHARES === share)) {
      await openRouteWith(page, route, withoutFunctions(params[route]))
      await examine(page, route, errors)
    }
  })
