import { t, translate } from '#/localization/translation'
import { goBack, navigationRef, tabRoutes } from '#/services/navigation'
import type { RouteName } from '#/services/routes'
import { gray80 } from '#/ui/colors'
import { PelkoDefaultIcon } from '#/ui/icons'
import { MascotPage } from '#/ui/screen/mascot-page'
import { Headline3 } from '#/ui/typography'

/** Stands in for a screen that is still to come. */
export function PlainPage({ route }: { route: RouteName }) {
  const back = t('COMMON_BACK')
  const hasWayBack = !tabRoutes.includes(route) && navigationRef.canGoBack()
  return (
    <MascotPage
      mascot={<PelkoDefaultIcon width={80} height={80} />}
      button={hasWayBack ? { label: back, onPress: goBack } : undefined}
    >
      <Headline3 role="heading" textAlign="center" color={gray80}>
        {translate(route)}
      </Headline3>
    </MascotPage>
  )
}
