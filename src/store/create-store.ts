import { configureStore, type Middleware } from '@reduxjs/toolkit'
import createSagaMiddleware, { type Task } from 'redux-saga'
import { reportError } from '#/platform/diagnostics'
import { accountLeft, clearPhone, leavesAccount, rootReducer } from './account'
import type { RootState } from './reducers'
import { workers } from './workers'

/** A store of its own with its workers running; the app has one, each test makes another. */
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
      // An answer that the former account still waits for must not arrive in the next one's lists.
      for (const task of running) task.cancel()
      next(accountLeft())
      clearPhone(former, action)
      startWorkers()
      return next(action)
    }

  const store = configureStore({
    reducer: rootReducer,
    // Slices hold record classes and dates, which are no plain data, and trust each other with them.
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
