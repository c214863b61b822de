/*
 * Lays out one padded block of the statistics screen, with an optional heading above its children.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { gray5, gray90 } from '#/ui/colors'
import { Title17Bold } from '#/ui/text-presets'

interface SectionProps {
  title?: string
  /**
   * Drops the thick line at the bottom, which otherwise sets the block off from the next one.
   */
  isLast?: boolean
  children: ReactNode
}

export const Section = ({ title, isLast, children }: SectionProps) => (
  <View style={[styles.section, !isLast && styles.divided]}>
    {!!title && (
      <Title17Bold role="heading" color={gray90}>
        {title}
      </Title17Bold>
    )}
    {children}
  </View>
)

const styles = StyleSheet.create({
  section: { gap: 12, padding: 20 },
  divided: { borderBottomWidth: 8, borderColor: gray5 },
})
