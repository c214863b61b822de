/** What the settings' screens and sheets have in common. */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { type Resources, resourceRef } from '#/assets/resources'
import { gray90 } from '#/ui/colors'
import { Image } from '#/ui/image'
import { Switch } from '#/ui/inputs'
import { Paragraph1 } from '#/ui/typography'

interface SwitchRowProps {
  label: string
  color?: string
  /** Stands right behind the label. */
  hint?: ReactNode
  checked: boolean
  onChange(): void
}

export const SwitchRow = ({ label, color = gray90, hint, ...control }: SwitchRowProps) => (
  <View style={styles.switchRow}>
    <View style={styles.label}>
      <Paragraph1 color={color} style={styles.text}>
        {label}
      </Paragraph1>
      {hint}
    </View>
    <Switch aria-label={label} {...control} />
  </View>
)

interface MascotProps {
  picture: keyof Resources
  width: number
  height?: number
}

export const Mascot = ({ picture, width, height = width }: MascotProps) => (
  <Image
    source={resourceRef.current[picture]}
    contentFit="contain"
    style={{ width, height, alignSelf: 'center' }}
  />
)

const styles = StyleSheet.create({
  switchRow: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 12 },
  label: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 6 },
  text: { flexShrink: 1 },
})
