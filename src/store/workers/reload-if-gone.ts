import { call, put } from 'typed-redux-saga'
import { refreshingHomeData } from '#/store/slices/home'

/**
 * Takes away what was edited here after another phone had deleted it: the week is read, not listened
 * to, and so still shows it. The writes tell whether they have found their documents.
 */
export function* reloadIfGone(writes: readonly Promise<boolean>[]) {
  const results = yield* call(() => Promise.allSettled(writes))
  if (results.some(result => result.status === 'fulfilled' && !result.value))
    yield* put(refreshingHomeData())
}

/** The same for what was made here: the cloud then refuses to have it again. */
export function* reloadIfRefused(creation: Promise<unknown>) {
  const isTaken = creation.then(
    () => true,
    () => false,
  )
  yield* reloadIfGone([isTaken])
}
