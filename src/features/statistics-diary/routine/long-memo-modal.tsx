import { useEffect, useEffectEvent, useRef } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { resourceRef } from '#/assets/resources'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import { useFormatDate } from '#/features/statistics-diary/controls/use-format-date'
import { t } from '#/localization/translation'
import { holdFocus } from '#/platform/dialog-focus'
import { elevation3, gray10, gray90, isLightTheme, white } from '#/ui/colors'
import { Image } from '#/ui/image'
import { DialogCloseButton } from '#/ui/modals'
import { Headline4, Paragraph2 } from '#/ui/typography'
import { EmotionChips } from './emotion-chips'

interface LongMemoModalProps {
  record: RoutineRecord
  onRequestClose(): void
}

/** One day's note at the bottom of the screen, which stays in use above it. */
export function LongMemoModal({ record, onRequestClose }: LongMemoModalProps) {
  const format = useFormatDate()
  const { bottom } = useSafeAreaInsets()
  const { longMemoIcon, longMemoIconDark } = resourceRef.current
  const title = t('LONG_MEMO_MODAL_HEADER_DATE', {
    date: format(record.date, 'dateStyle_long'),
    dayOfWeek: format(record.date, 'weekday_short'),
  })
  const panel = useRef<View>(null)
  const close = useEffectEvent(onRequestClose)
  useEffect(() => holdFocus(panel.current, () => close()), [])

  return (
    <View
      ref={panel}
      tabIndex={-1}
      role="region"
      aria-label={title}
      aria-live="polite"
      style={[styles.panel, { paddingBottom: bottom }]}
    >
      <View style={styles.header}>
        <Image source={isLightTheme ? longMemoIcon : longMemoIconDark} style={styles.icon} />
        <View style={styles.title}>
          <Headline4 color={gray90}>{title}</Headline4>
          <EmotionChips emotions={record.emotions} />
        </View>
        <DialogCloseButton onPress={onRequestClose} />
      </View>
      <ScrollView tabIndex={0} style={styles.memo}>
        <Paragraph2 selectable color={gray90} style={styles.text}>
          {record.longMemo}
        </Paragraph2>
      </ScrollView>
    </View>
  )
}

const styles = StyleSheet.create({
  panel: {
    ...elevation3,
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    backgroundColor: white,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  header: {
    flexDirection: 'row',
    gap: 10,
    paddingVertical: 13,
    paddingLeft: 20,
    paddingRight: 52,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: gray10,
  },
  icon: { width: 36, height: 27 },
  title: { flex: 1, justifyContent: 'center', gap: 6 },
  memo: { maxHeight: 400 },
  text: { padding: 20, paddingBottom: 32 },
})
