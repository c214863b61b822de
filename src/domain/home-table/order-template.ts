import { formatDateId } from '#/domain/dates'
import { safeParseJSON } from '#/domain/json'
import { lastEdits } from '#/domain/last-edits'
import { day, type Field, instant, recordClass } from '#/domain/record'
import { asTexts, text, texts } from '#/domain/typed-fields'

/** A routine's id, or a group: its own id, followed by the ids of its routines. */
export type OrderedEntry = string | string[]

const parseEntry = (stored: string): OrderedEntry => {
  const group = stored.startsWith('[') ? asTexts(safeParseJSON(stored)) : []
  return group.length > 0 ? group : stored
}

/** The database does not support nested lists, so a group is stored as JSON text. */
const orderedEntries: Field<OrderedEntry[]> = {
  read: stored => asTexts(stored).map(parseEntry),
  write: entries =>
    entries.map(entry => (typeof entry === 'string' ? entry : JSON.stringify(entry))),
  toCache: entries => orderedEntries.write(entries),
  fromCache: (cached, whole) => orderedEntries.read(cached, whole),
  fromWidget: (cached, whole) => orderedEntries.read(cached, whole),
}

const orderTable = <Entries>(orderedIds: Field<Entries>) =>
  recordClass({
    readError: 'no data',
    id: (_given, { date }) => formatDateId(date),
    fields: {
      orderedIds,
      date: day(),
      userUid: text(),
      lastEdits: lastEdits(),
      createdAt: instant(),
      updatedAt: instant(),
    },
  })

/** The order of routines and groups from its date on, until the next template. */
export class OrderTemplate extends orderTable(orderedEntries) {
  generateId(): string {
    return this.id
  }
}

/** The order of one day's to-dos. */
export class TodoOrderTemplate extends orderTable(texts()) {
  generateId(): string {
    return this.id
  }
}

const NEVER = new Date(0)

type Stamped = { createdAt: Date; updatedAt: Date }

/** For the placeholder of a missing order. `isKnown`: the cloud confirms that no order exists. */
export const placeholderTimes = (isKnown: boolean): Stamped => ({
  createdAt: isKnown ? new Date() : NEVER,
  updatedAt: NEVER,
})

const isPlaceholder = ({ updatedAt }: Stamped): boolean => updatedAt <= NEVER

/** Whether the cloud can contain an order that this device lacks. Do not edit this placeholder. */
export const isUnknownOrder = (order: Stamped): boolean =>
  isPlaceholder(order) && order.createdAt <= NEVER
