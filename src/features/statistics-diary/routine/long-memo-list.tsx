/*
 * Lists a routine's notes as cards with the day beside the text. Only the first few are shown
 * until the person asks for the rest. Routines that track a value also show that value and the
 * emotions above the note. With no records, a single sentence takes the place of the list.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import { isTrackRoutine, type RoutineVariant } from '#/domain/routines/routine-variant'
import { capitalize } from '#/domain/texts'
import { useFormatDate } from '#/features/statistics-diary/controls/use-format-date'
import { formatShortMemo } from '#/localization/numbers'
import { t } from '#/localization/translation'
import { elevation1, gray10, gray60, gray70, gray90, routineGreen100, white } from '#/ui/colors'
import { Touchable } from '#/ui/touchable'
import { Headline2, Headline5, Paragraph2, Paragraph4 } from '#/ui/typography'
import { EmotionChips } from './emotion-chips'
import { getUnit } from './units'

/**
 * With 5 records, 3 cards and the button appear. With 3 or fewer there is no button.
 */
const SHOWN_AT_FIRST = 3

interface LongMemoListProps {
  /**
   * Decides whether value and emotions appear, how the value is formatted and which unit follows
   * it.
   */
  variant: RoutineVariant
  /** Newest first. */
  records: RoutineRecord[]
}

export function LongMemoList({ variant, records }: LongMemoListProps) {
  const format = useFormatDate()
  // Goes from false to true only, so the list stays open until the component unmounts, even if
  // `records` changes. The hooks must stay above the early return, because React needs the same
  // hooks in each render.
  const [isAllMemoShown, setIsAllMemoShown] = useState(false)
  const isTracked = isTrackRoutine(variant)
  if (records.length === 0) {
    // Tracked routines use a different word for the note. It is put in lower case because it is
    // inserted into another text.
    const memo = t(isTracked ? 'LONG_MEMO_LIST_MEMO' : 'LONG_MEMO_LIST_LONG_MEMO').toLowerCase()
    return (
      <Paragraph2 color={gray60} textAlign="center" style={styles.none}>
        {t('LONG_MEMO_LIST_NO_MEMO', { memo })}
      </Paragraph2>
    )
  }

  // Slicing from the front keeps the newest notes, which relies on the caller's order. Once all
  // are shown, both lengths are equal and the button disappears.
  const shown = isAllMemoShown ? records : records.slice(0, SHOWN_AT_FIRST)
  return (
    <View role="list" style={styles.list}>
      {shown.map(({ date, shortMemo, longMemo, emotions }) => (
        <View key={+date} role="listitem" style={styles.card}>
          <View style={styles.day}>
            <Headline2 color={gray90}>{date.getDate()}</Headline2>
            <Paragraph4 color={gray70}>{capitalize(format(date, 'weekday_short'))}</Paragraph4>
          </View>
          <View style={styles.texts}>
            {isTracked && (
              <>
                {!!shortMemo && (
                  <Headline5 color={routineGreen100}>
                    {formatShortMemo(shortMemo, variant) + getUnit(variant)}
                  </Headline5>
                )}
                <EmotionChips emotions={emotions} />
              </>
            )}
            <Paragraph2 selectable color={gray90}>
              {longMemo}
            </Paragraph2>
          </View>
        </View>
      ))}
      {shown.length < records.length && (
        <View role="listitem">
          <Touchable onPress={() => setIsAllMemoShown(true)} style={styles.more}>
            <Headline5 color={gray70}>{t('LONG_MEMO_LIST_MORE')}</Headline5>
          </Touchable>
        </View>
      )}
    </View>
  )
}

/**
 * `minWidth` keeps the texts aligned between one-digit and two-digit days, and `flex: 1` makes
 * long notes wrap within the card.
 */
const styles = StyleSheet.create({
  none: { paddingVertical: 32 },
  list: { gap: 12 },
  card: {
    flexDirection: 'row',
    gap: 16,
    padding: 16,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: gray10,
    backgroundColor: white,
    ...elevation1,
  },
  day: { minWidth: 36, alignItems: 'center' },
  texts: { flex: 1, justifyContent: 'center', gap: 4 },
  more: { alignItems: 'center', padding: 12 },
})
