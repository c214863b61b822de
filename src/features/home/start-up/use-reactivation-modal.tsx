import { useIsFocused } from '@react-navigation/native'
import { useEffect, useEffectEvent, useRef } from 'react'
import { core } from '#/data/core'
import { formatDateId, startOfDay } from '#/domain/dates'
import type { UserProfile } from '#/domain/people/user-profile'
import { inBackground } from '#/platform/background'
import { kvStorage } from '#/platform/storage'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { RouteName } from '#/services/routes'
import { useAppSelector, useAppStore } from '#/store/hooks'
import { countIdleDays, findReactivation, getIdleWindow, mayHaveLeft } from './reactivation'
import { ReactivationModal } from './reactivation-modals'
import { closeStartUpModal, openStartUpModal } from './start-up-modal'

const ENTRY_KEY = 'ReactivationModal'
const CLOSE_REACTIVATION_MODAL_KEY = 'closeReactivationModal'
/** The day on which the person last answered the offer to turn missed days into rest days. */
const REST_ANSWERED_KEY = 'restOfferAnsweredOn'
const DELAY = 5_000

async function greetReturningPerson(profile: UserProfile): Promise<void> {
  const today = startOfDay(new Date())
  const dayId = formatDateId(today)
  const isClosedToday = () => kvStorage.getString(CLOSE_REACTIVATION_MODAL_KEY) === dayId
  if (!mayHaveLeft(profile, today) || isClosedToday()) return

  const { userUid, nickname } = profile
  const latest = await core.routineRecord.listByUserId({
    userUid,
    ...getIdleWindow(today),
    limit: 1,
  })
  // Without the cloud's answer, records from another device may be missing.
  if (!latest.isConfirmed) return
  const inactivePeriod = countIdleDays(today, latest[0]?.date)
  const reactivation = findReactivation(inactivePeriod)
  if (!reactivation || isClosedToday()) return

  const { variant, type } = reactivation
  const answeredOn = kvStorage.getString(REST_ANSWERED_KEY)
  // Offers rest days only once per absence.
  if (variant === 'rest' && answeredOn && latest[0] && answeredOn > formatDateId(latest[0].date))
    return

  const close = (CTA: string) => {
    kvStorage.set(CLOSE_REACTIVATION_MODAL_KEY, dayId)
    if (variant === 'rest') kvStorage.set(REST_ANSWERED_KEY, dayId)
    closeStartUpModal(ENTRY_KEY)
    trackEvent({
      eventName: EventNames.press_reactivation_modal,
      data: { type, CTA, inactivePeriod },
    })
  }
  openStartUpModal(
    ENTRY_KEY,
    <ReactivationModal variant={variant} nickname={nickname} onClose={close} />,
    RouteName.Home,
  )
}

/** Greets people who have recorded nothing for some days, at most once a day. */
export function useReactivationModal(): void {
  const isFocused = useIsFocused()
  const store = useAppStore()
  const userUid = useAppSelector(({ user }) => user.profile?.userUid)
  // The app can stay in memory for days and return to Home without a restart.
  const today = useAppSelector(({ home }) => formatDateId(home.currentDate))
  const checked = useRef('')

  const check = useEffectEvent((visit: string) => {
    const { profile } = store.getState().user
    if (!profile || checked.current === visit) return
    checked.current = visit
    inBackground(greetReturningPerson(profile), 'greetReturningPerson')
  })
  useEffect(() => {
    if (!isFocused || !userUid) return
    const timer = setTimeout(() => check(`${userUid} ${today}`), DELAY)
    return () => clearTimeout(timer)
  }, [isFocused, userUid, today])
}
