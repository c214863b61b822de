import { useEffect } from 'react'
import { BackHandler, Platform } from 'react-native'

/**
 * Hears the phone's back button while the caller is shown. A true answer consumes the press; the
 * newest subscriber is asked first.
 */
export function useAndroidBackButtonHandler(handler: () => boolean | null | undefined): void {
  useEffect(() => {
    if (Platform.OS !== 'android') return
    const subscription = BackHandler.addEventListener('hardwareBackPress', handler)
    return () => subscription.remove()
  }, [handler])
}
