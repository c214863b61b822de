import { set } from 'date-fns/set'
import { StyleSheet, View } from 'react-native'
import { t } from '#/localization/translation'
import { gray60 } from '#/ui/colors'
import { Paragraph1 } from '#/ui/typography'
import { WheelPicker } from './wheel-picker'

const numbers = (length: number) => Array.from({ length }, (_, at) => String(at).padStart(2, '0'))
const HOURS = numbers(24)
const SIXTY = numbers(60)

interface WheelProps {
  name: string
  options: string[]
  value: number
  onChange(value: number): void
  unit?: string
}

const Wheel = ({ name, options, value, onChange, unit }: WheelProps) => (
  <>
    <WheelPicker
      aria-label={name}
      options={options}
      selected={value}
      onSelect={onChange}
      sideRows={2}
      fontSize={22}
    />
    {!!unit && (
      <Paragraph1 aria-hidden color={gray60} style={styles.unit}>
        {unit}
      </Paragraph1>
    )}
  </>
)

/** Two wheels for the time of day. They keep the date of `value`. */
export const TimeWheel = ({ value, onChange }: { value: Date; onChange(value: Date): void }) => (
  <View style={styles.wheels}>
    <Wheel
      name={t('COMMON_WHEEL_HOURS')}
      options={HOURS}
      value={value.getHours()}
      onChange={hours => onChange(set(value, { hours }))}
      unit=":"
    />
    <Wheel
      name={t('COMMON_WHEEL_MINUTES')}
      options={SIXTY}
      value={value.getMinutes()}
      onChange={minutes => onChange(set(value, { minutes }))}
    />
  </View>
)

/** Three wheels for a duration of less than a day, in seconds. */
export function DurationWheel({
  value,
  onChange,
}: {
  value: number
  onChange(value: number): void
}) {
  const wheels = [
    { name: t('COMMON_WHEEL_HOURS'), unit: t('COMMON_HOUR'), options: HOURS, seconds: 3_600 },
    { name: t('COMMON_WHEEL_MINUTES'), unit: t('COMMON_MINUTES'), options: SIXTY, seconds: 60 },
    { name: t('COMMON_WHEEL_SECONDS'), unit: t('COMMON_SECONDS'), options: SIXTY, seconds: 1 },
  ]
  return (
    <View style={styles.wheels}>
      {wheels.map(({ seconds, ...wheel }) => {
        const shown = Math.floor(value / seconds) % wheel.options.length
        return (
          <Wheel
            key={seconds}
            {...wheel}
            value={shown}
            onChange={next => onChange(value + (next - shown) * seconds)}
          />
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({
  unit: { flexShrink: 0 },
  wheels: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4 },
})
