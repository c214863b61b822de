/** Opens the app in a new browser context, signed in to an account with sample data. */
import type { Browser, BrowserContext, Locator, Page } from '@playwright/test'
import type { Language } from '#/domain/language'
import { loadTranslator, type t } from '#/localization/translation'
import type { Look, PictureLanguage } from '#art/captures'
import { setClock } from '#cloud/local/clock'
import { openDatabase, storeDocuments } from '#cloud/local/database'
import { liveThrough } from '#cloud/local/lives'
import { inventProfile } from '#cloud/local/lives/profile'
import type { Installation } from '#cloud/local/serve-app'
import { Phone } from '../../../tests/e2e/helpers'
import type { Size } from './frames'
import { type Life, NOW } from './lives'
import { type Words, words } from './words'

export interface Stage {
  page: Page
  /** The app's texts, in the language of the picture. */
  t: typeof t
  words: Words
  theme: Look['theme']
  button(name: string | RegExp): Locator
  tab(name: string | RegExp): Locator
  /** The check box of a habit on Home. */
  cell(title: string): Locator
  /** Opens the menu of a habit or a routine on Home, and chooses from it. */
  choose(title: string, choice: string): Promise<void>
  /** Lets the streak's screen open when the day turns green. */
  allowCelebration(): Promise<void>
}

const countries = { ko: 'KR', ja: 'JP', en: 'US', fr: 'FR', id: 'ID' } as const

const CELEBRATED_KEY = 'GREEN_LIGHT_STREAK_PAGE_SHOWN_ISO_DATE'

/** Marks one-time hints and questions as seen. "b" and "s" are the types of the values. */
const seen = {
  IS_ROUTINE_GROUP_RUNNER_TOOTIP_ALREADY_SHOWN: 'btrue',
  ALREADY_SHOWN_ROUTINE_TIMER_ONBOARDING_HOME: 'btrue',
  ALREADY_SHOWN_ROUTINE_TIMER_ONBOARDING_ROUTINE_GROUP_FORM: 'btrue',
  alreadyShownHabitGroupOnboardingModal: 'btrue',
  alreadyShownRoutineGroupOnboardingRedDot: 'btrue',
  TIMER_NEW_LABEL_ALREADY_SHOWN: 'btrue',
  RED_DOT_ALREADY_VISIBLE: 'btrue',
  ROUTINE_INFO_TOOLTIP_MODAL_ALREADY_SHOWN: 'btrue',
  IS_EMOJI_PREFIX_ONBOADING_ALEADY_SEEN: 'btrue',
  JAPAN_USER_APP_REVIEW_ALREADY_SHOWN: 'btrue',
  SHOULD_RENDER_RECOMMEND_TAB_DOT_241024: 'strue',
  ROUTINE_SET_RED_DOT_ALREADY_SHOWN_241024: 'strue',
  IN_APP_REVIEW_AFTER_7_DAYS_HOME_MODAL_KEY: 'strue',
  IN_APP_REVIEW_MODAL_SHOWN_KEY: 'strue',
  YELLOW_RIGHT_IN_APP_REVIEW_MODAL_SHOWN_KEY: 'strue',
  [CELEBRATED_KEY]: `s${NOW.slice(0, 10)}`,
}

/** Hides toasts, and things that only browsers show, such as scroll bars. */
const hidden = `[role=status][aria-live=polite] { display: none !important }
  * { caret-color: transparent !important; outline: none !important; scrollbar-width: none !important }`

/** Sets the clock to the pictures' day, and removes the operators' notices. */
export async function prepareCloud(installation: Installation): Promise<void> {
  await fetch(`http://127.0.0.1:${installation.localCloud.services}/clock`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ time: NOW }),
  })
  const database = openDatabase(installation)
  await database.recursiveDelete(database.collection('notices'))
  await database.terminate()
}

function liveUntilNow(sketch: ReturnType<Life>, userUid: string, language: PictureLanguage) {
  // Reset below, because the browser's clock is set relative to this process's clock.
  setClock(NOW)
  const profile = inventProfile(userUid, {
    nickname: words[language].name,
    searchname: 'robin',
    language: language as Language,
    country: countries[language],
  })
  const documents = liveThrough({ ...sketch, profile })
  setClock(null)
  return documents
}

export const openPhone = (browser: Browser, window: Size, { language, theme }: Look) =>
  browser.newContext({
    viewport: window,
    hasTouch: true,
    colorScheme: theme,
    locale: `${language}-${countries[language]}`,
    timezoneId: process.env.TZ,
    permissions: ['notifications'],
  })

export async function openStage(
  installation: Installation,
  context: BrowserContext,
  life: Life,
  { language, theme }: Look,
): Promise<Stage> {
  context.setDefaultTimeout(90_000)
  await context.clock.install({ time: new Date(NOW) })
  const page = await context.newPage()
  const phone = new Phone(installation, context, page)
  const userUid = await phone.signIn(`${crypto.randomUUID()}@example.com`)

  const sketch = life(words[language])
  const database = openDatabase(installation)
  await storeDocuments(database, liveUntilNow(sketch, userUid, language))
  await database.terminate()

  await context.addInitScript(
    ({ flags, styles }) => {
      for (const [key, value] of flags) localStorage.setItem(`dayvantor.${key}`, value)
      const sheet = new CSSStyleSheet()
      sheet.replaceSync(styles)
      document.adoptedStyleSheets = [sheet]
    },
    { flags: Object.entries(seen), styles: hidden },
  )
  await phone.open()

  const t = await loadTranslator(language as Language)
  const byRole = (role: 'button' | 'tab') => (name: string | RegExp) =>
    page.getByRole(role, { name, exact: true }).last()
  const button = byRole('button')
  const title = (text: string) => page.getByRole('button').getByText(text, { exact: true }).first()
  await title(sketch.routines[0]!.title).waitFor()
  return {
    page,
    t,
    words: words[language],
    theme,
    button,
    tab: byRole('tab'),
    cell: text => button(new RegExp(`^${text}`)),
    allowCelebration: () =>
      page.evaluate(key => localStorage.removeItem(`dayvantor.${key}`), CELEBRATED_KEY),
    async choose(text, choice) {
      await title(text).click()
      await page.getByRole('dialog').getByRole('button', { name: choice, exact: true }).click()
    },
  }
}
