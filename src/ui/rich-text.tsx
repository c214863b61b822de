import type { ReactNode } from 'react'
import { Text } from './typography'

type Tags = Record<string, (part: ReactNode) => ReactNode>

const bold = (part: ReactNode) => <Text fontWeight="bold">{part}</Text>

interface RichTextProps {
  /** A translated text with marked parts: "<green>3</green> days". */
  text: string
  /** How to draw the part between `<name>` and `</name>`; `bold` needs no entry. */
  tags?: Tags
}

const marked = /<(\w+)>([\s\S]*?)<\/\1>/

/** Lies inside a text component, which gives it size and colour. */
export function RichText({ text, tags = {} }: RichTextProps): ReactNode {
  const match = text.match(marked)
  const [whole = '', name = '', part = ''] = match ?? []
  const draw = name === 'bold' ? (tags.bold ?? bold) : tags[name]
  if (!match) return text
  const start = match.index ?? 0
  const inner = <RichText text={part} tags={tags} />
  return (
    <>
      {text.slice(0, start)}
      {draw ? draw(inner) : inner}
      <RichText text={text.slice(start + whole.length)} tags={tags} />
    </>
  )
}
