/*
 * Recreates a routine's open menu around a dimmed practice row. The row's position decides the
 * layout: the menu opens towards the larger part of the window and the optional bubble takes the
 * other side. The menu is wrapped in Exhibit and its entries do nothing, so the bubble's button is
 * the one control here.
 */
import { useAtomValue } from 'jotai'
import { StyleSheet, View } from 'react-native'
import { PopOver, type PopOverEntry, PopOverVariant } from '#/features/home/menus/pop-over'
import { type TranslationKey, t } from '#/localization/translation'
import { useAppSelector } from '#/store/hooks'
import { LIGHT_COLORS } from '#/ui/colors'
import { EditIcon, GraphIcon, LeafIcon, PaperIcon, StopIcon, TrashIcon } from '#/ui/icons'
import { windowHeightAtom } from '#/ui/window-size'
import { TutorialPelkoPopup } from './pelko-popup'
import { Exhibit, TutorialHomeTableRow, useRowTop } from './row'
import { useSampleRow } from './use-sample-row'

/**
 * In display order. The number completes the translation key of the label, so it belongs to its
 * variant and must not be renumbered when entries move.
 */
const entries = [
  [PopOverVariant.Modify, 1, EditIcon],
  [PopOverVariant.Duplicate, 2, PaperIcon],
  [PopOverVariant.Vacation, 3, LeafIcon],
  [PopOverVariant.Finish, 4, StopIcon],
  [PopOverVariant.Delete, 5, TrashIcon],
] as const

/**
 * A function, so that the labels are translated at render time and not when the module loads.
 */
const getMenu = (): PopOverEntry[] => [
  {
    variant: PopOverVariant.Statistics,
    Icon: GraphIcon,
    buttonLabel: t('ROUTINE_ROW_POP_OVER_MONTHLY_STATISTICS_LABEL'),
    // The entry needs a handler, but Exhibit already keeps presses away from it.
    onPress() {},
  },
  ...entries.map(([variant, number, Icon]) => ({
    variant,
    Icon,
    buttonLabel: t(`BOTTOM_SHEET_MODAL_WITH_SELECTOR_BOTTOM_SHEET_ITEM_PARAGRAPH_${number}`),
    labelColor: variant === PopOverVariant.Delete ? LIGHT_COLORS.lightRed40 : undefined,
    onPress() {},
  })),
]

/** The menu and the bubble are on opposite sides of a line this far above the row. */
const ANCHOR = 12

interface TutorialRoutineRowPopOverProps {
  /**
   * Without it there is no bubble and nothing to press, so the parent has to move on by itself.
   */
  dialogueKey?: TranslationKey
  onPressCompleteTutorial?(): void
}

/** A routine's menu, for viewing only. */
export function TutorialRoutineRowPopOver({
  dialogueKey,
  onPressCompleteTutorial,
}: TutorialRoutineRowPopOverProps) {
  const place = useAppSelector(({ onboarding }) => onboarding.routineEditTutorialMeasures)
  const top = useRowTop(place)
  const sample = useSampleRow()
  const isLowerHalf = top > useAtomValue(windowHeightAtom) / 2
  // Reaches from the top of the window down to the line. Its content is pushed to the bottom edge,
  // so it sits right above the line whatever its height.
  const above = [styles.side, styles.above, { height: top - ANCHOR }]
  // For example, in a window 800 high with the row at 600, the line is at 588. The menu ends at
  // 588 and the bubble, after its margin of 12, starts at 600. With the row at 200, the line is at
  // 188, so the menu starts there and the bubble ends at 176.
  const below = [styles.side, styles.below, { top: top - ANCHOR }]

  return (
    <>
      <View style={[styles.row, { top }]}>
        <TutorialHomeTableRow info={sample} place={place} showsTitleOnly isDimmed />
      </View>
      <View style={[isLowerHalf ? above : below, styles.menu]}>
        <Exhibit>
          <PopOver rows={getMenu()} />
        </Exhibit>
      </View>
      {!!dialogueKey && (
        <View style={isLowerHalf ? below : above}>
          <TutorialPelkoPopup
            dialogueKey={dialogueKey}
            delay={900}
            onPressNextButton={onPressCompleteTutorial}
            style={styles.bubble}
          />
        </View>
      )}
    </>
  )
}

const styles = StyleSheet.create({
  row: { position: 'absolute', left: 0, right: 0 },
  side: { position: 'absolute', right: 0, pointerEvents: 'box-none' },
  above: { top: 0, justifyContent: 'flex-end' },
  below: { bottom: 0 },
  menu: { right: 16 },
  bubble: { marginVertical: ANCHOR },
})
