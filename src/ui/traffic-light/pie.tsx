import Svg, { Circle } from 'react-native-svg'

interface PieProps {
  size: number
  /** From 0 to 1. Higher values fill the whole circle. */
  share: number
  color: string
  restColor: string
}

/** A disc filled clockwise from the top, drawn as a ring so thick that it has no hole. */
export function Pie({ size, share, color, restColor }: PieProps) {
  const radius = size / 4
  const around = 2 * Math.PI * radius
  const filled = around * Math.min(1, Math.max(0, share))
  return (
    <Svg width={size} height={size} aria-hidden>
      <Circle cx={size / 2} cy={size / 2} r={size / 2} fill={restColor} />
      <Circle
        cx={size / 2}
        cy={size / 2}
        r={radius}
        fill="none"
        stroke={color}
        strokeWidth={size / 2}
        strokeDasharray={[filled, around]}
        transform={`rotate(-90 ${size / 2} ${size / 2})`}
      />
    </Svg>
  )
}
