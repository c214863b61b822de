/**
 * Settings of routines and groups are stored in dated versions. Each is valid from its `validAfter`
 * day until the next version. There is one document per day, with the id `generateId()`.
 */
interface Version {
  readonly validAfter: Date
  generateId(): string
}

/** Newest first, as `getLatestTemplate` expects them. */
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
