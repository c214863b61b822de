import { addYears } from 'date-fns/addYears'
import equal from 'fast-deep-equal'
import { pickFields } from '#/domain/changes'
import { addDays, dayNumber } from '#/domain/dates'
import type { StoredValues } from '#/domain/record'
import { getEffectiveTemplate, orderTemplates } from './routine-template-versioning'

interface Version<Self> {
  readonly id: string
  readonly validAfter: Date
  generateId(): string
  data(): StoredValues
  publicData(): StoredValues
  copyWith(changes: object): Self
}

/** New settings for the days from one to another, both included. */
export interface VersionEdit<Item> {
  edited: Item
  /** The names of the settings that the person has changed; of a map, `name.entry`. */
  changed: readonly string[]
  /** Who changes none gives all the days what the form shows, where these versions had another. */
  seen: readonly Item[]
  from: Date
  to: Date
  /** What was done later to a version, on another phone: of two changes of one setting it holds. */
  isOverruled?(version: Item, name: string): boolean
}

/** The last day of an edit that holds from a day on. */
export const openEnd = (day: Date): Date => addYears(day, 10)

/** Half of one makes no sense with half of another. */
const UNITS = [
  [
    'recurrenceTimes',
    'recurrenceFrequency',
    'recurrenceInterval',
    'recurrenceDay',
    'recurrenceMonthDay',
    'recurrenceMonth',
    'recurrenceStartedAt',
  ],
  ['isAlarmEnabled', 'isSoundAlarm', 'alarmTime', 'alarmOffset'],
  // A title begins with the emoji.
  ['title', 'icon'],
]
const NO_SETTINGS = ['userUid', 'validAfter', 'order', 'lastEdits', 'createdAt', 'updatedAt']

const isMap = (value: unknown): value is StoredValues => value?.constructor === Object

const changedNames = (before: StoredValues, after: StoredValues): string[] =>
  Object.keys({ ...before, ...after }).filter(name => !equal(before[name], after[name]))

/** The names of the settings that differ, with those that belong to them. */
export function changedSettings(before: StoredValues, after: StoredValues): string[] {
  const changed = changedNames(before, after).filter(
    name => name in after && !NO_SETTINGS.includes(name),
  )
  const names = changed.flatMap(name => {
    const [old, now] = [before[name], after[name]]
    if (isMap(old) && isMap(now)) return changedNames(old, now).map(entry => `${name}.${entry}`)
    return UNITS.find(unit => unit.includes(name)) ?? [name]
  })
  return [...new Set(names)]
}

/** What a person has changed in a form since it opened: another phone may have changed the rest. */
export const pickChangedSettings = <Settings extends object>(opened: object, settings: Settings) =>
  pickFields(
    settings,
    changedSettings(opened as StoredValues, settings as StoredValues).map(name =>
      name.replace(/\..*/, ''),
    ),
  ) as Partial<Settings>

/** The values of a version with the named ones of an edited version. */
function pickSettings(version: object, edited: object, names: readonly string[]): StoredValues {
  const picked = pickFields(edited, names)
  const [old, now] = [version, edited] as StoredValues[]
  for (const name of names.filter(each => each.includes('.'))) {
    const [map = '', entry = ''] = name.split(/\.(.*)/s)
    const { [entry]: _, ...others } = (picked[map] ?? old![map]) as StoredValues
    const value = (now![map] as StoredValues)[entry]
    picked[map] = value === undefined ? others : { ...others, [entry]: value }
  }
  return picked
}

/**
 * The versions after an edit. An edit of one day ends at midnight: what held before returns the next
 * day, unless another version begins then anyway. What another phone has changed meanwhile stays,
 * and so do the versions themselves that the edit does not touch. What was written in secret is so on
 * all days that it comes to.
 */
export function editVersions<Item extends Version<Item>>(
  stored: readonly Item[],
  { edited, changed, seen, from, to, isOverruled }: VersionEdit<Item>,
): Item[] {
  const inEffect = getEffectiveTemplate({ allTemplates: stored, selectedDate: from })
  if (!inEffect) return [...stored]
  const startingOn = (day: Date) => {
    const started = inEffect.copyWith({ validAfter: day })
    return started.copyWith({ id: started.generateId() })
  }
  const begun = [from, ...(dayNumber(from) === dayNumber(to) ? [addDays(from, 1)] : [])]
    .filter(day => !stored.some(({ validAfter }) => dayNumber(validAfter) === dayNumber(day)))
    .map(startingOn)

  const hidden = changedNames(edited.data(), edited.publicData())
  const results: Item[] = []
  for (const version of orderTemplates([...stored, ...begun]).reverse()) {
    const day = dayNumber(version.validAfter)
    const isEdited = day >= dayNumber(from) && day <= dayNumber(to)
    const saw = getEffectiveTemplate({ allTemplates: seen, selectedDate: version.validAfter })
    const settings =
      changed.length > 0 ? changed : changedSettings((saw ?? inEffect).data(), edited.data())
    const names = settings.filter(name => !isOverruled?.(version, name))
    const secrecy = names.some(name => hidden.includes(name)) ? ['isSecret'] : []
    const next = isEdited
      ? version.copyWith(pickSettings(version, edited, [...names, ...secrecy, 'updatedAt']))
      : version
    const former = results.at(-1)
    // One that brings nothing new any more goes.
    const isBare = former && changedSettings(former.data(), next.data()).length === 0
    if (isBare && (isEdited || begun.includes(version))) continue
    results.push(changedSettings(version.data(), next.data()).length > 0 ? next : version)
  }
  return results
}
