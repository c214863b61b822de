import type { ReactNode } from 'react'
import { Platform, Text, type TextProps, type TextStyle } from 'react-native'
import { MAX_FONT_SCALE } from './font-face'

const balanced = { textWrap: 'balance' } as TextStyle
const block = { display: 'block' } as unknown as TextStyle

/** Browsers balance the lines of a whole text. Separate blocks keep short lines as they are. */
const separateLines = (text: ReactNode) =>
  typeof text === 'string' && text.includes('\n')
    ? text.split(/(?<=\n)/).map((line, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a line has no other name
        <Text key={index} style={block}>
          {line}
        </Text>
      ))
    : text

/**
 * The text component below both type scales. Headings and centred texts have lines of similar
 * length. Other texts do not end with a lone word (see public/index.html).
 * The header's title is the screen's heading of level 1. On screens without a title, another
 * heading needs `aria-level={1}`.
 */
export function PlatformText({
  textAlign,
  style,
  children,
  ...rest
}: TextProps & { textAlign?: TextStyle['textAlign'] }) {
  const isEven =
    Platform.OS === 'web' &&
    !rest.numberOfLines &&
    (rest.role === 'heading' || textAlign === 'center')
  return (
    <Text
      lineBreakStrategyIOS="standard"
      maxFontSizeMultiplier={MAX_FONT_SCALE}
      aria-level={rest.role === 'heading' ? 2 : undefined}
      {...rest}
      style={[isEven && balanced, textAlign && { textAlign }, style]}
    >
      {isEven ? separateLines(children) : children}
    </Text>
  )
}
