/*
 * Draws the card of a row menu: a scrollable column of pressable entries with a label, an icon and
 * a line between neighbours. The menus build the entries, RowMenu puts them in their final order
 * and wraps their handlers, and the card draws them in the order it receives. The card holds no
 * state; spacing and the starting scroll position come in as props.
 */
import type { ComponentType } from 'react'
import { StyleSheet, View } from 'react-native'
import { cardOutline, gray10, gray20, gray80, isLightTheme, white } from '#/ui/colors'
import type { IconProps } from '#/ui/icons/icon'
import { HorizontalLine } from '#/ui/layout'
import { CuedScrollView } from '#/ui/layout/cued-scroll-view'
import { Detail13SemiBold } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'

export enum PopOverVariant {
  /**
   * The line under this entry is 6 thick instead of 1, which sets it apart from the entries that
   * follow.
   */
  Statistics = 'statistics',
  Modify = 'modify',
  Duplicate = 'duplicate',
  Vacation = 'vacation',
  Finish = 'finish',
  Termination = 'termination',
  Delete = 'delete',
}

const HOME_TABLE_ITEM_POP_OVER_WIDTH = 160

export interface PopOverEntry {
  variant: PopOverVariant
  /**
   * Also serves as the React key, so the labels within one menu must differ.
   */
  buttonLabel: string
  Icon: ComponentType<IconProps>
  /**
   * Colours both the label and the icon; gray80 if left out.
   */
  labelColor?: string
  onPress(): void
}

interface PopOverRowProps extends PopOverEntry {
  /**
   * The last entry has no line under it.
   */
  isLast: boolean
  isTight: boolean
}

const PopOverRow = ({
  variant,
  buttonLabel,
  Icon,
  labelColor = gray80,
  onPress,
  isLast,
  isTight,
}: PopOverRowProps) => (
  <>
    <Touchable onPress={onPress} style={[styles.row, isTight && styles.tightRow]}>
      <Detail13SemiBold color={labelColor} style={styles.label}>
        {buttonLabel}
      </Detail13SemiBold>
      <Icon width={20} height={20} fillColor={labelColor} />
    </Touchable>
    {!isLast && (
      <HorizontalLine
        color={gray10}
        borderTopWidth={variant === PopOverVariant.Statistics ? 6 : 1}
      />
    )}
  </>
)

interface PopOverProps {
  rows: readonly PopOverEntry[]
  /** Reduces the spacing when there is too little room. If that is not enough, the card scrolls. */
  isTight?: boolean
  /** Starts scrolled to the last entry. */
  startsAtEnd?: boolean
}

/** The card with a row's menu. */
export const PopOver = ({ rows, isTight = false, startsAtEnd }: PopOverProps) => (
  <View style={styles.card}>
    <CuedScrollView startsAtEnd={startsAtEnd}>
      {rows.map((row, index) => (
        <PopOverRow
          key={row.buttonLabel}
          {...row}
          isLast={index === rows.length - 1}
          isTight={isTight}
        />
      ))}
    </CuedScrollView>
  </View>
)

/**
 * Tight rows have a vertical padding of 9 instead of 14, which saves 10 per entry. The card may
 * shrink below its content, which leaves the rest to the scroll view. Its width stays between 160
 * and 240.
 */
const styles = StyleSheet.create({
  card: {
    ...cardOutline,
    flexShrink: 1,
    minWidth: HOME_TABLE_ITEM_POP_OVER_WIDTH,
    maxWidth: 1.5 * HOME_TABLE_ITEM_POP_OVER_WIDTH,
    marginVertical: 4,
    borderRadius: 12,
    backgroundColor: white,
    // In the dark theme, a thin border separates the card from the rows.
    borderWidth: isLightTheme ? 0 : StyleSheet.hairlineWidth,
    borderColor: gray20,
    overflow: 'hidden',
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingVertical: 14,
    paddingHorizontal: 12,
  },
  tightRow: { paddingVertical: 9 },
  label: { flexGrow: 1, flexShrink: 1 },
})
