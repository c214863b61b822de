/*
 * Shows the logo during preparation and launch, with a bar below it while a code update downloads.
 */
import { useAtomValue } from 'jotai'
import { Image, StyleSheet, View } from 'react-native'
import { resourceRef } from '#/assets/resources'
import { isLightTheme, white } from '#/ui/colors'
import { ProgressBar } from '#/ui/layout'
import { codePushDownloadProgressAtom } from './use-code-push'

/**
 * The bar takes whole steps, so the fraction is scaled and rounded: 0.42 becomes step 21 of 50. At
 * −1 there is no bar, but its container keeps its height, so the logo does not move.
 */
const STEPS = 50

export function SplashScreen() {
  const progress = useAtomValue(codePushDownloadProgressAtom)
  const { logoIcon, logoDarkIcon } = resourceRef.current
  return (
    <View style={styles.page}>
      <Image
        source={isLightTheme ? logoIcon : logoDarkIcon}
        style={{ width: isLightTheme ? 170 : 180, height: 70 }}
        alt="Dayvantor"
      />
      <View style={styles.progress}>
        {progress >= 0 && (
          <ProgressBar totalStep={STEPS} nowStep={Math.round(progress * STEPS)} barHeight={8} />
        )}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingTop: 45,
    paddingHorizontal: 40,
    backgroundColor: white,
  },
  progress: { width: '100%', height: 10, marginTop: 35 },
})
