import { core } from '#/data/core'
import type { DiaryEdit } from '#/domain/diary/diary-merge'
import type { AppStore } from './create-store'
import { dailyRetrospectEdited } from './slices/daily-retrospect'

/** Resolves to whether the cloud accepted the diary. Offline, it stays pending. */
export function editDiary({ dispatch }: Pick<AppStore, 'dispatch'>, edit: DiaryEdit) {
  const isStored = core.dailyRetrospect.edit(edit)
  dispatch(dailyRetrospectEdited(edit))
  return isStored
}
