import { StyleSheet, View } from 'react-native'
import { translate } from '#/localization/translation'
import { goBack, navigationRef, tabRoutes } from '#/services/navigation'
import type { RouteName } from '#/services/routes'
import { OutlineButton } from '#/ui/buttons'
import { gray20, gray80, white } from '#/ui/colors'
import { PelkoDefaultIcon } from '#/ui/icons'
import { useSpokenName } from '#/ui/spoken-names'
import { Headline3, Headline5 } from '#/ui/typography'

/** Stands in for a screen that is still to come. */
export function PlainPage({ route }: { route: RouteName }) {
  const back = useSpokenName('back')
  const hasWayBack = !tabRoutes.includes(route) && navigationRef.canGoBack()
  return (
    <View style={styles.page}>
      <PelkoDefaultIcon width={80} height={80} />
      <Headline3 role="heading" textAlign="center" color={gray80}>
        {translate(route)}
      </Headline3>
      {hasWayBack && (
        <OutlineButton borderColor={gray20} padding="10px 24px" onPress={goBack}>
          <Headline5 color={gray80}>{back}</Headline5>
        </OutlineButton>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 20,
    padding: 32,
    backgroundColor: white,
  },
})
