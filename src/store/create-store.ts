import { configureStore, type Middleware } from '@reduxjs/toolkit'
import createSagaMiddleware, { type Task } from 'redux-saga'
import { reportError } from '#/platform/diagnostics'
import { accountLeft, clearDevice, leavesAccount, rootReducer } from './account'
import type { RootState } from './reducers'
import { workers } from './workers'

/** Creates a store and starts its workers. The app has one store, and tests create their own. */
export function createStore() {
  const sagas = createSagaMiddleware({ onError: error => reportError(error, 'SagaError') })
  let running: Task[] = []
  const startWorkers = () => {
    running = workers.map(worker => sagas.run(worker))
  }

  const accountBoundary: Middleware<unknown, RootState> =
    ({ getState }) =>
    next =>
    action => {
      const former = getState()
      if (!leavesAccount(former, action)) return next(action)
      // Answers to the previous account's requests must not end up in the next account's lists.
      for (const task of running) task.cancel()
      next(accountLeft())
      clearDevice(former, action)
      startWorkers()
      return next(action)
    }

  const store = configureStore({
    reducer: rootReducer,
    // Slices contain record classes and dates, which these checks would reject.
    middleware: getDefault =>
      getDefault({ serializableCheck: false, immutableCheck: false, thunk: false }).concat(
        accountBoundary,
        sagas,
      ),
  })
  startWorkers()
  return store
}

export type AppStore = ReturnType<typeof createStore>
export type AppDispatch = AppStore['dispatch']
