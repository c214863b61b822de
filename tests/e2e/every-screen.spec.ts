/** Each route of the app's own table opens without an error, for screen readers and keyboards too. */
import type { Page } from '@playwright/test'
import { screens } from '#/app/screens'
import { RoutineTime } from '#/domain/enums'
import type { OrganizeItemInfo } from '#/domain/home-table/organize-item'
import { DayOfTheWeek } from '#/domain/language'
import { SignInProvider } from '#/domain/people/sign-in'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import {
  CounselOnboardingOngoingRoutine,
  type demandingRoutes,
  GreenLightStreakEnterRoute,
  ManageGoalEnterRoute,
  PeerCurationListVariant,
  type RouteParamList,
  RoutineFormMode,
  RoutineGroupFormMode,
  RoutineGroupHabitFormMode,
  TodoFormMode,
} from '#/services/route-params'
import { RouteName } from '#/services/routes'
import { giveMorning } from './group-steps'
import { expect, test } from './helpers'
import { findScreenFaults, listenToErrors } from './screen-faults'
import { findNavigator, openLivedInHome, openRouteWith } from './steps'

test.describe.configure({ timeout: 180_000 })
test.use({ actionTimeout: 15_000 })

/** The buttons and tabs that lead to the routes whose parameters only the app can make. */
const byPresses = {
  [RouteName.Home]: [],
  [RouteName.Statistics]: ['Statistics'],
  [RouteName.RecommendRoutines]: ['Discover'],
  [RouteName.PeerCuration]: ['Social'],
  [RouteName.Profile]: ['MY'],
  [RouteName.RecommendRoutineInfo]: ['Discover', 'Life', /A routine with my pet/],
  [RouteName.ConditionCheck]: ['Home', 'Mood'],
  [RouteName.RoutineStatistics]: ['Home', 'Weight, menu', 'Monthly Stats'],
  [RouteName.RoutineGroupRunner]: ['Home', 'Good morning, 0/5'],
}

type Params = { [Name in RouteName]?: RouteParamList[Name] }

const signedOut = {
  [RouteName.Intro]: undefined,
  [RouteName.IntroSignIn]: undefined,
  [RouteName.SignIn]: undefined,
  [RouteName.SignInWithEmail]: undefined,
  [RouteName.FindPassword]: undefined,
  [RouteName.SignUp]: undefined,
  [RouteName.SignUpAddingInfo]: {
    uid: 'newcomer',
    email: 'mia@example.com',
    nickname: 'Mia',
    provider: SignInProvider.kakao,
  },
  [RouteName.MinorUserCertification]: undefined,
} satisfies Params

const TODAY = new Date('2026-11-12T00:00+09:00')

type Demanding = Exclude<
  keyof typeof demandingRoutes,
  keyof typeof byPresses | keyof typeof signedOut
>

function inventParams(userUid: string): Params & Record<Demanding, object> {
  const tracker = { title: 'Read', icon: '📚', category: [], time: [RoutineTime.Day] }
  const goal = {
    id: 'goal',
    userUid,
    title: 'A marathon',
    routines: [],
    startDate: TODAY,
    finishDate: TODAY,
    createdAt: TODAY,
    updatedAt: TODAY,
    completedAt: null,
    isSelected: false,
  }
  return {
    [RouteName.RoutineForm]: { routedRoutineFormMode: RoutineFormMode.Create },
    [RouteName.TodoForm]: { todoFormMode: TodoFormMode.Create },
    [RouteName.AlarmSetting]: { isSoundAlarm: false } as RouteParamList[RouteName.AlarmSetting],
    [RouteName.OrganizeItem]: { userUid },
    [RouteName.Retrospect]: { nickname: 'Mia' },
    [RouteName.FromCellGreenLightStreak]: { from: GreenLightStreakEnterRoute.cell },
    [RouteName.HomeBadgeGreenLightStreak]: { from: GreenLightStreakEnterRoute.badge },
    [RouteName.ChangeRoutineRecurrence]: {
      weekStartsOn: DayOfTheWeek.Monday,
      routineVariant: RoutineVariant.Basic,
      selectedDate: TODAY,
    },
    [RouteName.PeerCurationList]: { title: 'Popular', variant: PeerCurationListVariant.Followers },
    [RouteName.ConditionCheckPreView]: tracker,
    [RouteName.BookTrackPreview]: tracker,
    [RouteName.TimeStampTrackPreview]: tracker,
    [RouteName.VocaTrackPreview]: tracker,
    [RouteName.PeerHomeScreen]: { userUid },
    [RouteName.PeerRetrospectScreen]: { selectedDate: TODAY, startDate: TODAY, finishDate: TODAY },
    [RouteName.ManageGoal]: { from: ManageGoalEnterRoute.home },
    [RouteName.EditGoal]: { goal },
    [RouteName.GetRoutineForGoal]: { goal, nullFinishDateGoalRoutinesInfo: [] },
    [RouteName.GoalRoutineForm]: { goal },
    [RouteName.CounselOnboardingCustom]: { theme: 'morning' },
    [RouteName.CounselOnboardingAppealPoint]: { questionId: 9 },
    [RouteName.CounselOnboardingOngoingRoutine]: {
      questionId: 3,
      option: CounselOnboardingOngoingRoutine.Morning,
      selectedOngoingRoutineListParams: [],
    },
    [RouteName.RoutineGroupForm]: { mode: RoutineGroupFormMode.Create },
    [RouteName.AddNewRoutineBottomModal]: {
      mode: RoutineGroupHabitFormMode.Create,
      isTimerEnabled: true,
    },
    [RouteName.SelectRoutineInfoScreen]: {
      itemInfos: [{ id: 'run', title: 'Run' } as OrganizeItemInfo],
    },
    [RouteName.DailyRetrospectList]: { label: '루틴회고', title: 'Looking back' },
  }
}

/** `Main` is only the frame of the tabs. */
const otherRoutes = (Object.keys(screens) as RouteName[]).filter(
  name => !(name in byPresses || name in signedOut || name === RouteName.Main),
)

const nameInCode = (route: string) =>
  Object.entries(RouteName).find(([, name]) => name === route)![0]

/** Until the route's script and data have come, and it reads the same twice. */
async function waitForScreen(page: Page, route: string): Promise<void> {
  const navigator = await findNavigator(page)
  await expect.poll(() => navigator.evaluate(found => found.getCurrentRoute()?.name)).toBe(route)
  let before: number | undefined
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
  // A first visit's hint hides the screen below it.
  const hint = page.getByRole('dialog').last()
  if (await hint.isVisible()) {
    await page.keyboard.press('Escape')
    faults.push(...(await findScreenFaults(page)))
  }
  expect.soft([...new Set(faults), ...errors.splice(0)], nameInCode(route)).toEqual([])
}

test('the screens before signing in', async ({ phone }) => {
  const { page } = phone
  const errors = listenToErrors(page)
  await phone.open()
  await expect(page.getByRole('button', { name: 'Next' })).toBeVisible()
  for (const [route, params] of Object.entries(signedOut)) {
    await openRouteWith(page, route, params)
    await examine(page, route, errors)
  }
})

test('the tabs, and the screens of a routine or group', async ({ phone, installation }) => {
  const { page } = phone
  const errors = listenToErrors(page)
  await giveMorning(phone, installation)
  await phone.open()
  await expect(page.getByText('Stretch')).toBeVisible({ timeout: 30_000 })
  for (const [route, presses] of Object.entries<(string | RegExp)[]>(byPresses)) {
    await openRouteWith(page, RouteName.Main)
    for (const name of presses) {
      const named = { name, exact: true }
      await page.getByRole('button', named).or(page.getByRole('tab', named)).last().click()
    }
    await examine(page, route, errors)
  }
})

const SHARES = 3
for (let share = 0; share < SHARES; share++)
  test(`all other screens, ${share + 1} of ${SHARES}`, async ({ phone }) => {
    const { page } = phone
    const errors = listenToErrors(page)
    await phone.setClock('2026-11-12T10:00+09:00')
    const params = inventParams((await openLivedInHome(phone)).userUid)
    for (const route of otherRoutes.filter((_, index) => index % SHARES === share)) {
      await openRouteWith(page, route, params[route])
      await examine(page, route, errors)
    }
  })
