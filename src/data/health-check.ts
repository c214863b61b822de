import { HealthCheck } from '#/domain/health-check'
import { getDocFromServer } from '#/platform/documents'
import { reported } from './calls'
import { documentAt } from './records'

export class HealthCheckRepository {
  /** Fails if the server cannot be reached, even if the document is cached. */
  async get(): Promise<HealthCheck> {
    const check = getDocFromServer(documentAt('health_check/check'))
    const snapshot = await reported('HealthCheckRepository.get', check)
    if (!snapshot.exists()) throw new Error('cannot read health_check data')
    return HealthCheck.from(snapshot)
  }
}
