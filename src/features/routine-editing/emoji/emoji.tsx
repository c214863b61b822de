import { Platform } from 'react-native'
import { gray100 } from '#/ui/colors'
import { Text } from '#/ui/typography'

/** Some computers' text fonts have monochrome emoji, which browsers would prefer. */
const fontFamily = Platform.OS === 'web' ? 'var(--emoji), emoji' : undefined

/** An emoji whose size does not follow the device's font size. */
export const Emoji = ({ children, size }: { children: string; size: number }) => (
  <Text
    allowFontScaling={false}
    style={{ fontSize: size, lineHeight: size * 1.3, color: gray100, fontFamily }}
  >
    {children}
  </Text>
)
