import { useFocusEffect } from '@react-navigation/native'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { withTimeout } from '#/domain/wait'
import { reportOnce } from '#/platform/diagnostics'
import { useAppSelector } from '#/store/hooks'

export interface Load<Value> {
  status: 'loading' | 'failed' | 'loaded'
  /** Only ever the answer for the current key and person. */
  value: Value | undefined
  isRefreshing: boolean
  /** Loads again behind what is shown, which stays when that fails. After a failure: the retry. */
  refresh(): void
}

interface Answer<Value> {
  key: string
  round: number
  /** Absent when no round has succeeded for this key. */
  loaded?: { value: Value }
}

/** The cloud's client gives up after ten seconds and then answers from its cache. */
export const LOAD_TIMEOUT = 15_000

/**
 * What a screen loads for itself; `Loaded` renders it. The key names all that `load` depends on:
 * with another key or another signed-in person it loads anew, and late answers are dropped.
 */
export function useLoad<Value>(ownKey: string, load: () => Promise<Value>): Load<Value> {
  const userUid = useAppSelector(({ user }) => user.profile?.userUid)
  const key = `${userUid}/${ownKey}`
  const [round, setRound] = useState(0)
  const [lastAnswer, setAnswer] = useState<Answer<Value>>()
  const start = useEffectEvent(async () => load())

  useEffect(() => {
    let isWanted = true
    withTimeout(LOAD_TIMEOUT, start()).then(
      value => isWanted && setAnswer({ key, round, loaded: { value } }),
      error => {
        reportOnce(error, 'useLoad')
        if (!isWanted) return
        setAnswer(last => ({ key, round, loaded: last?.key === key ? last.loaded : undefined }))
      },
    )
    return () => {
      isWanted = false
    }
  }, [key, round])

  const answer = lastAnswer?.key === key ? lastAnswer : undefined
  const isAnswered = answer?.round === round
  const statusWithoutValue = isAnswered ? 'failed' : 'loading'
  return {
    status: answer?.loaded ? 'loaded' : statusWithoutValue,
    value: answer?.loaded?.value,
    isRefreshing: Boolean(answer?.loaded) && !isAnswered,
    refresh: () => setRound(last => last + 1),
  }
}

/** For a screen that stays mounted, as tabs do: calls `refresh` whenever it is shown again. */
export function useRefreshOnReturn(refresh: () => void): void {
  const hasLeft = useRef(false)
  const latest = useRef(refresh)
  useEffect(() => {
    latest.current = refresh
  })
  const [onFocus] = useState(() => () => {
    if (hasLeft.current) latest.current()
    return () => {
      hasLeft.current = true
    }
  })
  useFocusEffect(onFocus)
}
