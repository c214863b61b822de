/*
 * Gives the development pages their common layout: `Section` puts a large title above a padded
 * block, and `Sample` puts a small grey caption above a single example within it.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { gray50 } from '#/ui/colors'
import { Headline3, Paragraph4 } from '#/ui/typography'

export const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.section}>
    <Headline3>{title}</Headline3>
    {children}
  </View>
)

export const Sample = ({ name, children }: { name: string; children: ReactNode }) => (
  <View style={styles.sample}>
    <Paragraph4 color={gray50}>{name}</Paragraph4>
    {children}
  </View>
)

const styles = StyleSheet.create({
  section: { gap: 16, paddingHorizontal: 16, paddingVertical: 24 },
  sample: { gap: 6 },
})
