/** Edits and erases notes and diaries, and leaves their forms open. */
import { formatDateId } from '#/domain/dates'
import { DEFAULT_TEMPLATE_LABELS } from '#/domain/diary/daily-retrospect'
import type { Chance } from '#/store/testing/chance'
import type { Intentions } from '#/store/testing/intentions'
import type { Place } from '#/store/testing/phone/texts'
import type { Hand, Steps } from './hand'

const choosePlace = ({ days, chance }: Hand): Place =>
  chance([
    { habit: chance(['a1', 'b1']), date: chance(days) },
    { todo: 'milk' },
    { diary: chance(days), question: DEFAULT_TEMPLATE_LABELS[1]! },
  ])

function nameOf(place: Place): string {
  if ('habit' in place) return `note of ${place.habit} on ${formatDateId(place.date)}`
  if ('todo' in place) return `note of ${place.todo}`
  return `${place.question} on ${formatDateId(place.diary)}`
}

/** Adds a line, or corrects, replaces or erases existing ones. */
function rewrite(lines: readonly string[], name: string, chance: Chance): string[] {
  const line = chance(lines)
  const ways = {
    add: () => [...lines, name],
    addFirst: () => [name, ...lines],
    correct: () => lines.map(one => (one === line ? `${line} ${name}` : one)),
    erase: () => lines.filter(one => one !== line),
    replaceAll: () => [name],
    eraseAll: () => [],
  }
  return chance(lines.length > 0 ? Object.values(ways) : [ways.add])()
}

export const writing = (intended: Intentions): Steps => ({
  open: hand => hand.phone.openText(choosePlace(hand)),
  async write(hand) {
    const { phone, name, chance } = hand
    const place = choosePlace(hand)
    const text = await phone.openText(place)
    if (text === undefined) return
    const shown = text === '' ? [] : text.split('\n')
    const left = rewrite(shown, name, chance)
    if (await phone.saveText(place, left.join('\n'))) intended.edit(nameOf(place), shown, left)
  },
})
