/*
 * Draws one line of the home table: a fold button or number, the occasion, the title and the
 * record cell, sometimes with a timer hint above. Texts, icon and colours are derived from the
 * item on each render. Presses go out through the optional handlers, except that a group's record
 * cell starts the timer directly. Handlers that open something next to the row first wait for the
 * position of the pressed area, and the refs to the title and record cells also serve the
 * tutorials.
 */
import { memo, useId, useLayoutEffect, useRef } from 'react'
import { Platform, StyleSheet, View } from 'react-native'
import { HomeTableItemStatus, HomeTableItemVariant } from '#/domain/home-table/home-table-item'
import {
  getRecordCellIcon,
  getRecordCellLongMemo,
  isIdleGroup,
  TIMER_PLAY_ICON_STRING,
} from '#/domain/home-table/record-cell'
import { isChallengeRoutine } from '#/domain/routines/routine-variant'
import { onNextFrame } from '#/platform/schedule'
import { getWindowSize } from '#/platform/window'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import type { AnimationPlayer } from '#/ui/animation'
import { NumberCell, RecordCell, Row, TextCell } from '#/ui/cells'
import {
  calibrateHighlightColor,
  gray5,
  gray40,
  gray70,
  gray90,
  gray100,
  pastelColor14,
  white,
} from '#/ui/colors'
import { TodoIcon } from '#/ui/icons'
import { Detail12Medium } from '#/ui/text-presets'
import { FoldButton } from './fold-button'
import { measure } from './measure'
import { rememberRecordCell } from './record-focus'
import type { HomeTableRowProps } from './row-props'
import { describePlan, describeRecord, getRecordText, getRowTitle, nameTitle } from './row-texts'
import { tableRowHeight, tableRowWidthBySize } from './sizes'
import { startGroupTimer, TimerTooltip } from './timer-tooltip'
import { TutorialPlaces } from './tutorial-places'

const { success, rest, skip, disabled, inactive } = HomeTableItemStatus
/**
 * In milliseconds, shorter than React Native's default of 500.
 */
const LONG_PRESS_DELAY = 150

/** A right click replaces the long press, which a mouse does not have. */
const onRightClick = (open: () => Promise<void>) =>
  Platform.OS === 'web' && {
    // On native platforms the helper returns false, and spreading false adds no props.
    onContextMenu(event: { preventDefault(): void; nativeEvent: { pointerType?: string } }) {
      // Keeps the browser's own context menu closed.
      event.preventDefault()
      // In a browser, a long touch can also raise this event. Skipping touch keeps the record cell
      // from handling one gesture twice. An event without a pointer type still opens.
      if (event.nativeEvent.pointerType !== 'touch') void open()
    },
  }

/**
 * The memo compares props shallowly, so a changed item must arrive as a new object. An item
 * mutated in place would not be redrawn.
 */
export const HomeTableRow = memo(function HomeTableRow({
  info,
  seq = 0,
  isFirst = false,
  isLast = false,
  readonly = false,
  isFolded = false,
  shouldHighlightBorder = false,
  occasionDisabled,
  titleDisabled,
  recordCellDisabled,
  visibleRecordCell = true,
  visibleNumberCell = true,
  underlayColor,
  hasTimerTooltip = false,
  tutorialIndex,
  onPressHomeTableRow,
  onLongPressRecordCell,
  onPressSuccess,
  onPressRemove,
  onPressRevokeSkip,
  onPressFolding,
}: HomeTableRowProps) {
  // The handlers read the row from a ref, so that a new record does not re-render the text cells.
  const latest = useRef(info)
  // Has no dependency list on purpose: it runs after every commit and before the paint, so a press
  // finds the item that is on screen.
  useLayoutEffect(() => {
    latest.current = info
  })
  const titleCell = useRef<View>(null)
  const recordCell = useRef<View>(null)
  // May be empty by the time the burst is due, so the delayed call uses `?.` and then plays
  // nothing.
  const starBurst = useRef<AnimationPlayer>(null)

  const { variant, status } = info
  const isGroup = variant === HomeTableItemVariant.GroupOwner
  const isTodo = variant === HomeTableItemVariant.Todo
  // Secrecy applies only on another person's table. The owner sees the full title with a lock in
  // front.
  const isCensored = readonly && info.isSecret
  const title = getRowTitle(info, isCensored)
  const plan = isCensored ? '' : describePlan(info)
  // Links the title to the occasion cell as its description. It has to be unique, since many rows
  // are on the page together.
  const planId = useId()
  const isDone = isTodo && status === success
  // Greys the background of the record cell only; the text cells keep the highlight colour.
  const isOff = status === disabled || status === inactive || isIdleGroup(info)
  const icon = getRecordCellIcon(info)
  const fontWeight = isGroup ? '600' : 'normal'
  const color = calibrateHighlightColor(info.highlightColor) ?? white

  // Arguments are evaluated from left to right, so the item is the one at the moment of the press,
  // even if a new record arrives during the measurement. Without a handler, nothing is measured.
  // The position is null if the title cell is not visible.
  const pressText = async () =>
    onPressHomeTableRow?.(latest.current, isCensored, await measure(titleCell.current))

  const pressRecord = () => {
    trackEvent({ eventName: EventNames.press_record_cell })
    // Must precede the handlers, because a bar that opens as a result takes this cell as the place
    // to return the focus to.
    rememberRecordCell(recordCell.current)
    // Shows the new record first, because setting up the animation takes longer than a frame.
    const celebrate = () => onNextFrame(() => setTimeout(() => starBurst.current?.play(), 0))
    // The order of the cases matters. On another person's table every press reports a success,
    // whatever the status, and a group there does not start its timer. On the own table a press
    // toggles: a rested habit reports a removal, a skipped one revokes the skip, and one without
    // such a status reports a success.
    if (readonly) onPressSuccess?.(info, celebrate)
    else if (isGroup) startGroupTimer(info)
    else if (status === success || status === rest) onPressRemove?.(info)
    else if (status === skip) onPressRevokeSkip?.(info)
    else onPressSuccess?.(info, celebrate)
  }

  const holdRecord = async () => {
    // A right click is also reported for disabled cells.
    if (isGroup || recordCellDisabled) return
    trackEvent({ eventName: EventNames.press_record_toggle })
    rememberRecordCell(recordCell.current)
    // Measures the record cell, not the title cell as a text press does, and passes null on if it
    // is not visible.
    onLongPressRecordCell?.(info, isCensored, await measure(recordCell.current))
  }

  // Hidden cells are made transparent instead of being left out, so the columns stay aligned. A
  // group whose number cell is hidden gets the disabled NumberCell, so no invisible fold button
  // can be pressed. The tutorial index is compared with undefined because 0, the first row, is
  // valid.
  const row = (
    <Row style={styles.row}>
      <View style={!visibleNumberCell && styles.invisible}>
        {isGroup && visibleNumberCell ? (
          <FoldButton
            title={info.title}
            isFolded={isFolded}
            onPress={() => onPressFolding?.(latest.current.id)}
          />
        ) : (
          <NumberCell
            disabled
            label={seq ? String(seq) : ''}
            isAlarmEnabled={info.isAlarmEnabled}
            style={styles.number}
          />
        )}
      </View>
      <TextCell
        text={isCensored ? '' : info.occasion}
        fontSize={13}
        fontWeight={fontWeight}
        numberOfLines={3}
        isFirstRow={isFirst}
        isLastRow={isLast}
        underlayColor={underlayColor}
        disabled={occasionDisabled}
        // The title cell has the same action, and this text is the title's accessible description.
        tabIndex={-1}
        aria-hidden
        onPress={pressText}
        id={planId}
        aria-label={plan}
        {...onRightClick(pressText)}
        style={[styles.occasion, { backgroundColor: color }]}
      />
      <TextCell
        cellRef={titleCell}
        // The space separates title and count, as in the accessible name.
        text={isChallengeRoutine(info.routineVariant) ? `${title} ` : title}
        aria-label={
          onPressHomeTableRow && !titleDisabled && !isCensored
            ? nameTitle(info, readonly)
            : undefined
        }
        aria-describedby={planId}
        accessibilityHint={plan}
        fontSize={13}
        fontWeight={fontWeight}
        color={isDone ? gray40 : gray90}
        textDecoration={isDone ? 'line-through' : 'none'}
        numberOfLines={2}
        icon={isTodo && <TodoIcon width={20} height={20} fillColor={gray70} />}
        rightBadge={
          !isCensored &&
          isChallengeRoutine(info.routineVariant) && (
            <View style={styles.badge}>
              <Detail12Medium color={gray100}>{info.successCount ?? 0}</Detail12Medium>
            </View>
          )
        }
        isFirstRow={isFirst}
        isLastRow={isLast}
        isHighlightBorder={shouldHighlightBorder}
        underlayColor={underlayColor}
        disabled={titleDisabled}
        onPress={pressText}
        {...onRightClick(pressText)}
        style={[styles.title, { backgroundColor: color }]}
      />
      <RecordCell
        cellRef={recordCell}
        aria-label={describeRecord(info, isCensored)}
        aria-pressed={isGroup ? undefined : status === success}
        status={status}
        // Hides the timer icon on another person's table.
        icon={readonly && icon === TIMER_PLAY_ICON_STRING ? '' : icon}
        longMemo={getRecordCellLongMemo(info)}
        shortMemo={getRecordText(info)}
        fontWeight={fontWeight}
        width={tableRowWidthBySize.small.record}
        isFirstInRow={isFirst}
        isLastInRow={isLast}
        starBurstLottieRef={starBurst}
        disabled={recordCellDisabled || isIdleGroup(info)}
        delayLongPress={LONG_PRESS_DELAY}
        onPress={pressRecord}
        // Groups and other people's rows have no options, so a slow press is a press there.
        onLongPress={isGroup || readonly ? undefined : holdRecord}
        {...onRightClick(holdRecord)}
        style={[
          styles.record,
          { backgroundColor: isOff ? gray5 : color },
          !visibleRecordCell && styles.invisible,
        ]}
      />
      {tutorialIndex !== undefined && (
        <TutorialPlaces index={tutorialIndex} titleCell={titleCell} recordCell={recordCell} />
      )}
    </Row>
  )
  // The two results have different shapes, so React mounts the cells anew when the hint is
  // switched on or off. A completed timer therefore only sets isOver and leaves the tooltip in
  // place.
  if (!hasTimerTooltip) return row
  return (
    <>
      <TimerTooltip isOver={info.isTimerComplete} />
      {row}
    </>
  )
})

/**
 * The occasion and title share the flexible width. At a window width of 350 the occasion gets 64
 * of 164 parts, about 39%; at 390 it gets 45 of 145, about 31%. The window is measured once, when
 * the module loads, so a later resize does not change the ratio. The margins of -1 make a cell
 * overlap its left neighbour by one point.
 */
const styles = StyleSheet.create({
  row: { minHeight: tableRowHeight.small, marginLeft: 12, marginRight: 16 },
  number: { flex: 1 },
  // An occasion such as "Right after" needs more room on small phones.
  occasion: { width: undefined, flex: getWindowSize().width < 360 ? 64 : 45 },
  title: { width: undefined, flex: 100, marginLeft: -1 },
  record: { marginLeft: -1 },
  badge: {
    marginLeft: 4,
    paddingHorizontal: 6,
    borderRadius: 4,
    backgroundColor: pastelColor14,
  },
  invisible: { opacity: 0 },
})
