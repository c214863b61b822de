import { getDayOfYear } from 'date-fns/getDayOfYear'
import { startOfWeek } from 'date-fns/startOfWeek'
import { day, instant, plain, recordClass } from '#/domain/record'

/** Weeks start on Monday and belong to that Monday's year. Week 1 has the year's first Monday. */
export const formatWeekId = (date: Date): string => {
  const monday = startOfWeek(date, { weekStartsOn: 1 })
  return `${monday.getFullYear()}-${Math.ceil(getDayOfYear(monday) / 7)}`
}

/** A weekly note about one routine. */
export class RoutineRetrospect extends recordClass({
  readError: 'no_data: document dose not exist for RoutineRetrospect',
  id: (given, { startDate }) => given || formatWeekId(startDate),
  place: path => {
    const [, userUid = '', , routineId = ''] = path.split('/')
    return { userUid, routineId }
  },
  fields: {
    startDate: day(),
    finishDate: day(),
    memo: plain<string>(),
    userUid: plain<string>(),
    routineId: plain<string>(),
    createdAt: instant(),
    updatedAt: instant(),
  },
}) {
  generateId(): string {
    return formatWeekId(this.startDate)
  }
}
