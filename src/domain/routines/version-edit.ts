import { addDays, dayNumber } from '#/domain/dates'
import { setEffectiveTemplate } from './routine-template-versioning'

interface Version<Self> {
  readonly id: string
  readonly validAfter: Date
  generateId(): string
  copyWith(changes: { id?: string; validAfter?: Date }): Self
}

/**
 * An edit that holds from one day to another. When both are the same day it ends at midnight: the
 * version that was in effect returns the next day, unless another one begins then anyway.
 */
export function editVersions<Item extends Version<Item>>({
  current,
  versions,
  edited,
  from,
  to,
}: {
  /** The version in effect on the first day, before the edit. */
  current: Item
  versions: readonly Item[]
  edited: Item
  from: Date
  to: Date
}): { versions: Item[]; written: Item[]; deleted: Item[] } {
  const startingOn = (version: Item, validAfter: Date) => {
    const started = version.copyWith({ validAfter })
    return started.copyWith({ id: started.generateId() })
  }
  const nextDay = addDays(from, 1)
  const returns =
    dayNumber(from) === dayNumber(to) &&
    !versions.some(({ validAfter }) => dayNumber(validAfter) === dayNumber(nextDay))

  const template = startingOn(edited, from)
  const { effected, results } = setEffectiveTemplate({
    currentTemplates: versions,
    template,
    effectEnd: to,
  })
  const returning = returns ? [startingOn(current, nextDay)] : []
  return {
    versions: [...results, ...returning],
    written: [template, ...returning],
    deleted: effected,
  }
}
