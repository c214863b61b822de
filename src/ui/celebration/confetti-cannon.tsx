import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated from 'react-native-reanimated'
import { LIGHT_COLORS } from '#/ui/colors'
import { isMotionReduced } from '#/ui/reduced-motion'
import { type Slot, useSlot } from './slot'

export interface ConfettiCannonHandle {
  start(): void
}

interface ConfettiCannonProps {
  /** Milliseconds that a piece takes to fall from the top to the bottom. */
  fallDuration: number
  count?: number
  /** Milliseconds between two pieces. */
  interval?: number
  size?: number
  slot?: Slot<ConfettiCannonHandle>
}

const pieceColors = [
  LIGHT_COLORS.routineGreen60,
  LIGHT_COLORS.lightYellow30,
  LIGHT_COLORS.analyticsColor3,
  LIGHT_COLORS.analyticsColor5,
  LIGHT_COLORS.analyticsColor8,
]

interface Piece {
  id: number
  left: number
  drift: number
  turns: number
  width: number
  height: number
  color: string
  delay: number
}

const between = (least: number, most: number) => least + Math.random() * (most - least)

const makePieces = (count: number, interval: number, size: number): Piece[] =>
  Array.from({ length: count }, (_, id) => ({
    id,
    left: between(0, 100),
    drift: between(-60, 60),
    turns: between(-720, 720),
    width: between(7, 11) * size,
    height: between(7, 15) * size,
    color: pieceColors[id % pieceColors.length] ?? '',
    delay: id * interval,
  }))

interface FallingPieceProps {
  piece: Piece
  areaHeight: number
  fallDuration: number
}

const FallingPiece = ({ piece, areaHeight, fallDuration }: FallingPieceProps) => (
  <Animated.View
    style={{
      position: 'absolute',
      top: -20,
      left: `${piece.left}%`,
      width: piece.width,
      height: piece.height,
      borderRadius: piece.id % 3 === 0 ? piece.width : 2,
      backgroundColor: piece.color,
      animationName: {
        from: { transform: [{ translateX: 0 }, { translateY: 0 }, { rotate: '0deg' }] },
        to: {
          transform: [
            { translateX: piece.drift },
            { translateY: areaHeight + 40 },
            { rotate: `${piece.turns}deg` },
          ],
        },
      },
      animationDuration: fallDuration,
      animationDelay: piece.delay,
      animationTimingFunction: 'linear',
      animationFillMode: 'both',
    }}
  />
)

/** Rains confetti over its parent without blocking touches. A new start replaces all pieces. */
export function ConfettiCannon({
  fallDuration,
  count = 50,
  interval = 15,
  size = 1,
  slot,
}: ConfettiCannonProps) {
  const [areaHeight, setAreaHeight] = useState(0)
  const [rain, setRain] = useState<{ id: number; pieces: Piece[] }>()
  const [cannon] = useState<ConfettiCannonHandle>(() => ({
    start() {
      if (isMotionReduced()) return
      const id = Date.now()
      setRain({ id, pieces: makePieces(count, interval, size) })
      setTimeout(
        () => setRain(current => (current?.id === id ? undefined : current)),
        fallDuration + count * interval,
      )
    },
  }))
  useSlot(slot, cannon)

  return (
    <View
      aria-hidden
      onLayout={({ nativeEvent }) => setAreaHeight(nativeEvent.layout.height)}
      style={styles.area}
    >
      {rain?.pieces.map(piece => (
        <FallingPiece
          key={`${rain.id}-${piece.id}`}
          piece={piece}
          areaHeight={areaHeight}
          fallDuration={fallDuration}
        />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  area: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
})
