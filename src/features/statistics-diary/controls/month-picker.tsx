/*
 * Offers a list of months in a bottom sheet and passes the chosen one to the caller, which owns
 * the selection. The picker itself remembers only whether the sheet is open. Opening it reports
 * the caller's analytics event, and the laid-out list scrolls at once to the selected month.
 */
import { useRef, useState } from 'react'
import { ScrollView, StyleSheet } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { capitalize } from '#/domain/texts'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { BottomSheet } from '#/ui/bottom-sheet'
import { gray80, gray90, gray100 } from '#/ui/colors'
import { ArrowFillIcon } from '#/ui/icons'
import { Title17Bold } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'
import { Paragraph1 } from '#/ui/typography'
import { useFormatDate } from './use-format-date'

/**
 * The row style and the scroll offset share this height. If they differed, the list would open at
 * the wrong month.
 */
const ROW_HEIGHT = 50
const ROWS_ABOVE_SELECTED = 3

interface MonthPickerProps {
  /** The first day of each month, in the order of the list. */
  months: Date[]
  /**
   * Has to equal an entry of the list to the millisecond, or no row is marked as selected.
   */
  selectedMonth: Date
  onChangeSelectedMonth(month: Date): void
  /** The analytics event for opening the list. */
  eventName: string
}

/** A button with the selected month. It opens a sheet in which people pick another. */
export function MonthPicker({
  months,
  selectedMonth,
  onChangeSelectedMonth,
  eventName,
}: MonthPickerProps) {
  const format = useFormatDate()
  const { bottom } = useSafeAreaInsets()
  const [isOpen, setIsOpen] = useState(false)
  // The scroll happens in onLayout, through this ref, because the list needs its size before it
  // can move to an offset.
  const list = useRef<ScrollView>(null)
  const nameOf = (month: Date) => capitalize(format(month, 'numeric_year_long_month'))
  // Two Date objects are never identical by reference, so unary plus compares their timestamps. A
  // month outside the list gives -1, which marks no row and leaves the list at its top.
  const selected = months.findIndex(month => +month === +selectedMonth)
  // Keeps three rows in view above the selected one: index 10 scrolls to (10 - 3) * 50 = 350.
  // Index 2 would give -1, which the maximum raises to 0.
  const y = Math.max(0, selected - ROWS_ABOVE_SELECTED) * ROW_HEIGHT

  return (
    <>
      <Touchable
        hitSlop={10}
        onPress={() => {
          setIsOpen(true)
          trackEvent({ eventName })
        }}
        style={styles.button}
      >
        <Title17Bold color={gray90}>{nameOf(selectedMonth)}</Title17Bold>
        <ArrowFillIcon width={12} height={12} style={styles.arrow} />
      </Touchable>
      <BottomSheet
        title={t('BOTTOM_SHEET_MODAL_WITH_SELECTOR_BOTTOM_SHEET_HEADER_HEADLINE')}
        isOpen={isOpen}
        onRequestClose={() => setIsOpen(false)}
        style={{ paddingBottom: bottom + 16 }}
      >
        <ScrollView
          ref={list}
          onLayout={() => list.current?.scrollTo({ y, animated: false })}
          style={styles.list}
        >
          {months.map((month, index) => (
            <Touchable
              key={+month}
              aria-pressed={index === selected}
              onPress={() => {
                // Pressing the month that is already selected also closes the sheet and calls the
                // callback.
                setIsOpen(false)
                onChangeSelectedMonth(month)
              }}
              style={styles.row}
            >
              <Paragraph1
                color={index === selected ? gray100 : gray80}
                fontWeight={index === selected ? '700' : '400'}
              >
                {nameOf(month)}
              </Paragraph1>
            </Touchable>
          ))}
        </ScrollView>
      </BottomSheet>
    </>
  )
}

const styles = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  arrow: { transform: [{ rotate: '90deg' }] },
  list: { minHeight: 100, maxHeight: 400 },
  row: { height: ROW_HEIGHT, alignItems: 'center', justifyContent: 'center' },
})
