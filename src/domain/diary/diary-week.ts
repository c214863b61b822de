/** The diaries of a week: the stored ones, and blank ones with the template's questions. */
import equal from 'fast-deep-equal'
import { dayNumber, daysBetween, formatDateId } from '#/domain/dates'
import {
  DailyRetrospect,
  type DailyRetrospectItem,
  type DailyRetrospectTemplate,
} from './daily-retrospect'

/** The mood until the person chooses one. */
export const BLANK_ICON = '😐'

export const askAnew = (label: string): DailyRetrospectItem => ({
  label,
  contents: '',
  enabled: true,
  secret: false,
  isAppliedInSecretRetrospectCount: false,
})

const enabledLabels = (template: DailyRetrospectTemplate): string[] =>
  template.items.filter(({ enabled }) => enabled).map(({ label }) => label)

/**
 * Asks the template's current questions. An answer to a removed question is hidden until the
 * question returns. It stays visible if it was written after the removal, on a device that still
 * showed the question.
 */
export function syncDailyRetrospectWithTemplate(
  diary: DailyRetrospect,
  template: DailyRetrospectTemplate,
): DailyRetrospect {
  const labels = enabledLabels(template)
  const asked = labels.map(label => {
    const item = diary.items.find(candidate => candidate.label === label)
    return item ? { ...item, enabled: true } : askAnew(label)
  })
  const answeredBefore = diary.items
    .filter(({ label, contents }) => contents && !labels.includes(label))
    .map(item => ({ ...item, enabled: item.enabled && diary.updatedAt > template.updatedAt }))
  const items = [...asked, ...answeredBefore]
  return equal(items, diary.items) ? diary : diary.copyWith({ items, updatedAt: new Date() })
}

/** Past days keep the questions that they were written with. */
export function buildWeekDailyRetrospects(week: {
  stored: readonly DailyRetrospect[]
  template: DailyRetrospectTemplate
  /** The person's own questions are unknown, so the template is used for blank days only. */
  isStandIn?: boolean
  startDate: Date
  finishDate: Date
  today: Date
}): DailyRetrospect[] {
  const { template, today } = week
  const storedByDay = new Map(week.stored.map(diary => [formatDateId(diary.date), diary]))
  const now = new Date()
  return daysBetween(week.startDate, week.finishDate).map(date => {
    const stored = storedByDay.get(formatDateId(date))
    if (stored)
      return week.isStandIn || dayNumber(date) < dayNumber(today)
        ? stored
        : syncDailyRetrospectWithTemplate(stored, template)
    return new DailyRetrospect({
      userUid: template.userUid,
      date,
      icon: BLANK_ICON,
      items: enabledLabels(template).map(askAnew),
      createdAt: now,
      updatedAt: now,
    })
  })
}
