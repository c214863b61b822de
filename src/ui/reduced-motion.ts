import { atom, getDefaultStore, useSetAtom } from 'jotai'
import { useEffect } from 'react'
import { AccessibilityInfo } from 'react-native'

/** Whether the system is set to reduce motion. */
export const reduceMotionEnabledAtom = atom(false)

export const isMotionReduced = (): boolean => getDefaultStore().get(reduceMotionEnabledAtom)

/** For the root. Keeps the atom up to date. */
export function useAccessibilityInfo(): void {
  const setReduceMotionEnabled = useSetAtom(reduceMotionEnabledAtom)
  useEffect(() => {
    AccessibilityInfo.isReduceMotionEnabled().then(setReduceMotionEnabled, () => {})
    const subscription = AccessibilityInfo.addEventListener(
      'reduceMotionChanged',
      setReduceMotionEnabled,
    )
    return () => subscription.remove()
  }, [setReduceMotionEnabled])
}
