import { StyleSheet } from 'react-native'
import { PlatformText } from '#/ui/platform-text'

/** The name of a screen that shows none, for those who hear it. */
export const UnseenHeading = ({ text }: { text: string }) => (
  <PlatformText role="heading" aria-level={1} style={styles.heading}>
    {text}
  </PlatformText>
)

const styles = StyleSheet.create({ heading: { position: 'absolute', opacity: 0 } })
