import { useDispatch, useSelector, useStore } from 'react-redux'
import type { AppDispatch, AppStore } from './create-store'
import type { RootState } from './reducers'

export const useAppDispatch = useDispatch.withTypes<AppDispatch>()
export const useAppSelector = useSelector.withTypes<RootState>()
/** For handlers that need the state only when they run, so that no change of it draws them anew. */
export const useAppStore = useStore.withTypes<AppStore>()
