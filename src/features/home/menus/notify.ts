import { type MascotIcon, showModal, toast } from '#/services/modality'
import { getRandomInt } from '#/ui/numbers'

interface Notice {
  text: string
  icon?: MascotIcon
  delay?: number
}

/** Says what has been done, or why not. The same may be said again soon, so each has its own key. */
export const notify = ({ icon = 'PelkoDefaultIcon', ...notice }: Notice): void =>
  showModal(toast({ key: `row_menu_${getRandomInt(100)}`, icon, ...notice }))
