import { core } from '#/data/core'
import type { DiaryEdit } from '#/domain/diary/diary-merge'
import type { AppStore } from './create-store'
import { dailyRetrospectEdited } from './slices/daily-retrospect'

/** Saves a diary, and tells whether the cloud has taken it. Offline that is not told until it is back. */
export function editDiary({ dispatch }: Pick<AppStore, 'dispatch'>, edit: DiaryEdit) {
  const isStored = core.dailyRetrospect.edit(edit)
  dispatch(dailyRetrospectEdited(edit))
  return isStored
}
