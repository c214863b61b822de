/*
 * Lets the user page through months in a sheet and pick a day. Paging is stored as a number of
 * months from `selectedDate`, and the title and the weeks are derived from it on each render. A
 * press on a day and the today button both end in `pick`, which resets the paging, asks the caller
 * to close the sheet and then reports the date. The selection and `isOpen` belong to the caller,
 * so nothing is picked or closed until it changes them.
 */
import { addMonths } from 'date-fns/addMonths'
import { startOfToday } from 'date-fns/startOfToday'
import { useAtomValue } from 'jotai'
import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { DayOfTheWeek } from '#/domain/language'
import { capitalize } from '#/domain/texts'
import { languageAtom } from '#/localization/atoms'
import { formatLocaleDateString } from '#/localization/date-formats'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { useAppSelector } from '#/store/hooks'
import { BottomSheet } from '#/ui/bottom-sheet'
import { gray20, gray70, gray80 } from '#/ui/colors'
import { ArrowLeftIcon, ArrowRightIcon } from '#/ui/icons'
import { Touchable } from '#/ui/touchable'
import { Headline4, Paragraph3 } from '#/ui/typography'
import { windowHeightAtom } from '#/ui/window-size'
import { Calendar } from './calendar'
import { useCalendar } from './month-weeks'

/** The height of the sheet with a month of six weeks. */
const TALLEST = 620

interface BottomSheetModalWithCalendarProps {
  isOpen: boolean
  onRequestClose(): void
  selectedDate: Date
  /**
   * Also runs for the today button, with today's date at midnight local time.
   */
  onPressCalendarDay(date: Date): void
}

/** A month calendar in a sheet. It opens at the selected day, and a press on a day picks it. */
export function BottomSheetModalWithCalendar({
  isOpen,
  onRequestClose,
  selectedDate,
  onPressCalendarDay,
}: BottomSheetModalWithCalendarProps) {
  const language = useAtomValue(languageAtom)
  // Weeks start on Sunday while there is no profile or no value in it.
  const weekStartsOn = useAppSelector(
    ({ user }) => user.profile?.weekStartsOn ?? DayOfTheWeek.Sunday,
  )
  // Compared as a number, because two `Date` objects for the same moment are not equal.
  const selected = selectedDate.getTime()
  // The count is stored with the selection it was made from, so that a stale one can be
  // recognised.
  const [page, setPage] = useState({ selected, months: 0 })
  // After a new selection the old count is ignored at once, without an effect to reset it. If the
  // user had paged 2 months on from 10 March and the selection becomes 5 June, the sheet shows
  // June, not August.
  const months = page.selected === selected ? page.months : 0
  // `addMonths` falls back to the last day of a shorter month: one month after 31 January is 28 or
  // 29 February. Counting from `selectedDate` and not from the last anchor brings the 31st back in
  // March. The calendar marks this anchor, so each month shown has a marked day.
  const anchor = addMonths(selectedDate, months)
  // Adds to the derived `months` rather than `page.months`, or a stale count would return with the
  // next turn.
  const turn = (by: number) => setPage({ selected, months: months + by })
  // Decides both the swipe area and the spacing of the days, which have to match: a swipe from
  // anywhere would compete with scrolling.
  const isTall = useAtomValue(windowHeightAtom) >= TALLEST
  // `getMonth` counts from 0, so January is passed as 1.
  const { weeks } = useCalendar(anchor.getFullYear(), anchor.getMonth() + 1, weekStartsOn)

  const pick = (date: Date) => {
    // Even if the same day is picked again, the sheet must reopen at its month.
    setPage({ selected, months: 0 })
    // The reset above happens on this path alone; when the sheet is closed without a pick, the
    // month paged to is kept until the selection changes.
    onRequestClose()
    onPressCalendarDay(date)
  }

  return (
    <BottomSheet
      aria-label={t('BOTTOM_SHEET_MODAL_WITH_CALENDAR_CALENDAR_TITLE')}
      isOpen={isOpen}
      onRequestClose={onRequestClose}
      // In a low window, dragging the days scrolls to the last weeks.
      swipeFrom={isTall ? 'anywhere' : 'top'}
    >
      <View style={styles.header}>
        <Touchable aria-label={t('COMMON_PREVIOUS_MONTH')} hitSlop={12} onPress={() => turn(-1)}>
          <ArrowLeftIcon width={24} height={24} fillColor={gray80} />
        </Touchable>
        <View style={styles.title}>
          <Headline4 aria-live="polite">
            {capitalize(formatLocaleDateString(anchor, 'numeric_year_long_month', language))}
          </Headline4>
          <Touchable
            hitSlop={10}
            onPress={() => {
              pick(startOfToday())
              trackEvent({ eventName: EventNames.press_home_calendar_today_button })
            }}
            style={styles.today}
          >
            <Paragraph3 fontWeight="500" color={gray70}>
              {t('BOTTOM_SHEET_MODAL_WITH_CALENDAR_TODAY_BUTTON_LABEL')}
            </Paragraph3>
          </Touchable>
        </View>
        <Touchable aria-label={t('COMMON_NEXT_MONTH')} hitSlop={12} onPress={() => turn(1)}>
          <ArrowRightIcon width={24} height={24} fillColor={gray80} />
        </Touchable>
      </View>
      <ScrollView contentContainerStyle={isTall ? styles.tall : styles.low}>
        <Calendar
          weeks={weeks}
          weekStartsOn={weekStartsOn}
          selectedDate={anchor}
          onPressDay={pick}
        />
      </ScrollView>
    </BottomSheet>
  )
}

const styles = StyleSheet.create({
  // Keeps the sheet's height the same for every month.
  tall: { minHeight: 430, paddingBottom: 80 },
  low: { paddingBottom: 20 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingVertical: 20,
    paddingHorizontal: 24,
  },
  title: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  today: {
    paddingVertical: 1,
    paddingHorizontal: 8,
    borderWidth: 1,
    borderRadius: 5,
    borderColor: gray20,
  },
})
