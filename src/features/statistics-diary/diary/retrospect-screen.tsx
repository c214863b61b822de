/*
 * Edits the diary of the day that is selected in the store. The arrows, the calendar and a pull
 * all change that day through showDay, and the date shown here follows from the store. The editor
 * hook supplies the diary and its actions: typing writes, leaving a field saves, and the mood
 * picker and secret buttons have actions of their own. Until a diary is there, a loading sign
 * takes its place while the date controls stay usable.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { addDays } from '#/domain/dates'
import { useVisibleDay } from '#/features/home/header/use-visible-day'
import { DateRangePicker } from '#/features/statistics-diary/controls/date-range-picker'
import { useFormatDate } from '#/features/statistics-diary/controls/use-format-date'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'
import { BottomSheetModalWithCalendar } from '#/ui/calendar'
import { gray70 } from '#/ui/colors'
import { SettingIcon } from '#/ui/icons/later'
import { EmoticonBox } from '#/ui/profile/emoticon-box'
import { Loading } from '#/ui/screen/loaded'
import { Page } from '#/ui/screen/page'
import { UnconfirmedNotice } from '#/ui/screen/unconfirmed-notice'
import { Touchable } from '#/ui/touchable'
import { Paragraph2 } from '#/ui/typography'
import { DailyRetrospectField } from './daily-retrospect-field'
import { getPlaceholder } from './labels'
import { useDiaryEditor } from './use-diary-editor'

function openTemplate(): void {
  navigateTo(RouteName.CustomRetrospect)
  trackEvent({ eventName: EventNames.press_retrospect_template_customizing_button })
}

interface ToolsProps {
  mood: string
  onPickMood(mood: string): void
  /**
   * Removes the button to the list of questions, which therefore shows only for today or a later
   * day.
   */
  isPast: boolean
}

/** The mood picker, and the button that opens the list of questions. */
function Tools({ mood, onPickMood, isPast }: ToolsProps) {
  // Mirrors the open state that EmoticonBox reports through onToggle, so that the neighbouring
  // button can make way for it.
  const [isChoosing, setIsChoosing] = useState(false)
  const label = t('RETROSPECT_PANEL_CUSTOM_BUTTON_LABEL')
  return (
    <View style={styles.tools}>
      <EmoticonBox selectedEmoticon={mood} onEmoticonPress={onPickMood} onToggle={setIsChoosing} />
      {/* The open mood picker needs the space. */}
      {!isPast && !isChoosing && (
        <Touchable aria-label={label} hitSlop={10} onPress={openTemplate} style={styles.template}>
          <Paragraph2 color={gray70} numberOfLines={1}>
            {label}
          </Paragraph2>
          <SettingIcon width={20} height={20} fillColor={gray70} />
        </Touchable>
      )}
    </View>
  )
}

/** The person's diary for Home's selected day. */
export default function RetrospectScreen() {
  const format = useFormatDate()
  const selectedDate = useAppSelector(({ home }) => home.selectedDate)
  const today = useAppSelector(({ home }) => home.currentDate)
  // Only a past day seen offline counts as unconfirmed. Today without a connection gives !(true &&
  // false), which is true, so it passes as confirmed.
  const isOffline = useAppSelector(({ weekSync }) => weekSync.isOffline)
  // The comparison uses timestamps, so both dates need the same time of day; otherwise an earlier
  // hour would make today count as past.
  const isPast = selectedDate < today
  const { showDay } = useVisibleDay()
  const { diary, write, save, pickEmoticon, toggleSecret } = useDiaryEditor()
  const [isCalendarOpen, setIsCalendarOpen] = useState(false)

  // A pull returns to today, and with isRefreshing fixed at false it has no progress to show. The
  // diary's id serves as the key, so another diary gets new fields, and neither the focus nor an
  // open mood picker carries over to it. Questions that are not enabled are left out of the view
  // but stay in the diary's items.
  return (
    <Page pull={{ refresh: () => showDay(today), isRefreshing: false }} style={styles.page}>
      <DateRangePicker
        unit="day"
        displayDateString={format(selectedDate, 'dateStyle_long')}
        goToPrev={() => showDay(addDays(selectedDate, -1))}
        goToNext={() => showDay(addDays(selectedDate, 1))}
        onPressDate={() => setIsCalendarOpen(true)}
      />
      <UnconfirmedNotice isConfirmed={!(isOffline && isPast)} />
      {diary ? (
        <View key={diary.id} style={styles.diary}>
          <Tools mood={diary.icon} onPickMood={pickEmoticon} isPast={isPast} />
          {diary.items
            .filter(({ enabled }) => enabled)
            .map(item => (
              <DailyRetrospectField
                key={item.label}
                retrospectItem={item}
                placeholder={getPlaceholder(item.label)}
                onChangeRetrospectItemContent={write}
                onBlur={save}
                onPressSecret={toggleSecret}
              />
            ))}
        </View>
      ) : (
        <Loading />
      )}
      <BottomSheetModalWithCalendar
        isOpen={isCalendarOpen}
        onRequestClose={() => setIsCalendarOpen(false)}
        selectedDate={selectedDate}
        onPressCalendarDay={showDay}
      />
    </Page>
  )
}

/**
 * The negative margin reduces the space under the tools from the gap of 24 to 16.
 */
const styles = StyleSheet.create({
  page: { paddingTop: 0, paddingBottom: 48 },
  diary: { gap: 24 },
  tools: { flexDirection: 'row', justifyContent: 'space-between', gap: 8, marginBottom: -8 },
  template: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 4 },
})
