import { core } from '#/data/core'
import { StatisticsName } from '#/domain/lights/statistics'
import { inBackground } from '#/platform/background'

/** Increments the counters that are marked true, in the background. The stamps depend on them. */
export function raiseCounters(
  userUid: string,
  due: Partial<Record<StatisticsName, boolean>>,
): void {
  for (const name of Object.values(StatisticsName))
    if (due[name]) inBackground(core.statistics.increment({ userUid, name }))
}
