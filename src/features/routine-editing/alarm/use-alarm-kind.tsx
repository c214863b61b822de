import { useEffect, useEffectEvent, useRef, useState } from 'react'
import {
  AlarmSettingPermissionModal,
  CHECK_DRAW_OVERLAYS_PERMISSION,
} from '#/features/routine-editing/alarm-setting-permission-modal'
import { onAppForeground } from '#/platform/app-state'
import { mayDrawOverApps } from '#/platform/sound-alarm'
import { kvStorage } from '#/platform/storage'
import { showDialog } from '#/services/modality'
import type { RouteParams } from '#/services/route-params'
import type { RouteName } from '#/services/routes'

export type AlarmKind = 'push' | 'sound'

/** A sound alarm needs a permission that people can grant and revoke in the system's settings. */
export function useAlarmKind({
  isSoundAlarm,
  setIsSoundAlarm,
}: RouteParams[RouteName.AlarmSetting]) {
  const [kind, setKind] = useState<AlarmKind>(isSoundAlarm ? 'sound' : 'push')
  /** A ref, because the choice can change before the system answers. */
  const latest = useRef(kind)

  const take = (chosen: AlarmKind) => {
    latest.current = chosen
    setKind(chosen)
  }

  const ask = async (answered: (isAllowed: boolean) => void) => {
    const isAllowed = await mayDrawOverApps()
    if (latest.current === 'sound') answered(isAllowed)
  }

  const choose = (chosen: AlarmKind) => {
    take(chosen)
    if (chosen === 'push') return setIsSoundAlarm(false)
    setIsSoundAlarm(kvStorage.getBoolean(CHECK_DRAW_OVERLAYS_PERMISSION) === true)
    ask(isAllowed => {
      if (isAllowed) return setIsSoundAlarm(true)
      showDialog('alarmModal', close => (
        <AlarmSettingPermissionModal
          onPressNegativeButton={() => {
            setIsSoundAlarm(false)
            take('push')
            close()
          }}
        />
      ))
    })
  }

  const checkAgain = useEffectEvent(() =>
    ask(isAllowed => {
      kvStorage.set(CHECK_DRAW_OVERLAYS_PERMISSION, isAllowed)
      setIsSoundAlarm(isAllowed)
      take(isAllowed ? 'sound' : 'push')
    }),
  )
  useEffect(() => {
    checkAgain()
    return onAppForeground(isInFront => {
      if (isInFront) checkAgain()
    })
  }, [])

  return { kind, choose }
}
