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

/** Where the real row begins; in the middle of the window until the table has told. */
export function useRowTop(place: Measures | null | undefined): number {
  const windowHeight = useAtomValue(windowHeightAtom)
  return place?.pageY ?? windowHeight / 2
}

/** Shown only to be looked at: it swallows touches, and the keyboard passes it by. */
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
  /** Of a cell of the real row, which this one covers. */
  place: Measures | null | undefined
  target?: Target
  /** The cells beside the title keep their room, but the real ones show through. */
  showsTitleOnly?: boolean
  /** Steps back behind what has opened over it. */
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

/** A row to practise on, made of the table's own cells and as large as the real one under it. */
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
  // The real row's number stays in sight at the left.
  row: { marginLeft: 36, marginRight: 16, userSelect: 'none' },
  occasion: { flex: 45 },
  title: { flex: 100 },
  next: { marginLeft: -1 },
  cell: { flexGrow: 1 },
  dimmed: { backgroundColor: gray30, borderColor: gray40, borderTopColor: gray40 },
  // Over the cell: a thicker border of its own would make the row taller than the real one.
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
