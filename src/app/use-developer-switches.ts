import { useEffect } from 'react'
import { safeParseJSON } from '#/domain/json'
import { kvStorage } from '#/platform/storage'
import { useAppDispatch } from '#/store/hooks'
import {
  type defaultEasterEggStates,
  EASTER_EGG,
  EASTER_EGG_STATES,
  easterEggEnableUpdated,
  highlightColorEasterEggEnableUpdated,
  otaEasterEggEnableUpdated,
} from '#/store/slices/extra'

const AFTER_THE_START = 7_000

const read = <Value>(key: string): Value | null => {
  const text = kvStorage.getString(key)
  return text ? safeParseJSON<Value>(text) : null
}

/** After a restart, restores the developer panel and its switches, except the vocabulary switch. */
export function useDeveloperSwitches(): void {
  const dispatch = useAppDispatch()
  useEffect(() => {
    const timer = setTimeout(() => {
      if (!read(EASTER_EGG)) return
      dispatch(easterEggEnableUpdated())
      const states = read<Partial<typeof defaultEasterEggStates>>(EASTER_EGG_STATES)
      if (!states) return
      dispatch(otaEasterEggEnableUpdated(states.otaEasterEggEnable === true))
      dispatch(highlightColorEasterEggEnableUpdated(states.highlightColorEasterEggEnable === true))
    }, AFTER_THE_START)
    return () => clearTimeout(timer)
  }, [dispatch])
}
