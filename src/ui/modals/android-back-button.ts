import { useEffect } from 'react'
import { BackHandler, Platform } from 'react-native'

/** Handles Android's back button. The newest handler runs first, and true consumes the press. */
export function useAndroidBackButtonHandler(handler: () => boolean | null | undefined): void {
  useEffect(() => {
    if (Platform.OS !== 'android') return
    const subscription = BackHandler.addEventListener('hardwareBackPress', handler)
    return () => subscription.remove()
  }, [handler])
}
