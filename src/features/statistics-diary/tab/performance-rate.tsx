/*
 * Draws a ratio as a horizontal gradient bar with a percent scale beneath it. The bar and its
 * marks are hidden behind one spoken label, which repeats the heading with the rounded percentage.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { StyleSheet, View } from 'react-native'
import { t } from '#/localization/translation'
import { gray20, gray30, gray70, gray90, ownColors } from '#/ui/colors'
import { Headline4, Paragraph4 } from '#/ui/typography'

/**
 * Each number is both the label of a mark and its left offset in percent of the scale.
 */
const TICKS = [20, 40, 60, 80]
const GRADIENT = ['rgba(45, 204, 112, 0.1)', 'rgba(45, 204, 112, 0.75)'] as const

/** The share of green days in the month. */
export function PerformanceRate({ ratio }: { ratio: number }) {
  // The ratio is expected from 0 to 1. For 0.456 the label says 46%, while the bar is filled to
  // 45.6%.
  const title = t('STATISTICS_SCREEN_PERFORMANCE_RATE_TITLE')
  return (
    <View style={styles.rate}>
      <Headline4 role="heading" color={gray90}>
        {title}
      </Headline4>
      <View
        role="img"
        accessible
        aria-label={`${title}: ${Math.round(100 * ratio)}%`}
        style={styles.scale}
      >
        <View style={styles.track}>
          <LinearGradient
            colors={GRADIENT}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 0 }}
            style={[styles.fill, { width: `${100 * ratio}%` }]}
          />
        </View>
        {TICKS.map(percent => (
          <View key={percent} style={[styles.mark, { left: `${percent}%` }]}>
            <View style={styles.tick} />
            <Paragraph4 color={gray70}>{percent}</Paragraph4>
          </View>
        ))}
      </View>
    </View>
  )
}

/**
 * A mark is 40 wide and shifted left by half of that, so its center, and not its edge, sits at the
 * percentage.
 */
const styles = StyleSheet.create({
  rate: { gap: 12 },
  scale: { height: 44, paddingTop: 8 },
  track: { ...ownColors, height: 11, borderRadius: 6, backgroundColor: gray20, overflow: 'hidden' },
  fill: { height: '100%', borderRadius: 6 },
  mark: { position: 'absolute', top: 0, width: 40, marginLeft: -20, alignItems: 'center', gap: 18 },
  tick: { width: 1, height: 5, backgroundColor: gray30 },
})
