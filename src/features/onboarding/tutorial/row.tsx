import { useAtomValue } from 'jotai'
import type { ReactNode, Ref } from 'react'
import { type GestureResponderEvent, Platform, StyleSheet, View } from 'react-native'
import { type HomeTableItemInfo, HomeTableItemStatus } from '#/domain/home-table/home-table-item'
import { getRecordCellIcon } from '#/domain/home-table/record-cell'
import { describeRecord, getRowTitle } from '#/features/home/table/row-texts'
import { tableRowHeight, tableRowWidthBySize } from '#/features/home/table/sizes'
import { t } from '#/localization/translation'
import { setInert } from '#/platform/inert'
import { useAppSelector } from '#/store/hooks'
import type { Measures } from '#/store/slices/onboarding'
import type { AnimationPlayer } from '#/ui/animation'
import { RecordCell, Row, TextCell } from '#/ui/cells'
import { gray5, gray30, gray40, lightYellow40 } from '#/ui/colors'
import { windowHeightAtom } from '#/ui/window-size'
import { FloatingPointerAnimatedView, type PointerMotion } from './floating-pointer'
import { HighlightBorderAnimatedView } from './highlight-rings'

const LONG_PRESS_DELAY = 500

/** The top of the real row, or the middle of the window until the table has been measured. */
export function useRowTop(place: Measures | null | undefined): number {
  const windowHeight = useAtomValue(windowHeightAtom)
  return place?.pageY ?? windowHeight / 2
}

/** Shows its children, but nobody can touch or focus them. */
export const Exhibit = ({ children }: { children: ReactNode }) => (
  <View style={styles.shrinking}>
    <View aria-hidden ref={view => setInert(view, true)} style={[styles.shrinking, styles.inert]}>
      {children}
    </View>
  </View>
)

/** The cell that the person is asked to touch. */
interface Target {
  cell: 'title' | 'record'
  hasRings?: boolean
  pointer?: PointerMotion
  onPress(event: GestureResponderEvent): void
  onLongPress?(): void
}

interface TutorialRowProps {
  info: HomeTableItemInfo
  /** The position of a cell in the real row, which this row covers. */
  place: Measures | null | undefined
  target?: Target
  /** Hides the other cells, so that the real ones show through. */
  showsTitleOnly?: boolean
  /** Greys out the row behind an open menu. */
  isDimmed?: boolean
  starBurstLottieRef?: Ref<AnimationPlayer>
}

function Guide({ target }: { target: Target }) {
  const { cell, hasRings = true, pointer, onPress, onLongPress } = target
  return (
    <>
      {cell === 'record' && <View style={styles.highlight} />}
      {hasRings && <HighlightBorderAnimatedView largest={cell === 'title' ? 4 / 3 : 7 / 3} />}
      {!!pointer && (
        <FloatingPointerAnimatedView type={pointer} onPress={onPress} onLongPress={onLongPress} />
      )}
    </>
  )
}

/** A practice row. It covers the real row, has its size and uses the table's cells. */
export function TutorialHomeTableRow({
  info,
  place,
  target,
  showsTitleOnly,
  isDimmed,
  starBurstLottieRef,
}: TutorialRowProps) {
  const titleWidth = useAppSelector(
    ({ onboarding }) => onboarding.routineEditTutorialMeasures?.width,
  )
  const title = getRowTitle(info, false)
  const onTitle = target?.cell === 'title' ? target : undefined
  const onRecord = target?.cell === 'record' ? target : undefined
  const look = [styles.cell, isDimmed && styles.dimmed]
  const textCell = { fontSize: 13, numberOfLines: 2, isFirstRow: true, isLastRow: true }

  return (
    <Row style={[styles.row, { minHeight: place?.height ?? tableRowHeight.small }]}>
      <View style={[styles.occasion, showsTitleOnly && styles.invisible]}>
        <TextCell {...textCell} aria-hidden disabled text={info.occasion} style={look} />
      </View>
      <View style={[styles.next, titleWidth ? { width: titleWidth } : styles.title]}>
        <TextCell
          {...textCell}
          text={title}
          aria-label={onTitle && t('HOME_TABLE_ROW_MENU_LABEL', { title })}
          disabled={!onTitle}
          underlayColor={gray5}
          onPress={onTitle?.onPress}
          style={look}
        />
        {onTitle && <Guide target={onTitle} />}
      </View>
      <View style={[styles.next, showsTitleOnly && styles.invisible]}>
        <RecordCell
          aria-hidden={!onRecord}
          aria-label={describeRecord(info, false)}
          aria-pressed={info.status === HomeTableItemStatus.success}
          status={info.status}
          icon={getRecordCellIcon(info)}
          width={tableRowWidthBySize.small.record}
          isFirstInRow
          isLastInRow
          starBurstLottieRef={starBurstLottieRef}
          disabled={!onRecord}
          delayLongPress={LONG_PRESS_DELAY}
          onPress={onRecord?.onPress}
          onLongPress={onRecord?.onLongPress}
          {...(Platform.OS === 'web' && {
            onContextMenu(event: Event) {
              event.preventDefault()
              onRecord?.onLongPress?.()
            },
          })}
          style={look}
        />
        {onRecord && <Guide target={onRecord} />}
      </View>
    </Row>
  )
}

const styles = StyleSheet.create({
  // Leaves the real row's number visible on the left.
  row: { marginLeft: 36, marginRight: 16, userSelect: 'none' },
  occasion: { flex: 45 },
  title: { flex: 100 },
  next: { marginLeft: -1 },
  cell: { flexGrow: 1 },
  dimmed: { backgroundColor: gray30, borderColor: gray40, borderTopColor: gray40 },
  // Drawn over the cell, since a thicker border would make the row taller than the real one.
  highlight: {
    ...StyleSheet.absoluteFill,
    zIndex: 10,
    borderWidth: 3,
    borderRadius: 5,
    borderColor: lightYellow40,
    pointerEvents: 'none',
  },
  invisible: { opacity: 0 },
  shrinking: { flexShrink: 1 },
  inert: { pointerEvents: 'none' },
})
