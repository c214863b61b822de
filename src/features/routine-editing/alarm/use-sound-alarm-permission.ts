import { useEffect } from 'react'
import { hasSoundAlarms, mayDrawOverApps } from '#/platform/sound-alarm'

/** Turns the sound alarm off if its permission has been revoked. */
export function useSoundAlarmPermission(
  isSoundAlarm: boolean,
  setAlarm: (changes: { isSoundAlarm: boolean }) => void,
): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: only runs when the alarm's kind changes
  useEffect(() => {
    if (!isSoundAlarm || !hasSoundAlarms) return
    mayDrawOverApps().then(isAllowed => {
      if (!isAllowed) setAlarm({ isSoundAlarm: false })
    })
  }, [isSoundAlarm])
}
