import { StyleSheet } from 'react-native'
import { PlatformText } from '#/ui/platform-text'

/** For screen readers, on screens without a visible heading. */
export const UnseenHeading = ({ text }: { text: string }) => (
  <PlatformText role="heading" aria-level={1} style={styles.heading}>
    {text}
  </PlatformText>
)

const styles = StyleSheet.create({ heading: { position: 'absolute', opacity: 0 } })
