import { useEffect } from 'react'
import { BackHandler, Platform } from 'react-native'

/**
 * Handles Android's back button while the caller is mounted. Returning true consumes the press. The
 * newest handler runs first.
 */
export function useAndroidBackButtonHandler(handler: () => boolean | null | undefined): void {
  useEffect(() => {
    if (Platform.OS !== 'android') return
    const subscription = BackHandler.addEventListener('hardwareBackPress', handler)
    return () => subscription.remove()
  }, [handler])
}
