import { useEffect } from 'react'
import { onAppForeground } from '#/platform/app-state'
import { inBackground } from '#/platform/background'
import { setBadge } from '#/platform/badge'
import { device } from '#/platform/device'
import { database, disableNetwork, enableNetwork } from '#/platform/documents'
import { areRestartsHeld } from '#/platform/restart-hold'
import { restartApp } from '#/platform/updates'
import { takeWidgetChange } from '#/platform/widgets'
import type { AppDispatch } from '#/store/create-store'
import { useAppDispatch } from '#/store/hooks'
import { isAppForegroundUpdated } from '#/store/slices/app-state'
import { shouldRefreshHomeTabUpdated } from '#/store/slices/navigation'
import { isOutdated } from './outdated-run'

async function takeUpWidgetChange(dispatch: AppDispatch): Promise<void> {
  if (await takeWidgetChange()) dispatch(shouldRefreshHomeTabUpdated(true))
}

function comeBack(dispatch: AppDispatch): void {
  inBackground(setBadge(0), 'setBadge')
  if (isOutdated() && !areRestartsHeld()) inBackground(restartApp(), 'restartApp')
  inBackground(takeUpWidgetChange(dispatch), 'takeUpWidgetChange')
}

/** In a browser, `enableNetwork` breaks a client that is already online. */
const switchesNetwork = device.system === 'ios' && !device.isWeb

export function useForeground(): void {
  const dispatch = useAppDispatch()
  useEffect(
    () =>
      onAppForeground(inFront => {
        if (inFront) comeBack(dispatch)
        dispatch(isAppForegroundUpdated(inFront))
        if (switchesNetwork) void (inFront ? enableNetwork(database) : disableNetwork(database))
      }),
    [dispatch],
  )
}
