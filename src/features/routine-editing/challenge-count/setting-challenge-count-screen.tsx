import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { KeyboardAvoidingView, ScrollView, StyleSheet, View } from 'react-native'
import { t } from '#/localization/translation'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import { goalCountUpdated } from '#/store/slices/routine-form'
import { OutlineButton } from '#/ui/buttons'
import { gray5, gray20, gray50, gray80, gray90, white } from '#/ui/colors'
import { PlainTextInput } from '#/ui/inputs'
import { Headline5, Paragraph1, Paragraph3 } from '#/ui/typography'
import { getRecentCounts, keepRecentCount, readCount } from './recent-counts'

const presets = ['10', '30', '50', '100', '200', '365']

interface PillsProps {
  counts: string[]
  onPress(count: string): void
}

const Pills = ({ counts, onPress }: PillsProps) => (
  <View style={styles.pills}>
    {counts.map(count => (
      <OutlineButton
        key={count}
        padding="8px 16px"
        borderColor={gray20}
        onPress={() => onPress(count)}
        style={styles.pill}
      >
        <Paragraph1 color={gray80}>{count}</Paragraph1>
      </OutlineButton>
    ))}
  </View>
)

/** Each choice is the form's at once; there is nothing to save here. */
export default function SettingChallengeCountScreen() {
  const dispatch = useAppDispatch()
  const goalCount = useAppSelector(({ routineForm }) => routineForm.goalCount)
  const [recentCounts] = useState(getRecentCounts)
  const isChanged = useRef(false)

  const change = (text: string) => {
    isChanged.current = true
    dispatch(goalCountUpdated(readCount(text)))
  }
  const keep = useEffectEvent(() => {
    if (isChanged.current && goalCount !== null) keepRecentCount(goalCount)
  })
  useEffect(() => () => keep(), [])

  return (
    <KeyboardAvoidingView behavior="padding" style={styles.page}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.contents}>
        <View style={styles.presets}>
          <Pills counts={presets} onPress={change} />
        </View>
        {recentCounts.length > 0 && (
          <View style={styles.recent}>
            <Headline5 color={gray80}>{t('OCCASION_CHANGE_VIEW_RECENTLY_USED')}</Headline5>
            <Pills counts={recentCounts} onPress={change} />
          </View>
        )}
        <View style={styles.field}>
          <PlainTextInput
            value={goalCount?.toString() ?? ''}
            onChangeText={change}
            keyboardType="number-pad"
            maxLength={3}
            placeholder="ex) 7, 14, 30"
            color={gray90}
            style={styles.input}
          />
          <Paragraph1 color={gray90}>{t('CHALLENGE_COUNT_SUBTITLE')}</Paragraph1>
        </View>
        <Paragraph3 color={gray50} textAlign="right">
          {t('CHALLENGE_LIMIT_DESCRIPTION')}
        </Paragraph3>
      </ScrollView>
    </KeyboardAvoidingView>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: white },
  contents: {
    width: '100%',
    maxWidth: 600,
    alignSelf: 'center',
    gap: 12,
    paddingVertical: 24,
    paddingHorizontal: 20,
  },
  presets: { maxWidth: 220, alignSelf: 'center' },
  pills: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8 },
  pill: { borderRadius: 20 },
  recent: { gap: 12, padding: 16, borderRadius: 8, backgroundColor: gray5 },
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: gray20,
  },
  input: { flex: 1, minWidth: 0, height: 52, outlineStyle: 'solid', outlineWidth: 0 },
})
