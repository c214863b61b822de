import { useDispatch, useSelector, useStore } from 'react-redux'
import type { AppDispatch, AppStore } from './create-store'
import type { RootState } from './reducers'

export const useAppDispatch = useDispatch.withTypes<AppDispatch>()
export const useAppSelector = useSelector.withTypes<RootState>()
/** For event handlers, which read the state only when they run. Changes cause no re-render. */
export const useAppStore = useStore.withTypes<AppStore>()
