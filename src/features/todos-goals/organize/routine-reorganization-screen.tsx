/*
 * Shows today's active routines as two checkbox lists, those to keep and those to finish, and lets
 * a press move a routine from one to the other. useReorganization owns the selection and the
 * saving, while this screen only draws its two lists and passes ids back through toggle. The time
 * filter narrows what is drawn and nothing else. The footer button runs complete on the whole
 * selection, including rows that the filter hides at that moment.
 */
import { StyleSheet, View } from 'react-native'
import { HomeTabValue } from '#/domain/enums'
import { HomeTimeFilter } from '#/domain/home-table/home-table-item'
import type { OrganizeItemInfo } from '#/domain/home-table/organize-item'
import { TimeFilterButton } from '#/features/home/images/time-filter-button'
import { useTimeFilter } from '#/features/home/table/use-time-filter'
import { t } from '#/localization/translation'
import { gray20, gray60, gray80, routineGreen50 } from '#/ui/colors'
import { SubmitButtonWrapper } from '#/ui/form/form-components'
import { RoundCheckFillIcon, RoundCheckIcon } from '#/ui/icons'
import { Page } from '#/ui/screen/page'
import { Touchable } from '#/ui/touchable'
import { Headline4, Paragraph1, Paragraph2 } from '#/ui/typography'
import { OrganizeItemRowWithoutRecordCell } from './item-row'
import { useReorganization } from './use-reorganization'

/** Lets people finish several routines at once. */
export default function RoutineReorganizationScreen() {
  const { kept, finished, toggle, complete, isSaving } = useReorganization()
  const { timeFilter, handlePressTimeFilter } = useTimeFilter({
    shouldInitializeTimeFilter: true,
    selectedTab: HomeTabValue.routine,
  })

  // Draws either list. isKept decides the icon, its colour and the checkbox state, so a checked
  // row means that the routine stays.
  function renderRows(items: OrganizeItemInfo[], isKept: boolean) {
    // A routine with several times appears under each of them, and one without a time appears only
    // under All. The filter value is turned into a string because the entries of time are compared
    // as strings.
    const shown = items.filter(
      ({ time }) =>
        timeFilter === HomeTimeFilter.All || time.some(own => own === String(timeFilter)),
    )
    const Mark = isKept ? RoundCheckFillIcon : RoundCheckIcon
    // Numbers and the first and last flags come from the filtered list, not the full one. If the
    // second of three routines is hidden, the third is drawn as number 2 and is still marked as
    // last.
    return shown.map((info, index) => (
      <Touchable
        key={info.id}
        role="checkbox"
        aria-checked={isKept}
        aria-label={info.title}
        onPress={() => toggle(info.id)}
        style={styles.row}
      >
        <Mark width={24} height={24} fillColor={isKept ? routineGreen50 : gray20} />
        <View style={styles.cells}>
          <OrganizeItemRowWithoutRecordCell
            info={info}
            number={index + 1}
            isFirst={index === 0}
            isLast={index === shown.length - 1}
            isFramed
          />
        </View>
      </Touchable>
    ))
  }

  // Giving up no routine is a valid answer, so the form never counts as incomplete.
  const submit = (
    <SubmitButtonWrapper
      label={t('ROUTINE_REORGANIZATION_SCREEN_SUBMIT_BUTTON_LABEL')}
      isIncomplete={false}
      isSaving={isSaving}
      onPress={complete}
    />
  )

  return (
    <Page footer={submit}>
      <Paragraph1 color={gray80} textAlign="center">
        {t('ROUTINE_REORGANIZATION_SCREEN_DESCRIPTION1')}
      </Paragraph1>
      <View style={styles.filter}>
        <TimeFilterButton time={timeFilter} onPressTime={handlePressTimeFilter} />
      </View>
      {renderRows(kept, true)}
      <Headline4 role="heading" color={gray80} style={styles.heading}>
        {t('ROUTINE_REORGANIZATION_SCREEN_DESCRIPTION2')}
      </Headline4>
      <Paragraph2 color={gray60} style={styles.note}>
        {t('ROUTINE_REORGANIZATION_SCREEN_DESCRIPTION3')}
      </Paragraph2>
      {renderRows(finished, false)}
    </Page>
  )
}

/**
 * The cells take no pointer events, so a press on a row's content reaches the Touchable around it
 * and toggles the routine.
 */
const styles = StyleSheet.create({
  filter: { alignItems: 'flex-start', marginTop: 24, marginBottom: 12 },
  row: { flexDirection: 'row', alignItems: 'center' },
  cells: { flex: 1, pointerEvents: 'none' },
  heading: { marginTop: 48 },
  note: { marginTop: 4, marginBottom: 16 },
})
