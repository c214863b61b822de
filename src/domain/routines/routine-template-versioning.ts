import { dayNumber } from '#/domain/dates'

/**
 * What a person edits of a routine or a group is kept in dated versions. Each holds from its
 * `validAfter` day until the next one's; there is one document per day, named `generateId()`.
 */
interface Version {
  readonly validAfter: Date
  generateId(): string
}

/** Newest first, as `getLatestTemplate` wants them. */
export const orderTemplates = <Template extends Version>(
  templates: readonly Template[],
): Template[] => [...templates].sort((a, b) => b.validAfter.getTime() - a.validAfter.getTime())

export const getLatestTemplate = <Template extends Version>({
  orderedTemplates,
  targetDate,
}: {
  orderedTemplates: readonly Template[]
  targetDate: Date
}): Template | undefined => orderedTemplates.find(template => template.validAfter <= targetDate)

/** The version in effect on a day. */
export const getEffectiveTemplate = <Template extends Version>({
  allTemplates,
  selectedDate,
}: {
  allTemplates: readonly Template[] | null | undefined
  selectedDate: Date
}): Template | undefined =>
  getLatestTemplate({
    orderedTemplates: orderTemplates(allTemplates ?? []),
    targetDate: selectedDate,
  })

export const getValidRoutineRecordTemplates = <Template extends Version>(
  templatesById: Readonly<Record<string, Template[]>>,
  routineId: string,
): Template[] | undefined => templatesById[routineId]

/**
 * What becomes of the versions when one is edited from its `validAfter` day to `effectEnd`:
 * `results` is the new list, `effected` are the documents to delete. Versions are told apart by
 * their day: an edited one still has the `id` of the version that it was copied from.
 */
export function setEffectiveTemplate<Template extends Version>({
  currentTemplates,
  template,
  effectEnd,
}: {
  currentTemplates: readonly Template[]
  template: Template
  effectEnd: Date
}): { effected: Template[]; results: Template[] } {
  const start = dayNumber(template.validAfter)
  const end = dayNumber(effectEnd)
  const isCovered = ({ validAfter }: Template) =>
    dayNumber(validAfter) >= start && dayNumber(validAfter) <= end
  return {
    effected: currentTemplates.filter(
      current => isCovered(current) && current.generateId() !== template.generateId(),
    ),
    results: [...currentTemplates.filter(current => !isCovered(current)), template],
  }
}
