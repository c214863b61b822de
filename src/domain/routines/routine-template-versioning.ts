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
