/*
 * Gathers the worker generator functions of the sibling modules into one read-only array. Nothing
 * runs here, because the array holds the functions themselves; a worker that is imported but not
 * listed is not started through it.
 */
import { achievementsWorker } from './achievements'
import { challengeWorker } from './challenge'
import { dailyRetrospectWorker } from './daily-retrospect'
import { homeWorker } from './home'
import { orderWorker } from './order'
import { routineWorker } from './routine'
import { routineGroupOwnerWorker } from './routine-group-owner'
import { routineGroupOwnerTemplateWorker } from './routine-group-owner-template'
import { routineRecordWorker } from './routine-record'
import { routineRecordTemplateWorker } from './routine-record-template'
import { routineRetrospectWorker } from './routine-retrospect'
import { todoWorker } from './todo'
import { todoOrderWorker } from './todo-order'
import { trafficLightWorker } from './traffic-light'
import { userWorker } from './user'

/**
 * A function with a required parameter does not fit this type, so workers start without arguments.
 * The yielded values are `unknown`, which admits any mix of effects.
 */
type Worker = () => Generator<unknown, void, unknown>

/** The store's long-running workers, in the order in which they start. */
export const workers: readonly Worker[] = [
  userWorker,
  homeWorker,
  todoWorker,
  routineRecordWorker,
  routineWorker,
  challengeWorker,
  routineRecordTemplateWorker,
  routineRetrospectWorker,
  routineGroupOwnerWorker,
  routineGroupOwnerTemplateWorker,
  trafficLightWorker,
  dailyRetrospectWorker,
  achievementsWorker,
  orderWorker,
  todoOrderWorker,
]
