/*
 * Draws a challenge's result as an open ring that fills with the success rate, with the count in
 * its middle, a legend below and a text with a mascot. The two counts become one ratio, which goes
 * both to the animated ring and to `describeProgress`, whose answer selects the texts, the chip's
 * colours, the mascot and whether the side pictures appear. The grey track and the filled part
 * share one path, so they cover each other exactly.
 */
import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { useAnimatedProps, useSharedValue, withTiming } from 'react-native-reanimated'
import Svg, { Path } from 'react-native-svg'
import { resourceRef } from '#/assets/resources'
import { isChallengeFinished } from '#/domain/routines/challenge'
import { t } from '#/localization/translation'
import {
  gray5,
  gray70,
  gray80,
  gray90,
  highlightColor1,
  highlightColor5,
  isLightTheme,
  LIGHT_COLORS,
  lightBlue50,
  lightGreen10,
  lightRed30,
  oliveGreen50,
  oliveGreen60,
  oliveGreen100,
} from '#/ui/colors'
import { Dot } from '#/ui/dot'
import { Image } from '#/ui/image'
import { RichText } from '#/ui/rich-text'
import {
  Body14Regular,
  Body15Regular,
  Detail13Bold,
  Heading36Bold,
  Title14Bold,
} from '#/ui/text-presets'
import { Text } from '#/ui/typography'
import { describeProgress } from './challenge-progress'

const SIZE = 212
const STROKE = 12
/**
 * Half of the stroke lies outside the radius: 100 + 6 = 106, half of the size, so the ring touches
 * the edges without being cut off.
 */
const RADIUS = (SIZE - STROKE) / 2
/** The opening of 80 degrees at the bottom of the ring. */
const GAP = (80 * Math.PI) / 180
/**
 * The ring covers 280 of 360 degrees, about 489 units here. The dashes below rely on this being
 * the true length of the path.
 */
const LENGTH = RADIUS * (2 * Math.PI - GAP)
/**
 * Half the opening lies on each side of the vertical axis. With 40 degrees a side, endX is about
 * 64 and endY about 183, so the arc runs from (42, 183) to (170, 183).
 */
const [endX, endY] = [RADIUS * Math.sin(GAP / 2), SIZE / 2 + RADIUS * Math.cos(GAP / 2)]
/**
 * The flags `1 1` select the longer way round, clockwise from the bottom left over the top. Other
 * flags would draw the short piece across the opening or mirror the arc.
 */
const arc = {
  d: `M${SIZE / 2 - endX} ${endY}A${RADIUS} ${RADIUS} 0 1 1 ${SIZE / 2 + endX} ${endY}`,
  fill: 'none',
  strokeWidth: STROKE,
  strokeLinecap: 'round',
} as const

/**
 * Reanimated can only drive `animatedProps` on a component that was wrapped like this.
 */
const AnimatedPath = Animated.createAnimatedComponent(Path)

function Ring({ ratio }: { ratio: number }) {
  // An offset of the whole length hides the stroke, so the ring fills from empty when it first
  // appears. Later changes animate from the current position.
  const unfilled = useSharedValue(LENGTH)
  useEffect(() => {
    // A ratio of 0.25 leaves an offset of about 367 and shows 122 of 489 units. The cap at 1
    // matters because a negative offset would move the dash forward and uncover the start of the
    // ring.
    unfilled.set(withTiming(LENGTH * (1 - Math.min(ratio, 1)), { duration: 1_000 }))
  }, [unfilled, ratio])
  const fill = useAnimatedProps(() => ({ strokeDashoffset: unfilled.get() }))
  return (
    <Svg aria-hidden width={SIZE} height={SIZE}>
      <Path {...arc} stroke={gray5} />
      {ratio > 0 && (
        <AnimatedPath
          {...arc}
          stroke={oliveGreen50}
          strokeDasharray={[LENGTH, 2 * LENGTH]}
          animatedProps={fill}
        />
      )}
    </Svg>
  )
}

/**
 * Each pair holds the chip's background and then its text colour. The keys must match the comments
 * from `describeProgress`, which also complete the translation key.
 */
const commentColors = {
  CONTINUE: [isLightTheme ? highlightColor1 : LIGHT_COLORS.lightRed10, LIGHT_COLORS.lightRed50],
  SUCCESS: [lightGreen10, oliveGreen100],
  COMPLETE: [highlightColor5, lightBlue50],
}

const Legend = ({ color, label, count }: { color: string; label: string; count: number }) => (
  <View style={styles.legend}>
    <Dot size={8} color={color} />
    <Body14Regular color={gray70}>{label}</Body14Regular>
    <Title14Bold color={gray90}>{count}</Title14Bold>
  </View>
)

export function ChallengeProgressRing({
  nickname,
  goalCount,
  successCount,
  ...challenge
}: Parameters<typeof isChallengeFinished>[0] & {
  nickname: string
  goalCount: number
  successCount: number
}) {
  // Without a goal the ratio is 0, because 0 / 0 gives NaN, which matches no step in
  // `describeProgress`. The ratio may exceed 1, and only the ring caps it.
  const ratio = goalCount > 0 ? successCount / goalCount : 0
  const { isGreat, title, status, mascot, comment } = describeProgress(
    isChallengeFinished(challenge),
    ratio,
  )
  const { name, width, height, raisedBy } = mascot
  const [background, color] = commentColors[comment]
  // The great titles receive a percentage, the others a plain count: 9 of 10 gives 90, but 3 of 10
  // gives 3.
  const n = isGreat ? Math.round(100 * ratio) : successCount
  const pictures = resourceRef.current
  return (
    <View style={styles.challenge}>
      <View style={styles.stage}>
        {isGreat && (
          <Image
            source={pictures.leftLargeTwinkleImage}
            contentFit="contain"
            style={styles.twinkle}
          />
        )}
        <View>
          <Ring ratio={ratio} />
          <View style={styles.centre}>
            <Text style={styles.status}>{status}</Text>
            <Heading36Bold color={gray90}>{successCount}</Heading36Bold>
            <View style={[styles.chip, { backgroundColor: background }]}>
              <Detail13Bold color={color}>
                {t(`CHALLENGE_ROUTINE_PROGRESS_COMMENT_${comment}`)}
              </Detail13Bold>
            </View>
          </View>
        </View>
        {isGreat && (
          <Image
            source={pictures.rightLargeTwinkleImage}
            contentFit="contain"
            style={styles.twinkle}
          />
        )}
      </View>
      <View style={styles.legends}>
        <Legend color={lightRed30} label={t('CHALLENGE_ACHIEVE')} count={successCount} />
        <Legend color={oliveGreen60} label={t('CHALLENGE_ACHIEVE_TARGET')} count={goalCount} />
      </View>
      <View style={styles.words}>
        <Body15Regular color={gray80} textAlign="center">
          <RichText text={t(title, { nickname, n })} />
        </Body15Regular>
        <Image
          source={pictures[name]}
          contentFit="contain"
          style={[styles.mascot, { width, height, top: -raisedBy }]}
        />
      </View>
    </View>
  )
}

/**
 * The top margin of `words` leaves 40 units for the mascot, which is raised above the box by up to
 * 36.
 */
const styles = StyleSheet.create({
  challenge: { paddingTop: 8 },
  stage: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  twinkle: { flexShrink: 1, width: 58, height: 122 },
  centre: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', gap: 2 },
  status: { fontSize: 26 },
  chip: { paddingVertical: 3, paddingHorizontal: 10, borderRadius: 14 },
  legends: { flexDirection: 'row', justifyContent: 'center', gap: 40 },
  legend: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  words: { marginTop: 40, padding: 16, borderRadius: 12, backgroundColor: gray5 },
  mascot: { position: 'absolute', right: 16 },
})
