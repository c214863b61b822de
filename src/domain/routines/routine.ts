import { addDays } from '#/domain/dates'
import { instant, optionalDay, optionalInstant, recordClass, withDefault } from '#/domain/record'
import { asNumberOrNull, asTextOrNull, text } from '#/domain/typed-fields'
import { uuid } from '#/platform/uuid'
import { parseRoutineVariant, RoutineVariant } from './routine-variant'

/** The parts of a habit that do not change over time. Its editable settings are in its versions. */
export class Routine extends recordClass({
  readError: 'no_data: document dose not exist for Routine',
  id: given => given || uuid(),
  fields: {
    userUid: text(),
    variant: withDefault<RoutineVariant>(RoutineVariant.Basic, parseRoutineVariant),
    startDate: optionalDay(),
    /** The first day on which the routine no longer runs. */
    finishDate: optionalDay(),
    goalCount: withDefault<number | null>(null, asNumberOrNull),
    successCount: withDefault<number | null>(null, asNumberOrNull),
    /** Paused from this day on. */
    vacationStartDate: optionalDay(),
    /** When the person last ended, paused or resumed it. */
    lifetimeSetAt: optionalInstant(),
    userRestStartDate: optionalDay(),
    userRestFinishDate: optionalDay(),
    createdAt: instant(),
    updatedAt: instant(),
    partyId: withDefault<string | null>(null, asTextOrNull),
  },
}) {
  static generateId = uuid

  /** The last day on which a finished routine is shown. */
  getLastVisibleDate(): Date | null {
    return this.finishDate && addDays(this.finishDate, -1)
  }
}
