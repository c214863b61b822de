/*
 * Offers a returning user three choices under a common headline. Two of them navigate to a screen
 * of their own, while the reset opens a bottom sheet on top of this one. The only state is whether
 * that sheet is open.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Mascot } from '#/features/settings/parts'
import { t } from '#/localization/translation'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { elevation2, gray10, gray70, gray90, white } from '#/ui/colors'
import { Page } from '#/ui/screen/page'
import { Touchable } from '#/ui/touchable'
import { Headline3, Headline4, Paragraph3 } from '#/ui/typography'
import { ResetBottomSheetModal } from './reset-bottom-sheet-modal'

/**
 * The name is put into two translation keys: 'REST' gives the texts that end in REST_LABEL and
 * REST_DESCRIPTION. A further name needs both. Only the framed label reacts to a press, not the
 * description below it.
 */
const Way = ({ name, onPress }: { name: 'REORGANIZATION' | 'REST' | 'RESET'; onPress(): void }) => (
  <View style={styles.way}>
    <Touchable onPress={onPress} style={styles.button}>
      <Headline4 color={gray90} textAlign="center">
        {t(`HOME_ITEM_REGROUP_SELECTOR_SCREEN_${name}_LABEL`)}
      </Headline4>
    </Touchable>
    <Paragraph3 color={gray70} textAlign="center">
      {t(`HOME_ITEM_REGROUP_SELECTOR_SCREEN_${name}_DESCRIPTION`)}
    </Paragraph3>
  </View>
)

/** Three ways to start again after a long absence. */
export default function HomeItemRegroupSelectorScreen() {
  // The sheet stays mounted and follows this flag, so its close request has to set it back to
  // false, or it could not be opened a second time.
  const [isSheetOpen, setIsSheetOpen] = useState(false)
  return (
    <Page style={styles.page}>
      <View style={styles.way}>
        <Mascot picture="pelkoPromiseModalIcon" width={70} height={90} />
        <Headline3 role="heading" textAlign="center">
          {t('HOME_ITEM_REGROUP_SELECTOR_SCREEN_HEADLINE')}
        </Headline3>
      </View>
      <Way name="REORGANIZATION" onPress={() => navigateTo(RouteName.RoutineReorganization)} />
      <Way name="REST" onPress={() => navigateTo(RouteName.Rest)} />
      <Way name="RESET" onPress={() => setIsSheetOpen(true)} />
      <ResetBottomSheetModal isOpen={isSheetOpen} onRequestClose={() => setIsSheetOpen(false)} />
    </Page>
  )
}

/**
 * The headline block and the choices share the "way" style and so have the same width: 280 in a
 * column of 360, but the full 250 in one of 250.
 */
const styles = StyleSheet.create({
  page: { alignItems: 'center', gap: 35 },
  way: { width: '100%', maxWidth: 280, gap: 10 },
  button: {
    padding: 16,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: gray10,
    backgroundColor: white,
    ...elevation2,
  },
})
