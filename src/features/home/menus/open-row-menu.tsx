import { HomeTableItemVariant } from '#/domain/home-table/home-table-item'
import type { RowMenuRequest } from '#/features/home/table/panel-props'
import { dismissOwn, showDialog } from '#/services/modality'
import { RoutineGroupOwnerRowPopOver } from './routine-group-owner-row-pop-over'
import { RoutineRowPopOver } from './routine-row-pop-over'
import { TodoRowPopOver } from './todo-row-pop-over'

const KEY = 'RowMenu'

function Menu({ info, measures, ...group }: RowMenuRequest) {
  const menu = { info, measures, onClose: () => dismissOwn(KEY) }
  if (info.variant === HomeTableItemVariant.Todo) return <TodoRowPopOver {...menu} />
  if (info.variant === HomeTableItemVariant.Routine) return <RoutineRowPopOver {...menu} />
  return <RoutineGroupOwnerRowPopOver {...menu} {...group} />
}

export const openRowMenu = (request: RowMenuRequest): void =>
  showDialog(KEY, () => <Menu {...request} />)
