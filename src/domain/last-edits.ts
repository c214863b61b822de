/**
 * Which edits a stored thing contains: of each device the last one, since its edits come in their
 * order. An edit that is sent twice, or laid over an answer that has it already, so counts once:
 * nobody has to guess from texts or times.
 */
import { type Field, withDefault } from './record'
import { asText } from './typed-fields'

/** Names an edit. A device's numbers rise; they are times, in milliseconds. */
export interface Stamp {
  device: string
  number: number
}

export interface Stamped<Edit> extends Stamp {
  edit: Edit
}

/** The fields of a record that no person fills. */
export type Bookkeeping = 'createdAt' | 'updatedAt' | 'lastEdits'

export type LastEdits = Readonly<Record<string, number>>

/** The devices that have been silent for longest are forgotten. */
const MOST_DEVICES = 10

export const readLastEdits = (stored: unknown): LastEdits =>
  Object.fromEntries(
    asText(stored)
      .split(' ')
      .map(entry => entry.split(':'))
      .flatMap(([device, number]) => (device && Number(number) ? [[device, Number(number)]] : [])),
  )

export const writeLastEdits = (edits: LastEdits): string =>
  Object.entries(edits)
    .map(([device, number]) => `${device}:${number}`)
    .join(' ')

/** The field of a record class whose documents are edited in this way. It is stored as one text. */
export const lastEdits = (): Field<LastEdits> & { initial: LastEdits } => ({
  ...withDefault<LastEdits>({}),
  read: readLastEdits,
  write: writeLastEdits,
  toCache: writeLastEdits,
  fromCache: readLastEdits,
  fromWidget: readLastEdits,
})

interface Edited {
  readonly lastEdits: LastEdits
}

interface Editable<Self> extends Edited {
  copyWith(changes: { lastEdits: LastEdits }): Self
}

export const hasEdit = ({ lastEdits }: Edited, { device, number }: Stamp): boolean =>
  number <= (lastEdits[device] ?? 0)

/** Another phone has edited it later, by the phones' clocks. */
export const isEditedSince = ({ lastEdits }: Edited, { device, number }: Stamp): boolean =>
  Object.entries(lastEdits).some(([other, last]) => other !== device && last > number)

export const withStamp = <Thing extends Editable<Thing>>(
  thing: Thing,
  { device, number }: Stamp,
): Thing => {
  const newestFirst = Object.entries({ ...thing.lastEdits, [device]: number }).sort(
    ([, one], [, other]) => other - one,
  )
  return thing.copyWith({ lastEdits: Object.fromEntries(newestFirst.slice(0, MOST_DEVICES)) })
}

/**
 * The thing with those edits that it lacks, in their order; without any, the same object. What is
 * shown before the cloud has heard of them and what is stored then come from this alike.
 */
export function withEdits<Thing extends Editable<Thing>, Edit>(
  thing: Thing,
  edits: readonly Stamped<Edit>[],
  change: (thing: Thing, edits: Edit[], stamped: readonly Stamped<Edit>[]) => Thing,
): Thing {
  const lacking = edits.filter(edit => !hasEdit(thing, edit))
  if (lacking.length === 0) return thing
  const changed = change(
    thing,
    lacking.map(({ edit }) => edit),
    lacking,
  )
  return lacking.reduce<Thing>(withStamp, changed)
}
