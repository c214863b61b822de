/**
 * Tracks which edits a document already contains. Only the last edit of each device is stored,
 * because a device's edits arrive in order. So an edit counts once, even if it is sent twice or
 * applied to a server response that already contains it.
 */
import { type Field, withDefault } from './record'
import { asText } from './typed-fields'

/** Identifies an edit. `number` is a time in milliseconds that only increases on each device. */
export interface Stamp {
  device: string
  number: number
}

export interface Stamped<Edit> extends Stamp {
  edit: Edit
}

/** Fields that people do not fill in. */
export type Bookkeeping = 'createdAt' | 'updatedAt' | 'lastEdits'

export type LastEdits = Readonly<Record<string, number>>

/** The devices that have been inactive for longest are removed. */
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

/** A field for record classes whose edits are tracked. Stored as a single text. */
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

/** Whether another device has made a later edit, according to the devices' clocks. */
export const isEditedSince = ({ lastEdits }: Edited, { device, number }: Stamp): boolean =>
  Object.entries(lastEdits).some(([other, last]) => other !== device && last > number)

export const withStamp = <Thing extends Editable<Thing>>(
  thing: Thing,
  { device, number }: Stamp,
): Thing => {
  const others = Object.entries(thing.lastEdits)
    .filter(([other]) => other !== device)
    .sort(([, one], [, other]) => other - one)
    .slice(0, MOST_DEVICES - 1)
  // Always keeps this device, even if the edit is old. A retry would otherwise count again.
  return thing.copyWith({ lastEdits: Object.fromEntries([[device, number], ...others]) })
}

/**
 * Applies the missing edits in order, or returns the same object if none are missing. The
 * optimistic update on the device and the stored result both come from this function.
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
