/** What was last entered in a field, offered again the next time. */
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { safeParseJSON } from '#/domain/json'
import { kvStorage } from '#/platform/storage'
import { useAppStore } from '#/store/hooks'

const LONGEST = 5

function getRecentChoices(key: string): string[] {
  const stored: unknown = safeParseJSON(kvStorage.getString(key) ?? '')
  return Array.isArray(stored) ? stored.map(String).filter(Boolean) : []
}

/** The newest first, and none twice. */
function keepRecentChoice(key: string, choice: string): void {
  const choices = new Set([choice, ...getRecentChoices(key)])
  kvStorage.set(key, JSON.stringify([...choices].slice(0, LONGEST)))
}

/**
 * What was entered on earlier visits. After `markChanged`, the choice that stands when the screen
 * is left joins them.
 */
export function useRecentChoices(key: string, choice: string | undefined) {
  const [recent] = useState(() => getRecentChoices(key))
  const isChanged = useRef(false)
  const { getState } = useAppStore()
  const keep = useEffectEvent(() => {
    // The end of a session takes the screen away too, and leaves nothing behind.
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
