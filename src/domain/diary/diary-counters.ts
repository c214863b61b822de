import { StatisticsName } from '#/domain/lights/statistics'
import type { DailyRetrospect } from './daily-retrospect'

const countedSecrets = (diary?: DailyRetrospect): string[] =>
  (diary?.items ?? []).filter(item => item.isAppliedInSecretRetrospectCount).map(item => item.label)

/** A diary counts when it is first saved, an answer when it is first made secret. */
export function getRaisedCounters(stored: DailyRetrospect | undefined, written: DailyRetrospect) {
  const isFirst =
    written.isAppliedInStatisticsRetrospectCount && !stored?.isAppliedInStatisticsRetrospectCount
  const secrets = countedSecrets(written).filter(label => !countedSecrets(stored).includes(label))
  return [
    { name: StatisticsName.dailyRetrospectCount, value: isFirst ? 1 : 0 },
    { name: StatisticsName.secretDailyRetrospectCount, value: secrets.length },
  ].filter(({ value }) => value > 0)
}
