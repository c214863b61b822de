import { StyleSheet } from 'react-native'
import { DailyRetrospectField } from '#/features/statistics-diary/diary/daily-retrospect-field'
import { t } from '#/localization/translation'
import type { ScreenProps } from '#/services/navigation'
import type { RouteName } from '#/services/routes'
import { EmoticonBox } from '#/ui/profile'
import { Page } from '#/ui/screen/page'

/** The app's own emoticons are short, but another person can have stored any text instead. */
const LONGEST_FACE = 2

/** Shows one day of another person's diary, from the week that their home has loaded. */
export default function PeerRetrospectScreen({
  route,
}: ScreenProps<RouteName.PeerRetrospectScreen>) {
  const { selectedDate, dailyRetrospects } = route.params
  const diary = dailyRetrospects?.find(({ date }) => date.getTime() === selectedDate.getTime())
  return (
    <Page style={styles.page}>
      {diary && (
        <EmoticonBox
          disabled
          selectedEmoticon={diary.icon.slice(0, LONGEST_FACE)}
          onEmoticonPress={() => {}}
        />
      )}
      {diary?.items
        .filter(({ enabled }) => enabled)
        .map((item, index) => (
          <DailyRetrospectField
            // biome-ignore lint/suspicious/noArrayIndexKey: questions are not unique and never reordered
            key={index}
            retrospectItem={item}
            placeholder={t('RETROSPECT_PANEL_DAILY_PLACEHOLDER1')}
            readOnly
            isOtherPeerRetrospect
          />
        ))}
    </Page>
  )
}

const styles = StyleSheet.create({ page: { gap: 20, paddingBottom: 40 } })
