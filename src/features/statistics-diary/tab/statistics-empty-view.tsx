/*
 * Shows an icon, a title and a description in place of statistics when a period has none.
 */
import { StyleSheet, View } from 'react-native'
import { t } from '#/localization/translation'
import { gray30, gray70, gray90 } from '#/ui/colors'
import { GraphIcon } from '#/ui/icons'
import { Body16Regular, Title18Bold } from '#/ui/text-presets'

export const StatisticsEmptyView = () => (
  <View style={styles.empty}>
    <GraphIcon width={100} height={100} fillColor={gray30} />
    <Title18Bold color={gray90} textAlign="center">
      {t('STATISTICS_EMPTY_PANEL_VIEW_TITLE')}
    </Title18Bold>
    <Body16Regular color={gray70} textAlign="center">
      {t('STATISTICS_EMPTY_PANEL_DESCRIPTION')}
    </Body16Regular>
  </View>
)

/**
 * Growing only centers the content vertically if the parent has spare height, which the panels
 * provide through their own growing content containers.
 */
const styles = StyleSheet.create({
  empty: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 8, padding: 20 },
})
