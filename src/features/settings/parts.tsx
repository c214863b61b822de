/** Shared parts of the settings screens. */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { type Resources, resourceRef } from '#/assets/resources'
import { gray40, gray70, gray90, oliveGreen100 } from '#/ui/colors'
import { ArrowRightIcon } from '#/ui/icons'
import { Image } from '#/ui/image'
import { Switch } from '#/ui/inputs'
import { Touchable } from '#/ui/touchable'
import { Paragraph1 } from '#/ui/typography'

interface SwitchRowProps {
  label: string
  color?: string
  /** Shown directly after the label. */
  hint?: ReactNode
  checked: boolean
  /**
   * Gets no new value, so the caller has to derive it from its own state.
   */
  onChange(): void
}

/**
 * The rest of the props, checked and onChange, go straight to the switch. The label is repeated
 * there for screen readers, because the visible text is a separate element.
 */
export const SwitchRow = ({ label, color = gray90, hint, ...control }: SwitchRowProps) => (
  <View style={styles.row}>
    <View style={styles.label}>
      <Paragraph1 color={color} style={styles.text}>
        {label}
      </Paragraph1>
      {hint}
    </View>
    <Switch aria-label={label} {...control} />
  </View>
)

interface MenuRowProps {
  label: string
  /** Shown on the right: a text or a button. */
  value?: ReactNode
  color?: string
  /**
   * Follows onPress unless it is given, so a pressable row can do without the arrow.
   */
  hasArrow?: boolean
  /** Without this, the row is not a button. */
  onPress?(): void
}

/**
 * A value that is a string is wrapped in a text of one line, and anything else is rendered as it
 * is. The colour has no default because the label and the arrow fall back to different ones.
 */
export function MenuRow({ label, value, color, onPress, hasArrow = !!onPress }: MenuRowProps) {
  // A plain View takes no presses, so a row that only informs is not offered as a control.
  const Frame = onPress ? Touchable : View
  return (
    // Prevents a double press from opening a web page twice.
    <Frame {...(onPress && { onPress, countsOnce: true })} style={styles.row}>
      <Paragraph1 color={color ?? oliveGreen100} style={styles.menuLabel}>
        {label}
      </Paragraph1>
      {typeof value === 'string' ? (
        <Paragraph1 color={gray70} textAlign="right" numberOfLines={1} style={styles.value}>
          {value}
        </Paragraph1>
      ) : (
        value
      )}
      {hasArrow && <ArrowRightIcon width={18} height={18} fillColor={color ?? gray40} />}
    </Frame>
  )
}

interface MascotProps {
  picture: keyof Resources
  width: number
  height?: number
}

/**
 * The picture is square unless a height is given, and "contain" fits it into the box undistorted.
 */
export const Mascot = ({ picture, width, height = width }: MascotProps) => (
  <Image
    source={resourceRef.current[picture]}
    contentFit="contain"
    style={{ width, height, alignSelf: 'center' }}
  />
)

/**
 * A long label shrinks and wraps, which keeps the hint and the switch inside the row. A text value
 * is limited to 65% of the width, so the menu label keeps some room.
 */
const styles = StyleSheet.create({
  row: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 12 },
  label: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 6 },
  text: { flexShrink: 1 },
  menuLabel: { flexGrow: 1, flexShrink: 1 },
  value: { maxWidth: '65%' },
})
