/*
 * Lets the user choose the times of day for the routine form. The choice lives in the store, so
 * there is nothing to save on leaving: each accepted press is dispatched at once and then
 * announced. A press that would leave no time chosen is refused and changes nothing.
 */
import { StyleSheet, View } from 'react-native'
import { ALL_ROUTINE_TIMES } from '#/domain/enums'
import type { HomeTableItemTime } from '#/domain/home-table/home-table-item'
import { getDisplayStringTimeFilter, parseTimeFilter } from '#/features/routine-editing/labels'
import { t } from '#/localization/translation'
import { notify } from '#/services/modality'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import { timeFilterUpdated } from '#/store/slices/routine-form'
import { gray10, gray50, gray60, gray90 } from '#/ui/colors'
import { refuse } from '#/ui/form/refuse'
import { CheckIcon, DayIcon, MorningIcon, NightIcon } from '#/ui/icons/later'
import { Page } from '#/ui/screen/page'
import { Touchable } from '#/ui/touchable'
import { Headline3, Paragraph1, Paragraph2 } from '#/ui/typography'

/**
 * Indexed by the values of ALL_ROUTINE_TIMES, so a new time of day needs an entry here before its
 * row can be drawn.
 */
const icons = {
  morning: { Icon: MorningIcon, color: '#FBCF35' },
  day: { Icon: DayIcon, color: '#73E2E2' },
  night: { Icon: NightIcon, color: '#B096F9' },
}

/**
 * Comparing lengths is enough to detect "all", because toggle adds a time only when it is absent
 * and so creates no duplicates.
 */
const announce = (times: HomeTableItemTime[]): void =>
  notify({
    icon: 'PelkoDefaultIcon',
    text:
      times.length === ALL_ROUTINE_TIMES.length
        ? t('ASSETS_COMMON_USE_MULTI_SELECT_TIME_FILTER_BUTTON_TOAST_MESSAGE_TIME_ALL')
        : t('ASSETS_COMMON_USE_MULTI_SELECT_TIME_FILTER_BUTTON_TOAST_MESSAGE_TIME_FILTER', {
            time: getDisplayStringTimeFilter(times).join(', '),
          }),
  })

/** The form's times of day, of which at least one is always chosen. */
export default function ChangeTimeFilterScreen() {
  const dispatch = useAppDispatch()
  const chosen = useAppSelector(({ routineForm }) => routineForm.timeFilter)

  // With morning and night chosen, pressing night leaves [morning]. Pressing morning next would
  // leave an empty list, so it is refused. A newly chosen time goes to the end, which means the
  // stored order follows the presses and not the day.
  const toggle = (time: HomeTableItemTime) => {
    // Both branches build a new array, since the chosen one belongs to the store and must not be
    // changed in place.
    const next = chosen.includes(time) ? chosen.filter(other => other !== time) : [...chosen, time]
    if (next.length === 0) {
      refuse('ASSETS_COMMON_USE_MULTI_SELECT_TIME_FILTER_BUTTON_TOAST_MESSAGE_NO_TIME_FILTER')
      return
    }
    dispatch(timeFilterUpdated(next))
    // Takes next, because chosen still holds the list from before the dispatch until the component
    // renders again.
    announce(next)
  }

  return (
    <Page style={styles.contents}>
      <Headline3 role="heading" color={gray90}>
        {t('CHANGE_TIME_FILTER_SCREEN_TITLE')}
      </Headline3>
      <Paragraph2 color={gray60}>{t('CHANGE_TIME_FILTER_SCREEN_DESC')}</Paragraph2>
      <View style={styles.box}>
        {ALL_ROUTINE_TIMES.map((time, index) => {
          const { Icon, color } = icons[time]
          const isChosen = chosen.includes(time)
          return (
            <Touchable
              key={time}
              role="checkbox"
              aria-checked={isChosen}
              onPress={() => toggle(time)}
              style={[styles.row, index > 0 && styles.line]}
            >
              <Icon width={20} height={20} fillColor={color} />
              <Paragraph1 color={isChosen ? gray90 : gray50} style={styles.name}>
                {parseTimeFilter(time)}
              </Paragraph1>
              {isChosen && <CheckIcon width={20} height={20} fillColor={gray90} />}
            </Touchable>
          )
        })}
      </View>
    </Page>
  )
}

/**
 * The line is a top border on every row but the first, so it separates rows without doubling the
 * border of the box.
 */
const styles = StyleSheet.create({
  contents: { gap: 8 },
  box: { marginTop: 12, borderWidth: 1, borderRadius: 8, borderColor: gray10 },
  row: { minHeight: 56, flexDirection: 'row', alignItems: 'center', gap: 10, padding: 16 },
  line: { borderTopWidth: 1, borderTopColor: gray10 },
  name: { flex: 1 },
})
