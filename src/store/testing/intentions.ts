/**
 * What a person has done on two phones, and so what must stand in the end, whichever phone they
 * look at. That the phones agree proves little: they can agree on a loss.  - **Lists** are changed
 * on both phones: texts, which consist of lines, or a goal's habits. Each line that the person has
 * written stands there once, unless they have changed or erased it since. - Of **values** the last
 * one holds. Which that is nobody can say of two phones that hear late of each other, so each value
 * is changed on one phone alone. - The same goes for **places**: each phone arranges its own habits
 * and groups, whose names begin with its letter. Between them stand those of the other phone.
 */
import type { OrderedEntry } from '#/domain/home-table/order-template'
import type { Shown } from './phone/look'

const ownerOf = (entry: OrderedEntry) => /^([ab])\d/.exec([entry].flat()[0]!)?.[1]

const pickKnown = <Value>(all: Record<string, Value>, known: object) =>
  Object.fromEntries(Object.keys(known).map(name => [name, all[name]]))

const sorted = (lists: Record<string, readonly string[] | undefined>) =>
  Object.fromEntries(Object.entries(lists).map(([name, lines = []]) => [name, lines.toSorted()]))

export class Intentions {
  readonly values: Record<string, unknown> = {}
  readonly places: Record<string, OrderedEntry[]> = { a: [], b: [] }
  private readonly lists: Record<string, string[]> = {}
  /** What was deleted. */
  readonly gone: string[] = []

  /** A list as the phone showed it when the person began to change it, and as they left it. */
  edit(name: string, shown: readonly string[], left: readonly string[]): void {
    const erased = shown.filter(line => !left.includes(line))
    const written = left.filter(line => !shown.includes(line))
    const others = (this.lists[name] ?? []).filter(line => !erased.includes(line))
    this.lists[name] = [...others, ...written]
  }

  /** The end as the person has every right to expect it. */
  expected() {
    const { values, places, lists } = this
    return { values, places, lists: sorted(lists), gone: [] }
  }

  /** The same as a phone shows it. */
  seenIn({ values, lists, order, rows }: Shown) {
    const arrangedOn = (letter: string) => order.filter(entry => ownerOf(entry) === letter)
    const present = [...Object.keys(values), ...rows]
    return {
      values: pickKnown(values, this.values),
      places: { a: arrangedOn('a'), b: arrangedOn('b') },
      lists: sorted(pickKnown(lists, this.lists)),
      gone: this.gone.filter(id => present.includes(id)),
    }
  }
}
