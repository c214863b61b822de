/*
 * Provides the common frame for charts: number axis, grid lines, slot labels and a placeholder of
 * the same height. The frame measures its own width, builds a scale from it and passes that to
 * `children`, which draws the data. Grid lines and labels use the same scale, so they line up with
 * the data.
 */
import { useAtomValue } from 'jotai'
import { type ReactNode, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { languageAtom } from '#/localization/atoms'
import { t } from '#/localization/translation'
import { gray10, gray60 } from '#/ui/colors'
import { PelkoDefaultIcon } from '#/ui/icons'
import { Loading } from '#/ui/screen/loaded'
import { Paragraph2, Paragraph6, type TypographyProps } from '#/ui/typography'

export const PLOT_HEIGHT = 140
/**
 * Half of this is the axis's negative margin, which centres the outer numbers on the top and
 * bottom grid lines instead of placing them inside the plot.
 */
const LINE_HEIGHT = 15
const LABEL_WIDTH = 64

/** Converts slots and values to positions, measured from the plot's top left corner. */
interface Scale {
  width: number
  slotWidth: number
  /** The middle of a slot. */
  x(slot: number): number
  /**
   * Larger values give smaller positions, because the screen's y axis points down. Values beyond
   * the outer ticks are held at the plot's edge.
   */
  y(value: number): number
}

/**
 * Rounds to at most two decimals in the app's language: 1234.567 becomes 1,234.57 in English.
 */
export function useFormatNumber() {
  const language = useAtomValue(languageAtom)
  return (value: number) => value.toLocaleString(language, { maximumFractionDigits: 2 })
}

/** A small text, centred on `x`. Screen readers read the data points instead. */
export const ChartLabel = ({ x, top, ...text }: TypographyProps & { x: number; top: number }) => (
  <Paragraph6
    aria-hidden
    allowFontScaling={false}
    color={gray60}
    textAlign="center"
    {...text}
    style={[styles.label, { top, left: x - LABEL_WIDTH / 2 }]}
  />
)

/**
 * Ticks and non-empty labels also serve as React keys, so neither may contain duplicates.
 */
interface ChartFrameProps {
  /** The values of the grid lines, from the bottom up. */
  ticks: number[]
  /** One for each slot. Empty labels are not shown. */
  labels: string[]
  /**
   * Called only once the width is known, so it need not handle a width of 0.
   */
  children(scale: Scale): ReactNode
}

/** A chart's grid and axes, as wide as its parent. */
export function ChartFrame({ ticks, labels, children }: ChartFrameProps) {
  const formatNumber = useFormatNumber()
  const [width, setWidth] = useState(0)
  // At least two different ticks are needed, or `y` divides by zero. They should also be evenly
  // spaced, because the axis spreads its numbers evenly while the lines follow the scale.
  const [bottom, top] = [ticks[0], ticks[ticks.length - 1]]
  // The labels set the number of slots, so a slot without text still needs an empty string. At 350
  // wide, 7 labels give slots of 50, with the first middle at 25.
  const slotWidth = width / labels.length
  // With ticks 0, 5 and 10, the value 7.5 lies a quarter of the way down: 140 * 0.25 = 35.
  const scale: Scale = {
    width,
    slotWidth,
    x: slot => (slot + 0.5) * slotWidth,
    y: value => PLOT_HEIGHT * Math.min(1, Math.max(0, (top - value) / (top - bottom))),
  }
  return (
    <View style={styles.chart}>
      <View aria-hidden style={styles.axis}>
        {ticks.map(tick => (
          <Paragraph6 key={tick} allowFontScaling={false} color={gray60} textAlign="right">
            {formatNumber(tick)}
          </Paragraph6>
        ))}
      </View>
      <View onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)} style={styles.plot}>
        {ticks.map(tick => (
          <View key={tick} style={[styles.line, { top: scale.y(tick) }]} />
        ))}
        {width > 0 && children(scale)}
        {labels.map(
          (label, slot) =>
            !!label && (
              <ChartLabel key={label} x={scale.x(slot)} top={PLOT_HEIGHT + 8}>
                {label}
              </ChartLabel>
            ),
        )}
      </View>
    </View>
  )
}

/** Replaces a chart that is loading or empty. */
export const NoChart = ({ isLoading }: { isLoading: boolean }) => (
  <View style={styles.none}>
    {isLoading ? (
      <Loading />
    ) : (
      <>
        <PelkoDefaultIcon width={42} height={42} />
        <Paragraph2 color={gray60}>
          {t('ROUTINE_STATISTICS_CHART_EMPTY_WRAPPER_PARAGRAPH')}
        </Paragraph2>
      </>
    )}
  </View>
)

/**
 * The labels hang below the plot, in the bottom padding of `chart`. The 44 in `none` equals that
 * chart's vertical padding, 20 + 24, so the layout does not jump when data arrives.
 */
const styles = StyleSheet.create({
  chart: { flexDirection: 'row', gap: 10, paddingTop: 20, paddingBottom: 24, paddingRight: 8 },
  axis: {
    flexDirection: 'column-reverse',
    justifyContent: 'space-between',
    marginVertical: -LINE_HEIGHT / 2,
  },
  plot: { flex: 1, height: PLOT_HEIGHT },
  line: { position: 'absolute', left: 0, right: 0, height: 1, backgroundColor: gray10 },
  label: { position: 'absolute', width: LABEL_WIDTH, pointerEvents: 'none' },
  none: { height: PLOT_HEIGHT + 44, alignItems: 'center', justifyContent: 'center', gap: 8 },
})
