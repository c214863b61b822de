/*
 * Adds to a person's stored statistic within the caller's transaction, so that simultaneous
 * additions do not overwrite each other.
 */
import { Statistics, type StatisticsName } from '#/domain/lights/statistics'
import { userAt } from './records'

/** Must come before the transaction's other writes, because it reads first. */
export async function addToCounter(
  transaction: FirebaseFirestore.Transaction,
  userUid: string,
  name: StatisticsName,
  amount = 1,
): Promise<void> {
  const reference = userAt(userUid).collection('statistics').doc(name)
  const stored = await transaction.get(reference)
  const now = new Date()
  // A missing counter starts at 0, so a first call with the default amount stores 1.
  const counter = stored.exists
    ? Statistics.from(stored)
    : new Statistics({ userUid, name, value: 0, createdAt: now, updatedAt: now })
  transaction.set(
    reference,
    counter.copyWith({ value: counter.value + amount, updatedAt: now }).data(),
  )
}
