/** A group to run, and the speech and notifications of its timer. */
import type { Page } from '@playwright/test'
import { formatDateId } from '#/domain/dates'
import { RoutineTime } from '#/domain/enums'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import { openDatabase, storeDocuments } from '#cloud/local/database'
import { liveThrough } from '#cloud/local/lives'
import { inventProfile } from '#cloud/local/lives/profile'
import type { Installation } from '#cloud/local/serve-app'
import type { Phone } from './helpers'

const time = [RoutineTime.Morning]

/** Signs in at eight. The group holds the first five routines, with five minutes for each. */
export async function giveMorning(
  phone: Phone,
  installation: Installation,
  email = `${crypto.randomUUID()}@example.com`,
): Promise<void> {
  await phone.setClock(`${formatDateId(new Date())}T08:00+09:00`)
  const userUid = await phone.signIn(email)
  const database = openDatabase(installation)
  const life = liveThrough({
    profile: inventProfile(userUid),
    days: 2,
    diligence: 1,
    doneToday: 0,
    group: { icon: '🌅', title: 'Good morning', occasion: 'After getting up', members: 5 },
    routines: [
      { icon: '💧', title: '💧 Water', time },
      { icon: '🧘', title: 'Stretch', time },
      { icon: '⚖️', title: 'Weight', time, variant: RoutineVariant.Weight },
      { icon: '🙂', title: 'Mood', time, variant: RoutineVariant.Emotion },
      { icon: '🚿', title: 'Shower', time },
      { icon: '📚', title: 'Read', time },
      { icon: '🏃', title: 'Run', time, timesAWeek: 3 },
    ],
  })
  await storeDocuments(database, life)
  await database.terminate()
}

interface Signals {
  spoken: string[]
  shown: string[]
}

declare global {
  var signals: Signals
}

/** Call this before the app is opened. */
export async function listenToSignals(page: Page): Promise<() => Promise<Signals>> {
  await page.addInitScript(() => {
    globalThis.signals = { spoken: [], shown: [] }
    speechSynthesis.speak = ({ text }) => void signals.spoken.push(text)
    function Shown(title: string, { body }: NotificationOptions) {
      const text = `${title} ${body}`
      signals.shown.push(text)
      return { close: () => (signals.shown = signals.shown.filter(other => other !== text)) }
    }
    Object.assign(globalThis, { Notification: Object.assign(Shown, { permission: 'granted' }) })
  })
  return () => page.evaluate(() => signals)
}

export const setInFront = (page: Page, isInFront: boolean): Promise<void> =>
  page.evaluate(
    value => {
      Object.defineProperty(document, 'visibilityState', { value, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
    },
    isInFront ? 'visible' : 'hidden',
  )
