import type { ReactNode } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { t } from '#/localization/translation'
import { FixedButton } from '#/ui/buttons'
import { LIGHT_COLORS, routineGreen50, white } from '#/ui/colors'
import { Title16Bold } from '#/ui/text-presets'

export const PreviewPage = ({ children, onAdd }: { children: ReactNode; onAdd(): void }) => (
  <View style={styles.page}>
    <ScrollView tabIndex={0} contentContainerStyle={styles.contents}>
      {children}
    </ScrollView>
    <FixedButton background={routineGreen50} onPress={onAdd} style={styles.button}>
      <Title16Bold color={LIGHT_COLORS.oliveGreen100}>
        {t('CONDITION_CHECK_PREVIEW_SCREEN_BUTTON_LABEL')}
      </Title16Bold>
    </FixedButton>
  </View>
)

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: white },
  contents: {
    width: '100%',
    maxWidth: 600,
    alignSelf: 'center',
    paddingVertical: 40,
  },
  button: { minHeight: 72 },
})
