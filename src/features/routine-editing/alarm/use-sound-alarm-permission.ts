import { useEffect } from 'react'
import { hasSoundAlarms, mayDrawOverApps } from '#/platform/sound-alarm'

/** A sound alarm needs a permission that can be taken back at any time. */
export function useSoundAlarmPermission(
  isSoundAlarm: boolean,
  setAlarm: (changes: { isSoundAlarm: boolean }) => void,
): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: asked when the alarm's kind changes
  useEffect(() => {
    if (!isSoundAlarm || !hasSoundAlarms) return
    mayDrawOverApps().then(isAllowed => {
      if (!isAllowed) setAlarm({ isSoundAlarm: false })
    })
  }, [isSoundAlarm])
}
