import type { ReactNode } from 'react'
import { Platform, Text, type TextProps, type TextStyle } from 'react-native'
import { MAX_FONT_SCALE } from './font-face'

const balanced = { textWrap: 'balance' } as TextStyle
const block = { display: 'block' } as unknown as TextStyle

/** A browser wants one length for all lines of a text, but a line may be meant to end early. */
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
 * The text under both type scales. Headings and centred texts break into lines of about one length;
 * no other ends with a lone word, which in a browser public/index.html sees to.
 * The header holds a screen's first heading. Where it has no title, one on the screen takes level 1.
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
