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

/** New settings for the days from `from` to `to`, both included. */
export interface VersionEdit<Item> {
  edited: Item
  /** The names of the settings that the person has changed. For an entry of a map, `name.entry`. */
  changed: readonly string[]
  /** The versions as the person saw them. If `changed` is empty, it is derived from them. */
  seen: readonly Item[]
  from: Date
  to: Date
  /** Whether another device has edited this version later, so that what it changed stays. */
  isEditedSince?(version: Item): boolean
}

/** The last day of an edit that has no end. */
export const openEnd = (day: Date): Date => addYears(day, 10)

/** Settings that only make sense together. */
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
  // The title begins with the icon.
  ['title', 'icon'],
]
const NO_SETTINGS = ['userUid', 'validAfter', 'order', 'lastEdits', 'createdAt', 'updatedAt']

const isMap = (value: unknown): value is StoredValues => value?.constructor === Object

const changedNames = (before: StoredValues, after: StoredValues): string[] =>
  Object.keys({ ...before, ...after }).filter(name => !equal(before[name], after[name]))

/** The names of the settings that differ, and of all others in the same unit. */
export function changedSettings(before: StoredValues, after: StoredValues): string[] {
  // Looking at the recurrence already moves its start, which only matters for longer intervals.
  const isEveryTime = [before, after].every(({ recurrenceInterval }) => recurrenceInterval === 1)
  const ignored = isEveryTime ? [...NO_SETTINGS, 'recurrenceStartedAt'] : NO_SETTINGS
  const changed = changedNames(before, after).filter(
    name => name in after && !ignored.includes(name),
  )
  const names = changed.flatMap(name => {
    const [old, now] = [before[name], after[name]]
    if (isMap(old) && isMap(now)) return changedNames(old, now).map(entry => `${name}.${entry}`)
    return UNITS.find(unit => unit.includes(name)) ?? [name]
  })
  return [...new Set(names)]
}

/** Only what the person has changed in the form. Another device can have changed the rest. */
export const pickChangedSettings = <Settings extends object>(opened: object, settings: Settings) =>
  pickFields(
    settings,
    changedSettings(opened as StoredValues, settings as StoredValues).map(name =>
      name.replace(/\..*/, ''),
    ),
  ) as Partial<Settings>

/** The named settings of `edited`. Maps keep the other entries of `version`. */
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

const hidesText = (version: Version<unknown>, name: string): boolean =>
  Boolean(version.data()[name]) && version.publicData()[name] === ''

/**
 * Returns the versions after an edit. After an edit of one day, the previous settings apply again
 * from the next day on, unless another version starts then. Changes made on other devices stay, and
 * versions that the edit does not affect stay the same objects. Text from a secret version is
 * secret on all days that it is copied to, and until somebody who has read it makes it public.
 */
export function editVersions<Item extends Version<Item>>(
  stored: readonly Item[],
  { edited, changed, seen, from, to, isEditedSince }: VersionEdit<Item>,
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
    const unseen = saw ? changedSettings(saw.data(), version.data()) : []
    const overruled = isEditedSince?.(version) ? unseen : []
    const held = settings.filter(name => !overruled.includes(name))
    const isRevealing = unseen.some(name => !held.includes(name) && hidesText(version, name))
    const names = held.filter(name => !(isRevealing && name === 'isSecret'))
    const secrecy = names.some(name => hidden.includes(name)) ? ['isSecret'] : []
    const next = isEdited
      ? version.copyWith(pickSettings(version, edited, [...names, ...secrecy, 'updatedAt']))
      : version
    const former = results.at(-1)
    // Leave out versions that no longer change anything.
    const isBare = former && changedSettings(former.data(), next.data()).length === 0
    if (isBare && (isEdited || begun.includes(version))) continue
    results.push(changedSettings(version.data(), next.data()).length > 0 ? next : version)
  }
  return results
}
