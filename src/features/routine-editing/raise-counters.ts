import { core } from '#/data/core'
import { StatisticsName } from '#/domain/lights/statistics'
import { inBackground } from '#/platform/background'

/** Raises by one each counter behind the stamps that is marked true. Nobody waits for them. */
export function raiseCounters(
  userUid: string,
  due: Partial<Record<StatisticsName, boolean>>,
): void {
  for (const name of Object.values(StatisticsName))
    if (due[name]) inBackground(core.statistics.increment({ userUid, name }))
}
