import { useAtomValue } from 'jotai'
import { type ComponentType, isValidElement, useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import { AlarmSettingPermissionModal } from '#/features/routine-editing/alarm-setting-permission-modal'
import { drawnEntryAtom, type ModalityBody, removeEntry } from '#/services/modality'
import { Toast } from '#/ui/toast'

type NamedModal = Extract<ModalityBody, { modal: string }>['modal']

/** The modals that workers ask for by name, since they cannot draw. */
const namedModals: Record<NamedModal, ComponentType> = { AlarmSettingPermissionModal }

function Body({ body }: { body: ModalityBody }) {
  if (isValidElement(body)) return body
  if ('toast' in body) return <Toast toast={body.toast} />
  if (!('modal' in body)) return body
  const Modal = namedModals[body.modal]
  return <Modal />
}

/** Draws the queue's current entry above all screens, and ends the time of those that have one. */
export function ModalityProvider() {
  const entry = useAtomValue(drawnEntryAtom)

  useEffect(() => {
    if (entry?.dismiss !== 'time') return
    const timer = setTimeout(() => removeEntry(entry), entry.duration)
    return () => clearTimeout(timer)
  }, [entry])

  if (!entry) return null
  const body = <Body key={entry.timestamp} body={entry.body} />
  return entry.absoluteFill ? (
    <View style={StyleSheet.absoluteFill} renderToHardwareTextureAndroid>
      {body}
    </View>
  ) : (
    body
  )
}
