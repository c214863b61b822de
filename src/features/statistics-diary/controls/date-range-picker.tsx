/*
 * Shows a period's text between two arrows, with an optional button that opens the colour guide.
 * It holds no state: the caller supplies the text, moves the period in the two callbacks and
 * decides when an arrow is disabled. The unit affects only the arrows' spoken names and the room
 * for the text, so it has to match the step that the callbacks really take.
 */
import { StyleSheet, View } from 'react-native'
import { resourceRef } from '#/assets/resources'
import { t } from '#/localization/translation'
import { showDialog } from '#/services/modality'
import { gray20, gray70, gray90 } from '#/ui/colors'
import { ArrowFillIcon } from '#/ui/icons'
import { Image } from '#/ui/image'
import { Title17Bold } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'
import { StatisticsPanelGuideModal } from './statistics-panel-guide-modal'

/**
 * Each pair holds the previous name first and the next name second, because the picker takes them
 * apart by position.
 */
const arrowNames = {
  day: ['DATE_RANGE_PICKER_PREVIOUS_DAY', 'DATE_RANGE_PICKER_NEXT_DAY'],
  week: ['DATE_RANGE_PICKER_PREVIOUS_WEEK', 'DATE_RANGE_PICKER_NEXT_WEEK'],
  month: ['COMMON_PREVIOUS_MONTH', 'COMMON_NEXT_MONTH'],
} as const

interface DateRangePickerProps {
  /** The step of the arrows, which is part of their accessible names. */
  unit: keyof typeof arrowNames
  displayDateString: string
  goToPrev(): void
  goToNext(): void
  disabledGoToPrev?: boolean
  disabledGoToNext?: boolean
  /**
   * Without this callback the date is plain text, not something to press.
   */
  onPressDate?(): void
  /** Shows a button that explains the colours. */
  visibleGuide?: boolean
}

interface ArrowProps {
  name: string
  isBack?: boolean
  disabled?: boolean
  onPress(): void
}

/**
 * One icon serves both directions, turned by 180 degrees for the way back. A disabled arrow blocks
 * the press and also gets a paler fill.
 */
const Arrow = ({ name, isBack, disabled, onPress }: ArrowProps) => (
  <Touchable aria-label={name} disabled={disabled} onPress={onPress} style={styles.button}>
    <ArrowFillIcon
      width={14}
      height={14}
      fillColor={disabled ? gray20 : gray70}
      style={isBack && styles.turned}
    />
  </Touchable>
)

const showGuide = () =>
  showDialog('StatisticsPanelGuideModal', close => (
    <StatisticsPanelGuideModal onRequestClose={close} />
  ))

export function DateRangePicker({
  unit,
  onPressDate,
  visibleGuide,
  ...period
}: DateRangePickerProps) {
  const [previous, next] = arrowNames[unit]
  // The polite live region lets a screen reader announce the new date after an arrow press, while
  // the focus stays on the arrow.
  const label = (
    <Title17Bold aria-live="polite" color={gray90} textAlign="center">
      {period.displayDateString}
    </Title17Bold>
  )
  return (
    <View style={[styles.row, visibleGuide && styles.besideGuide]}>
      <Arrow
        name={t(previous)}
        isBack
        disabled={period.disabledGoToPrev}
        onPress={period.goToPrev}
      />
      <View style={[styles.room, unit === 'week' && styles.roomForTwo]}>
        {onPressDate ? (
          <Touchable hitSlop={4} onPress={onPressDate}>
            {label}
          </Touchable>
        ) : (
          label
        )}
      </View>
      <Arrow name={t(next)} disabled={period.disabledGoToNext} onPress={period.goToNext} />
      {visibleGuide && (
        <Touchable
          aria-label={t('STATISTICS_PANEL_GUIDE_MODAL_TITLE')}
          onPress={showGuide}
          style={[styles.button, styles.guide]}
        >
          <Image source={resourceRef.current.information} style={styles.information} />
        </Touchable>
      )}
    </View>
  )
}

/**
 * The guide button is positioned absolutely, so it takes no part in the row's layout. The equal
 * padding on both sides makes room for it and keeps the date centred, which padding on the right
 * alone would not.
 */
const styles = StyleSheet.create({
  row: {
    width: '100%',
    maxWidth: 600,
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: 8,
  },
  besideGuide: { paddingHorizontal: 36 },
  // The same width for every date, so that the arrows do not move between presses.
  room: { flex: 1, maxWidth: 220, alignItems: 'center' },
  roomForTwo: { maxWidth: 250 },
  button: { width: 36, height: 44, alignItems: 'center', justifyContent: 'center' },
  turned: { transform: [{ rotate: '180deg' }] },
  guide: { position: 'absolute', right: 6 },
  information: { width: 16, height: 16 },
})
