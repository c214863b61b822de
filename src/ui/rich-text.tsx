import type { ReactNode } from 'react'
import { Text } from './typography'

type Tags = Record<string, (part: ReactNode) => ReactNode>

const bold = (part: ReactNode) => <Text fontWeight="bold">{part}</Text>

/** Only English spells out this unit, so only English needs "1 day". */
export const inSingular = (text: string): string => text.replace(/(>1<.+)days/, '$1day')

interface RichTextProps {
  /** A translated text with tags: "<green>3</green> days". */
  text: string
  /** Renders the part inside `<name>…</name>`, or replaces `<name/>`. `bold` is built in. */
  tags?: Tags
}

const marked = /<(\w+)(?:\s*\/>|>([\s\S]*?)<\/\1>)/

/** Must be inside a text component, which sets size and colour. */
export function RichText({ text, tags = {} }: RichTextProps): ReactNode {
  const match = text.match(marked)
  if (!match) return text
  const [whole, name = '', part] = match
  const known: Tags = { bold, ...tags }
  // A title that was filled into the text can look like a tag, even like `<valueOf/>`.
  const render = Object.hasOwn(known, name) ? known[name] : undefined
  const start = match.index ?? 0
  // A number is passed on as a plain text. Otherwise it could not change after the browser has
  // translated the page (docs/footguns.md).
  const inner = part && marked.test(part) ? <RichText text={part} tags={tags} /> : part
  // Outside a text component, native apps fail even on an empty string, hence the nulls.
  const rest = text.slice(start + whole.length)
  return (
    <>
      {text.slice(0, start) || null}
      {render ? render(inner) : (inner ?? whole)}
      {rest ? <RichText text={rest} tags={tags} /> : null}
    </>
  )
}
