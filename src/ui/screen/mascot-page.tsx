import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { OutlineButton } from '#/ui/buttons'
import { gray20, gray80 } from '#/ui/colors'
import { Headline5 } from '#/ui/typography'

interface MascotPageProps {
  mascot: ReactNode
  children: ReactNode
  button?: { label: string; onPress(): void }
}

/** Shown instead of content that is missing or failed to load. */
export const MascotPage = ({ mascot, children, button }: MascotPageProps) => (
  <View style={styles.page}>
    {mascot}
    {children}
    {button && (
      <OutlineButton borderColor={gray20} padding="10px 24px" onPress={button.onPress}>
        <Headline5 color={gray80}>{button.label}</Headline5>
      </OutlineButton>
    )}
  </View>
)

const styles = StyleSheet.create({
  page: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 20,
    padding: 32,
  },
})
