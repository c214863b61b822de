import { useEffect } from 'react'
import { BackHandler, Platform } from 'react-native'

/** Runs on Android's back button. True consumes the press. The newest handler runs first. */
export function useAndroidBackButtonHandler(handler: () => boolean | null | undefined): void {
  useEffect(() => {
    if (Platform.OS !== 'android') return
    const subscription = BackHandler.addEventListener('hardwareBackPress', handler)
    return () => subscription.remove()
  }, [handler])
}
