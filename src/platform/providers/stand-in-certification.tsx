import { useEffect, useEffectEvent } from 'react'
import type { CertificationViewProps } from './logins'
import { askStandIn } from './stand-in'

/** Renders nothing, since the local cloud's page opens in its own window. */
export function StandInCertification({ onResult, onCancel, onFailure }: CertificationViewProps) {
  const ask = useEffectEvent((isShown: () => boolean) =>
    askStandIn('certification').then(result => {
      if (!isShown()) return
      if (result) onResult(result)
      else onCancel()
    }, onFailure),
  )
  useEffect(() => {
    let isShown = true
    void ask(() => isShown)
    return () => {
      isShown = false
    }
  }, [])
  return null
}
