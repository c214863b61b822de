import { useRef } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import type { HomeTableItemInfo } from '#/domain/home-table/home-table-item'
import { useRecordBarFocus } from '#/features/home/table/record-focus'
import { Mascot } from '#/features/settings/parts'
import { t } from '#/localization/translation'
import { gray10, gray60, gray80, isLightTheme, white } from '#/ui/colors'
import { XIcon } from '#/ui/icons'
import { Touchable } from '#/ui/touchable'
import { Headline4, Paragraph2 } from '#/ui/typography'

const LONGEST_MEMO = 500

interface PeerRecordMemoFormProps {
  info: HomeTableItemInfo
  onRequestedClose(): void
}

/** What another person noted on a day, at the bottom of the screen. */
export function PeerRecordMemoForm({ info, onRequestedClose }: PeerRecordMemoFormProps) {
  const { bottom } = useSafeAreaInsets()
  const panel = useRef<View>(null)
  useRecordBarFocus(panel, onRequestedClose)
  return (
    <View
      ref={panel}
      role="dialog"
      aria-label={info.title}
      tabIndex={-1}
      aria-live="polite"
      style={[styles.panel, { paddingBottom: bottom }]}
    >
      <View style={styles.header}>
        <Mascot
          picture={isLightTheme ? 'longMemoIcon' : 'longMemoIconDark'}
          width={36}
          height={27}
        />
        <Headline4 color={gray60} numberOfLines={1} style={styles.title}>
          {info.title}
        </Headline4>
        <Touchable aria-label={t('COMMON_CLOSE')} hitSlop={8} onPress={onRequestedClose}>
          <XIcon width={30} height={30} fillColor={gray60} />
        </Touchable>
      </View>
      <ScrollView tabIndex={0} style={styles.memo}>
        <Paragraph2 color={gray80} style={styles.text}>
          {info.longMemo.slice(0, LONGEST_MEMO)}
        </Paragraph2>
      </ScrollView>
    </View>
  )
}

const line = { borderTopWidth: 1, borderColor: gray10 }

const styles = StyleSheet.create({
  panel: {
    ...line,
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
    alignItems: 'center',
    gap: 10,
    paddingVertical: 6,
    paddingHorizontal: 16,
  },
  title: { flex: 1 },
  memo: { ...line, minHeight: 80, maxHeight: 250 },
  text: { fontSize: 15, paddingVertical: 12, paddingHorizontal: 30 },
})
