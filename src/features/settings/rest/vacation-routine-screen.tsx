/*
 * Lists the paused routines and opens an action sheet for the one pressed, from which it can be
 * restarted or finished. Loading, the questions and the changes to the store come from
 * usePausedRoutines; this screen keeps just the sheet's state. An action closes the sheet first
 * and then passes the remembered routine to the hook.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Mascot } from '#/features/settings/parts'
import { t } from '#/localization/translation'
import { ActionSheet, SheetAction } from '#/ui/action-sheet'
import {
  gray60,
  gray70,
  gray90,
  highlightColor13,
  LIGHT_COLORS,
  routineGreen60,
  white,
} from '#/ui/colors'
import { MoreIcon, StopIcon } from '#/ui/icons'
import { RefreshIcon } from '#/ui/icons/later'
import { Loaded } from '#/ui/screen/loaded'
import { Page } from '#/ui/screen/page'
import { Touchable } from '#/ui/touchable'
import { Headline4, Headline6, Paragraph1, Paragraph3 } from '#/ui/typography'
import { type PausedRoutine, usePausedRoutines } from './use-paused-routines'

/**
 * Stands in for the list when the load succeeded with no items. It reuses the card style of the
 * rows for its explanation.
 */
const NonePaused = () => (
  <View style={styles.none}>
    <Mascot picture="pelkoHideMouth" width={90} />
    <Headline4 color={gray90} textAlign="center">
      {t('VACATION_ROUTINE_SCREEN_EMPTY_VACATION_ROUTINE_TITLE')}
    </Headline4>
    <View style={styles.card}>
      <Headline6 color={routineGreen60}>
        {t('VACATION_ROUTINE_SCREEN_EMPTY_VACATION_ROUTINE_DESCRIPTION1')}
      </Headline6>
      <Paragraph3 color={gray70} style={styles.text}>
        {t('VACATION_ROUTINE_SCREEN_EMPTY_VACATION_ROUTINE_DESCRIPTION2')}
      </Paragraph3>
    </View>
  </View>
)

export default function VacationRoutineScreen() {
  const { paused, restart, finish } = usePausedRoutines()
  // Keeps the routine after closing, so that the sheet has a title while it slides out.
  const [sheet, setSheet] = useState<{ item?: PausedRoutine; isOpen: boolean }>({ isOpen: false })
  // Copies the old state so that item survives; setting isOpen alone would drop the title that the
  // closing sheet still shows.
  const close = () => setSheet({ ...sheet, isOpen: false })
  // Returns a press handler for the given action, so restart and finish share the same steps. The
  // handler reads the item from the render it was created in, which the state update in close does
  // not touch.
  const choose = (act: (item: PausedRoutine) => void) => () => {
    // Closing comes before the action because restart and finish both open a question of their
    // own.
    close()
    // The item is missing until a row has been pressed for the first time; the check also
    // satisfies the type.
    if (sheet.item) act(sheet.item)
  }

  // The hook removes settled routines from the data, so after the last one is restarted or
  // finished the list is empty and the empty view replaces it without a new load.
  return (
    <Page color={highlightColor13} style={styles.page}>
      <Loaded data={paused}>
        {items =>
          items.length === 0 ? (
            <NonePaused />
          ) : (
            items.map(item => (
              <Touchable
                key={item.routine.id}
                onPress={() => setSheet({ item, isOpen: true })}
                style={styles.card}
              >
                <Paragraph1 color={gray90} style={styles.text}>
                  {item.version.title}
                </Paragraph1>
                <MoreIcon width={20} height={20} fillColor={gray60} style={styles.more} />
              </Touchable>
            ))
          )
        }
      </Loaded>
      <ActionSheet title={sheet.item?.version.title} isOpen={sheet.isOpen} onRequestClose={close}>
        <SheetAction
          Icon={RefreshIcon}
          label={t('VACATION_ROUTINE_SCREEN_ON_GOING_BUTTON_LABEL')}
          onPress={choose(restart)}
        />
        <SheetAction
          Icon={StopIcon}
          label={t('BOTTOM_SHEET_MODAL_WITH_SELECTOR_BOTTOM_SHEET_ITEM_PARAGRAPH_4')}
          color={LIGHT_COLORS.lightRed40}
          onPress={choose(finish)}
        />
      </ActionSheet>
    </Page>
  )
}

/**
 * The minimum width of 0 lets a long title shrink and wrap inside its row instead of pushing the
 * icon out. The icon is turned by a quarter to change the direction of its dots.
 */
const styles = StyleSheet.create({
  page: { gap: 4 },
  none: { flexGrow: 1, justifyContent: 'center', gap: 16, paddingBottom: 80 },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 16,
    paddingHorizontal: 20,
    borderRadius: 12,
    backgroundColor: white,
  },
  text: { flex: 1, minWidth: 0 },
  more: { transform: [{ rotate: '90deg' }] },
})
