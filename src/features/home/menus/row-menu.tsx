import { useAtomValue } from 'jotai'
import { StyleSheet, View } from 'react-native'
import Animated, { FadeIn } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import type { HomeTableItemInfo } from '#/domain/home-table/home-table-item'
import { HomeTableRow } from '#/features/home/table/row'
import { tableRowWidthBySize } from '#/features/home/table/sizes'
import { t } from '#/localization/translation'
import type { Measures } from '#/store/slices/onboarding'
import { dimmedColor, isLightTheme } from '#/ui/colors'
import { BaseModalWithoutWrapper } from '#/ui/modals'
import { windowHeightAtom, windowWidthAtom } from '#/ui/window-size'
import { placeCard } from './placement'
import { PopOver, type PopOverEntry } from './pop-over'

/**
 * The distance from the end of the title cell to the end of the row. The row is placed relative to
 * the title cell, because a browser's scroll bar can shift both.
 */
const BESIDE_TITLE = tableRowWidthBySize.small.record + 15
/** How far the card extends beyond the title, over the record cell. */
const OVERHANG = 23
const ENTRY_HEIGHT = 50
const TAB_BAR_HEIGHT = 56
const WINDOW_MARGIN = 4

interface RowMenuProps {
  /** Drawn again above the dimmed screen, at their place in the table. */
  rows: readonly HomeTableItemInfo[]
  /** The position of the first row's title cell. */
  measures: Measures
  entries: readonly PopOverEntry[]
  overlayColor: string
  /** Closes the menu. Returns false if it was closed already. */
  onClose(): boolean
  visibleRecordCell?: boolean
  isFolded?: boolean
  /** The card must not hide the rows under the first one. */
  keepsBelowFree?: boolean
}

/** Dims the screen except for the pressed row and shows the row's menu. */
export function RowMenu({
  rows,
  measures: { pageX, pageY, width, height },
  entries,
  overlayColor,
  onClose,
  visibleRecordCell,
  isFolded,
  keepsBelowFree,
}: RowMenuProps) {
  const insets = useSafeAreaInsets()
  const windowHeight = useAtomValue(windowHeightAtom)
  const windowWidth = useAtomValue(windowWidthAtom)
  const { isAbove, isReversed, isTight } = placeCard({
    pageY,
    height,
    windowHeight,
    top: insets.top + WINDOW_MARGIN,
    bottom: insets.bottom + WINDOW_MARGIN,
    cardHeight: entries.length * ENTRY_HEIGHT + WINDOW_MARGIN,
    keepsBelowFree,
  })
  const titleRight = windowWidth - pageX - width
  const closing = entries.map(entry => ({
    ...entry,
    onPress() {
      if (onClose()) entry.onPress()
    },
  }))

  return (
    <BaseModalWithoutWrapper
      isFullScreen
      // On a dark table, a light overlay would not make the row stand out.
      overlayColor={isLightTheme ? overlayColor : dimmedColor}
      onRequestClose={onClose}
      closeLabel={t('COMMON_CLOSE')}
    >
      {/* Clips the rows at the tab bar, as the table does. */}
      <View
        style={[
          styles.rows,
          { top: pageY, right: titleRight - BESIDE_TITLE, bottom: TAB_BAR_HEIGHT + insets.bottom },
        ]}
      >
        {rows.map((info, index) => (
          <HomeTableRow
            key={info.id}
            info={info}
            isFirst={index === 0}
            isLast={index === rows.length - 1}
            isFolded={isFolded}
            visibleNumberCell={false}
            visibleRecordCell={visibleRecordCell}
            occasionDisabled
            titleDisabled
            recordCellDisabled
          />
        ))}
      </View>
      <View
        style={[
          styles.room,
          { right: titleRight - OVERHANG },
          isAbove
            ? {
                top: insets.top + WINDOW_MARGIN,
                height: pageY - insets.top - WINDOW_MARGIN,
                justifyContent: 'flex-end',
              }
            : { top: pageY + height, bottom: insets.bottom + WINDOW_MARGIN },
        ]}
      >
        <Animated.View entering={FadeIn.duration(120)} style={styles.card}>
          <PopOver
            rows={isReversed ? closing.reverse() : closing}
            isTight={isTight}
            startsAtEnd={isReversed}
          />
        </Animated.View>
      </View>
    </BaseModalWithoutWrapper>
  )
}

const styles = StyleSheet.create({
  rows: { position: 'absolute', left: 0, overflow: 'hidden', pointerEvents: 'none' },
  room: { position: 'absolute', alignItems: 'flex-end', pointerEvents: 'box-none' },
  card: { flexShrink: 1 },
})
