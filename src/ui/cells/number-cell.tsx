import { StyleSheet, View } from 'react-native'
import { oliveGreen90, ownColors, routineGreen100, white } from '#/ui/colors'
import { AlarmIcon } from '#/ui/icons'
import { Paragraph5 } from '#/ui/typography'
import { Cell, type CellProps } from './cell'

interface NumberCellProps extends CellProps {
  label: string
  /** Draws an alarm clock behind the number. */
  isAlarmEnabled?: boolean
}

export const NumberCell = ({ label, isAlarmEnabled = false, style, ...rest }: NumberCellProps) => (
  <Cell {...rest} style={[styles.cell, style]}>
    <View style={styles.box}>
      {isAlarmEnabled && (
        <AlarmIcon width={24} height={24} fillColor={routineGreen100} style={styles.clock} />
      )}
      {/* The clock does not grow with the system's text size, so neither does the number on it. */}
      <Paragraph5
        maxFontSizeMultiplier={isAlarmEnabled ? 1 : 1.3}
        color={isAlarmEnabled ? white : oliveGreen90}
        style={isAlarmEnabled && styles.onClock}
      >
        {label}
      </Paragraph5>
    </View>
  </Cell>
)

const styles = StyleSheet.create({
  cell: { borderWidth: 0, backgroundColor: 'transparent' },
  box: { width: 24, height: 24, alignItems: 'center', justifyContent: 'center' },
  clock: { position: 'absolute', top: 0, left: 0 },
  onClock: { ...ownColors, fontSize: 10, lineHeight: 24, letterSpacing: -0.3 },
})
