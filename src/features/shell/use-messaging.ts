/*
 * Ties push messages to the signed-in profile through separate effects: one registers the device
 * and keeps its token current, one updates topics, and one opens tapped messages. The first two do
 * nothing until a profile exists, and the last waits for Home to be initialized.
 */
import { useEffect } from 'react'
import { core } from '#/data/core'
import { onSessionChanged } from '#/platform/accounts'
import { inBackground } from '#/platform/background'
import { onPushOpened, onPushTokenRefresh } from '#/platform/push'
import { afterInteractions } from '#/platform/schedule'
import { useAppSelector, useAppStore } from '#/store/hooks'
import { openPush } from './open-push'
import { registerForPush, savePushToken, updatePushTopics } from './push-registration'

/** Lets more urgent start-up tasks go first. */
const REGISTRATION_DELAY = 2_000

function useRegistration(): void {
  const { getState } = useAppStore()
  const userUid = useAppSelector(({ user }) => user.profile?.userUid)
  // The profile is read from the store when the effect runs. Only `userUid` restarts the work, so
  // editing other profile fields neither resets the timer nor renews the listeners.
  useEffect(() => {
    const { profile } = getState().user
    if (!userUid || !profile) return
    const timer = setTimeout(
      () => inBackground(registerForPush(profile), 'registerForPush'),
      REGISTRATION_DELAY,
    )
    const stopRefresh = onPushTokenRefresh(token =>
      inBackground(savePushToken(userUid, token), 'savePushToken'),
    )
    const stopSession = onSessionChanged(() => inBackground(core.pushToken.renew(), 'renew'))
    // When the person changes within the two seconds, the pending registration is cancelled.
    // Stopping the listeners keeps a later token from being saved under the previous `userUid`.
    return () => {
      clearTimeout(timer)
      stopRefresh()
      stopSession()
    }
  }, [getState, userUid])
}

function useTopics(): void {
  const profile = useAppSelector(({ user }) => user.profile)
  // Single values serve as dependencies because a new profile object with the same settings should
  // not cause another topic update.
  const userUid = profile?.userUid
  const country = profile?.country
  const language = profile?.language
  const appPushEnabled = profile?.appPushEnabled ?? false
  const retentionAlarmEnabled = profile?.retentionAlarmEnabled ?? false
  useEffect(() => {
    if (!userUid || !country || !language) return
    const settings = { country, language, appPushEnabled, retentionAlarmEnabled }
    afterInteractions(() => inBackground(updatePushTopics(settings), 'updatePushTopics'))
  }, [userUid, country, language, appPushEnabled, retentionAlarmEnabled])
}

/** Registers the device for push messages to the signed-in person, and opens tapped ones. */
export function useMessaging(): void {
  useRegistration()
  useTopics()
  const isHomeInitialized = useAppSelector(({ home }) => home.isHomeInitialized)
  useEffect(() => (isHomeInitialized ? onPushOpened(openPush) : undefined), [isHomeInitialized])
}
