import { type MascotIcon, showModal, toast } from '#/services/modality'
import { getRandomInt } from '#/ui/numbers'

interface Notice {
  text: string
  icon: MascotIcon
  type?: 'error'
  delay?: number
}

/** Tells what a form has done, or what it lacks. The same may be said again soon. */
export const notify = (notice: Notice): void =>
  showModal(toast({ key: `form_${getRandomInt(100)}`, ...notice }))
