import { getDefaultStore } from 'jotai'
import { preloadScreens } from '#/app/route-screen'
import { waitAtMost } from '#/domain/wait'
import { languageAtom } from '#/localization/atoms'
import { reloadTranslationResources } from '#/localization/downloaded-translations'
import { getSettledLanguage } from '#/localization/language-choice'
import { changeLanguage, t } from '#/localization/translation'
import { reportError } from '#/platform/diagnostics'
import { kvStorage } from '#/platform/storage'
import { watchRoom } from '#/platform/storage-room'
import { showModal, toast } from '#/services/modality'
import { RouteName } from '#/services/routes'
import { USER_PROFILE_STORAGE_KEY } from '#/store/cache-keys'
import { hydrate, spareCacheKeys } from '#/store/hydration'
import { languageInitialized } from '#/store/slices/locale'
import { store } from '#/store/store'

/** On a slow network, the splash screen closes before the texts have loaded. */
const LONGEST_WAIT = 5_000

async function prepareTexts(): Promise<void> {
  try {
    reloadTranslationResources()
  } catch (error) {
    reportError(error, 'reloadTranslationResources')
  }
  const language = getSettledLanguage()
  getDefaultStore().set(languageAtom, language)
  store.dispatch(languageInitialized(language))
  await waitAtMost(LONGEST_WAIT, changeLanguage(language))
}

/** Loads the texts and the cached state before the first screen is rendered. */
export async function prepare(): Promise<void> {
  watchRoom(spareCacheKeys, () =>
    showModal(
      toast({
        key: 'storage_full',
        text: t('STORAGE_FULL'),
        icon: 'PelkoWarnIcon',
        type: 'error',
        delay: 5_000,
      }),
    ),
  )
  // Returning people see Home first, so its code loads together with the texts.
  const hasProfile = kvStorage.getString(USER_PROFILE_STORAGE_KEY)
  await Promise.all([prepareTexts(), hasProfile && preloadScreens([RouteName.Home])])
  hydrate(store)
}
