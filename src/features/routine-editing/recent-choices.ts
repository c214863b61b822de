/** Suggests a field's recent entries. */
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { safeParseJSON } from '#/domain/json'
import { kvStorage } from '#/platform/storage'
import { useAppStore } from '#/store/hooks'

const LONGEST = 5

function getRecentChoices(key: string): string[] {
  const stored: unknown = safeParseJSON(kvStorage.getString(key) ?? '')
  return Array.isArray(stored) ? stored.map(String).filter(Boolean) : []
}

/** Newest first, without duplicates. */
function keepRecentChoice(key: string, choice: string): void {
  const choices = new Set([choice, ...getRecentChoices(key)])
  kvStorage.set(key, JSON.stringify([...choices].slice(0, LONGEST)))
}

/**
 * Returns the entries of earlier visits. After `markChanged`, the current choice is added to them
 * when the screen closes.
 */
export function useRecentChoices(key: string, choice: string | undefined) {
  const [recent] = useState(() => getRecentChoices(key))
  const isChanged = useRef(false)
  const { getState } = useAppStore()
  const keep = useEffectEvent(() => {
    // Logging out also closes the screen, but must not store anything.
    if (isChanged.current && choice !== undefined && getState().user.profile)
      keepRecentChoice(key, choice)
  })
  useEffect(() => () => keep(), [])

  return {
    recent,
    markChanged() {
      isChanged.current = true
    },
  }
}
