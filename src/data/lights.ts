import { formatDateId, parseDateId, startOfDay } from '#/domain/dates'
import { hasEdit, withStamp, writeLastEdits } from '#/domain/last-edits'
import { RoutineBadgeCounter } from '#/domain/lights/badges'
import { relight } from '#/domain/lights/daily-light'
import {
  DEFAULT_GREEN_LIGHT_SUCCESS_RATIO,
  GlobalStatistics,
  TrafficLight,
  TrafficLightColor,
} from '#/domain/lights/traffic-light'
import { groupBy } from '#/domain/lists'
import { UserProfile } from '#/domain/people/user-profile'
import { inBackground } from '#/platform/background'
import {
  database,
  getDocFromServer,
  limit,
  orderBy,
  type QueryConstraint,
  query,
  runTransaction,
  type Transaction,
  type Unsubscribe,
  where,
} from '#/platform/documents'
import { type Answer, asAnswer } from './answers'
import { type Kept, OptimisticEdits, readIn } from './optimistic-edits'
import {
  collectionAt,
  count,
  days,
  documentAt,
  find,
  list,
  listen,
  notFound,
  type Read,
} from './records'
import type { ReadDay } from './whole-days'

interface LightBounds {
  userUid: string
  dateGte?: Date
  dateLte?: Date
}

/**
 * What the device computed a light from: the whole day, unless another device has changed it since,
 * or only the part that it had loaded. `first` is for days that nobody has changed, and never
 * replaces a stored light.
 */
export type Basis = 'day' | 'part' | 'first'

interface LightEdit {
  userUid: string
  day: string
  /** Serialized. Its `lastEdits` identify the light that it is based on. */
  light: string
  basis: Basis
}

type Edits = readonly Kept<LightEdit>[]

const readLight = ({ edit }: Edits[number]) => TrafficLight.deserialize(edit.light)

const listLacking = (stored: TrafficLight | undefined, edits: Edits): Edits =>
  stored ? edits.filter(kept => kept.edit.basis !== 'first' && !hasEdit(stored, kept)) : edits

/** Every edit contains a whole light, so the last one wins. */
function layOver(stored: TrafficLight | undefined, edits: Edits): TrafficLight | undefined {
  const lacking = listLacking(stored, edits)
  const last = lacking.at(-1)
  if (!last) return stored
  const light = readLight(last).copyWith({ lastEdits: stored?.lastEdits ?? {} })
  return lacking.reduce<TrafficLight>(withStamp, light)
}

/** Whether each edit is based on the light that it replaces, and so on the current day. */
function areOfThisDay(stored: TrafficLight | undefined, edits: Edits): boolean {
  let current = writeLastEdits(stored?.lastEdits ?? {})
  // The cloud writes the lights of rest days without `lastEdits`.
  if (stored && !current) return false
  return edits.every(kept => {
    const light = readLight(kept)
    const isSame = writeLastEdits(light.lastEdits) === current
    current = writeLastEdits(withStamp(light, kept).lastEdits)
    return isSame && kept.edit.basis !== 'part'
  })
}

/** Without a stored light, the person may have reset their routines, which deletes all lights. */
async function hasBegun([first]: Edits): Promise<boolean> {
  const { userUid, date } = readLight(first!)
  const profile = documentAt(`users/${userUid}`)
  const person = await find('TrafficLightRepository.edit', UserProfile, profile, getDocFromServer)
  return Boolean(person?.startedAt && startOfDay(person.startedAt) <= date)
}

/** The server computes streaks and badges from these documents. */
function countGreenDay(
  transaction: Transaction,
  former: TrafficLight | undefined,
  { userUid, date, isGreenLightStreakApplied }: TrafficLight,
): void {
  if (isGreenLightStreakApplied === (former?.isGreenLightStreakApplied ?? false)) return
  const now = new Date()
  const counter = new RoutineBadgeCounter({ userUid, date, createdAt: now, updatedAt: now })
  const document = documentAt(`users/${userUid}/routine_badge_counters/${counter.id}`)
  if (isGreenLightStreakApplied) transaction.set(document, counter.data())
  else transaction.delete(document)
}

/**
 * There is one light per day. It only changes if the person has changed the day: `edit` sends the
 * light that this device has computed. If another device has changed the day since, the light is
 * computed again from the data in the cloud.
 */
export class TrafficLightRepository {
  private readonly edits = new OptimisticEdits<LightEdit>({
    name: 'TrafficLightRepository.edit',
    ownerOf: ({ userUid }) => userUid,
    thingOf: ({ day }) => day,
    apply: edits => this.apply(edits),
    causes: () => this.untilDaysAreSent(),
  })

  constructor(
    private readonly readDay: ReadDay,
    private readonly untilDaysAreSent: () => Promise<unknown>,
  ) {}

  /** Returns the light with the stamp of its edit. */
  edit(light: TrafficLight, basis: Basis): TrafficLight {
    const { userUid, date } = light
    const text = light.serialize()
    inBackground(this.edits.add({ userUid, day: formatDateId(date), light: text, basis }))
    const last = this.edits.waiting.at(-1)
    // Another person may have signed in.
    return last?.edit.light === text ? withStamp(light, last) : light
  }

  private async apply(edits: Edits) {
    const { userUid, day } = edits[0]!.edit
    const document = documentAt(`users/${userUid}/traffic_lights/${day}`)
    await runTransaction(database, async transaction => {
      const snapshot = await readIn(transaction, document)
      const stored = snapshot.exists() ? TrafficLight.from(snapshot) : undefined
      const lacking = listLacking(stored, edits)
      if (stored && lacking.length === 0) return
      const isKnown = areOfThisDay(stored, lacking) && (stored || (await hasBegun(lacking)))
      const light = isKnown ? layOver(stored, lacking) : await this.workOut(stored, lacking)
      if (light) {
        transaction.set(document, light.data(), { merge: true })
        countGreenDay(transaction, stored, light)
      }
    })
    return [document]
  }

  private async workOut(stored: TrafficLight | undefined, edits: Edits) {
    const edited = readLight(edits[0]!)
    const today = startOfDay(edited.updatedAt)
    const day = await this.readDay(edited.userUid, edited.date)
    const relit = relight(stored ?? edited.copyWith({ lastEdits: {} }), { ...day, today })
    // Rest days get no stamp, or this device's next edit would seem to be based on their light.
    if (!relit) return undefined
    // The person has reset their routines since.
    if (!stored && !day.profile.startedAt) return undefined
    return edits.reduce<TrafficLight>(withStamp, relit.light)
  }

  async getById(id: string, userUid: string): Promise<TrafficLight> {
    const stored = documentAt(`users/${userUid}/traffic_lights/${id}`)
    const light = await find('TrafficLightRepository.getById', TrafficLight, stored)
    return light ?? notFound(`traffic light with id ${id}, userUid ${userUid}`)
  }

  async list(bounds: LightBounds, read?: Read): Promise<Answer<TrafficLight>> {
    const source = this.source(bounds, orderBy('date', 'asc'))
    const found = await list('TrafficLightRepository.list', TrafficLight, source, read)
    return asAnswer(this.withEdits(found, bounds), found.isConfirmed)
  }

  onList(callback: (lights: Answer<TrafficLight>) => void, bounds: LightBounds): Unsubscribe {
    const label = 'trafficLightRepository.onList'
    return listen(label, TrafficLight, this.source(bounds), callback, found =>
      asAnswer(this.withEdits(found, bounds), found.isConfirmed),
    )
  }

  withEdits(
    found: readonly TrafficLight[],
    { userUid, dateGte, dateLte }: LightBounds,
  ): readonly TrafficLight[] {
    const waiting = this.edits.waiting.filter(({ edit }) => {
      const date = parseDateId(edit.day)
      const isWithin = !(dateGte && date < startOfDay(dateGte)) && !(dateLte && date > dateLte)
      return edit.userUid === userUid && isWithin
    })
    if (waiting.length === 0) return found
    const lights = new Map(found.map(light => [formatDateId(light.date), light]))
    for (const [day, edits] of groupBy(waiting, ({ edit }) => edit.day))
      lights.set(day, layOver(lights.get(day), edits)!)
    return [...lights.values()].sort((one, other) => +one.date - +other.date)
  }

  onLimitedYellowOrGreenLightList(
    callback: (lights: TrafficLight[]) => void,
    bounds: { userUid: string; limit: number },
  ): Unsubscribe {
    const label = 'trafficLightRepository.onLimitedYellowOrGreenLightList'
    const shining = where('light', 'in', [TrafficLightColor.yellow, TrafficLightColor.green])
    return listen(label, TrafficLight, this.source(bounds, shining, limit(bounds.limit)), callback)
  }

  greenLightCountOfInterval(bounds: LightBounds): Promise<number> {
    const green = this.source(bounds, where('light', '==', TrafficLightColor.green))
    return count('trafficLightRepository.greenLightCountOfInterval', green)
  }

  /** The threshold for green on a day, from the latest light up to that day. */
  async getEffectiveGreenLightSuccessRatio(date: Date, userUid: string): Promise<number> {
    const label = 'trafficLightRepository.getEffectiveGreenLightSuccessRatio'
    const newest = this.source({ userUid, dateLte: date }, orderBy('date', 'desc'), limit(1))
    const [light] = await list(label, TrafficLight, newest)
    return light?.greenLightSuccessRatio || DEFAULT_GREEN_LIGHT_SUCCESS_RATIO
  }

  private source({ userUid, dateGte, dateLte }: LightBounds, ...conditions: QueryConstraint[]) {
    const lights = collectionAt(`users/${userUid}/traffic_lights`)
    return query(lights, ...days('date', { from: dateGte, to: dateLte }), ...conditions)
  }
}

export class GlobalStatisticsRepository {
  getByDate(date: Date): Promise<GlobalStatistics | null> {
    const day = documentAt(`global_statistics/${formatDateId(date)}`)
    return find('GlobalStatisticsRepository.getByDate', GlobalStatistics, day)
  }
}
