import { call, put } from 'typed-redux-saga'
import { refreshingHomeData } from '#/store/slices/home'

/**
 * Reloads the week if an edited item had been deleted on another device. The week has no listener,
 * so it would go on showing the item. A write resolves to false if its document is gone.
 */
export function* reloadIfGone(writes: readonly Promise<boolean>[]) {
  const results = yield* call(() => Promise.allSettled(writes))
  if (results.some(result => result.status === 'fulfilled' && !result.value))
    yield* put(refreshingHomeData())
}

/** The same for a new item, which the cloud refuses if another device has already deleted it. */
export function* reloadIfRefused(creation: Promise<unknown>) {
  const isTaken = creation.then(
    () => true,
    () => false,
  )
  yield* reloadIfGone([isTaken])
}
