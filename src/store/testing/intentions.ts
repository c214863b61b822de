/**
 * Records what a person did on two phones, and so what both must show in the end. It is not enough
 * that the phones agree, since both can have lost something.
 *
 * - **Lists** are edited on both phones: the lines of a text, or a goal's habits. Each line must be
 *   there once, unless the person has changed or deleted it.
 * - **Values** are edited on one phone each, because the last edit wins, and the order of edits on
 *   two phones is not certain.
 * - **Places** in the order are also edited on one phone each: a phone moves only its own habits
 *   and groups, whose names begin with its letter.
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
  /** Deleted items. */
  readonly gone: string[] = []

  /** Records a list before and after the person changed it. */
  edit(name: string, shown: readonly string[], left: readonly string[]): void {
    const erased = shown.filter(line => !left.includes(line))
    const written = left.filter(line => !shown.includes(line))
    const others = (this.lists[name] ?? []).filter(line => !erased.includes(line))
    this.lists[name] = [...others, ...written]
  }

  /** What every phone must show in the end. */
  expected() {
    const { values, places, lists } = this
    return { values, places, lists: sorted(lists), gone: [] }
  }

  /** The same facts, as a phone shows them. */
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
