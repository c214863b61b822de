import { configureStore } from '@reduxjs/toolkit'
import createSagaMiddleware from 'redux-saga'
import { reportError } from '#/platform/diagnostics'
import { reducers } from './reducers'
import { workers } from './workers'

/** A store of its own with its workers running; the app has one, each test makes another. */
export function createStore() {
  const sagas = createSagaMiddleware({ onError: error => reportError(error, 'SagaError') })
  const store = configureStore({
    reducer: reducers,
    // Slices hold record classes and dates, which are no plain data, and trust each other with them.
    middleware: getDefault =>
      getDefault({ serializableCheck: false, immutableCheck: false, thunk: false }).concat(sagas),
  })
  for (const worker of workers) sagas.run(worker)
  return store
}

export type AppStore = ReturnType<typeof createStore>
export type AppDispatch = AppStore['dispatch']
