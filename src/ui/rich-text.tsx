import type { ReactNode } from 'react'
import { Text } from './typography'

type Tags = Record<string, (part: ReactNode) => ReactNode>

const bold = (part: ReactNode) => <Text fontWeight="bold">{part}</Text>

interface RichTextProps {
  /** A translated text with marked parts: "<green>3</green> days". */
  text: string
  /**
   * How to render the part between `<name>` and `</name>`, or what stands in the place of `<name/>`.
   * `bold` needs no entry.
   */
  tags?: Tags
}

const marked = /<(\w+)(?:\s*\/>|>([\s\S]*?)<\/\1>)/

/** Lies inside a text component, which gives it size and colour. */
export function RichText({ text, tags = {} }: RichTextProps): ReactNode {
  const match = text.match(marked)
  if (!match) return text
  const [whole, name = '', part] = match
  const known: Tags = { bold, ...tags }
  // A title filled into the text may look like a tag, even like `<valueOf/>`.
  const render = Object.hasOwn(known, name) ? known[name] : undefined
  const start = match.index ?? 0
  const inner = part === undefined ? undefined : <RichText text={part} tags={tags} />
  // Outside a text component a phone refuses even an empty string, hence the nulls.
  const rest = text.slice(start + whole.length)
  return (
    <>
      {text.slice(0, start) || null}
      {render ? render(inner) : (inner ?? whole)}
      {rest ? <RichText text={rest} tags={tags} /> : null}
    </>
  )
}
