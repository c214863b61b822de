import { Platform } from 'react-native'
import { gray100 } from '#/ui/colors'
import { Text } from '#/ui/typography'

/** Text fonts of some computers have colourless faces that a browser would take first. */
const fontFamily = Platform.OS === 'web' ? 'var(--emoji), emoji' : undefined

/** One emoji as a picture, whatever the size of the phone's texts. */
export const Emoji = ({ children, size }: { children: string; size: number }) => (
  <Text
    allowFontScaling={false}
    style={{ fontSize: size, lineHeight: size * 1.3, color: gray100, fontFamily }}
  >
    {children}
  </Text>
)
