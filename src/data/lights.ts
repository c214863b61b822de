import { pickFields } from '#/domain/changes'
import { formatDateId } from '#/domain/dates'
import {
  DEFAULT_GREEN_LIGHT_SUCCESS_RATIO,
  GlobalStatistics,
  TrafficLight,
  TrafficLightColor,
} from '#/domain/lights/traffic-light'
import {
  limit,
  orderBy,
  type QueryConstraint,
  query,
  setDoc,
  type Unsubscribe,
  where,
} from '#/platform/documents'
import type { Answer } from './answers'
import { reported } from './calls'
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
  updateFields,
  writeAll,
} from './records'

interface LightBounds {
  userUid: string
  dateGte?: Date
  dateLte?: Date
}

/** A user has one light a day; its document is named after the day, whatever id it carries. */
export class TrafficLightRepository {
  async create(light: TrafficLight): Promise<TrafficLight> {
    await this.write('create', light)
    return light.copyWith({ id: light.generateId() })
  }

  async set(light: TrafficLight): Promise<TrafficLight> {
    await this.write('update', light)
    return light
  }

  /** Writes only the named fields, and only of a light that is stored. */
  update(light: TrafficLight, fields: readonly string[]): Promise<void> {
    const stored = this.document(light.userUid, light)
    return updateFields('TrafficLightRepository.update', stored, pickFields(light.data(), fields))
  }

  bulkSet(lights: TrafficLight[], userUid: string): Promise<void> {
    return writeAll('TrafficLightRepository.bulkSet', lights, (batch, light) =>
      batch.set(this.document(userUid, light), light.data(), { merge: true }),
    )
  }

  async getById(id: string, userUid: string): Promise<TrafficLight> {
    const stored = documentAt(`users/${userUid}/traffic_lights/${id}`)
    const light = await find('TrafficLightRepository.getById', TrafficLight, stored)
    return light ?? notFound(`traffic light with id ${id}, userUid ${userUid}`)
  }

  list(bounds: LightBounds, read?: Read): Promise<Answer<TrafficLight>> {
    const source = this.source(bounds, orderBy('date', 'asc'))
    return list('TrafficLightRepository.list', TrafficLight, source, read)
  }

  onList(callback: (lights: TrafficLight[]) => void, bounds: LightBounds): Unsubscribe {
    return listen('trafficLightRepository.onList', TrafficLight, this.source(bounds), callback)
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

  /** The share that turned the last light before the end of the day green. */
  async getEffectiveGreenLightSuccessRatio(date: Date, userUid: string): Promise<number> {
    const label = 'trafficLightRepository.getEffectiveGreenLightSuccessRatio'
    const newest = this.source({ userUid, dateLte: date }, orderBy('date', 'desc'), limit(1))
    const [light] = await list(label, TrafficLight, newest)
    return light?.greenLightSuccessRatio || DEFAULT_GREEN_LIGHT_SUCCESS_RATIO
  }

  private write(method: string, light: TrafficLight): Promise<void> {
    const write = setDoc(this.document(light.userUid, light), light.data(), { merge: true })
    return reported(`TrafficLightRepository.${method}`, write)
  }

  private document(userUid: string, light: TrafficLight) {
    return documentAt(`users/${userUid}/traffic_lights/${light.generateId()}`)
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
