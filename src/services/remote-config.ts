/** Settings that the operators can change without a release. Each call reads the current value. */
import { safeParseJSON } from '#/domain/json'
import { Language } from '#/domain/language'
import { device } from '#/platform/device'
import { reportError } from '#/platform/diagnostics'
import {
  activate,
  fetchAndActivate,
  getAll,
  getBoolean,
  getString,
  onConfigUpdate,
  remoteConfig,
} from '#/platform/remote-config'

/** The variant of an experiment that this installation has been given. */
export interface SandboxExperiment {
  id: string
  variant: string
}

const readTexts = (key: string): string[] => {
  const list = safeParseJSON(getString(remoteConfig, key))
  return Array.isArray(list) ? list.filter(text => typeof text === 'string') : []
}

function readExperiment(text: string): SandboxExperiment | null {
  const experiment = safeParseJSON<Partial<SandboxExperiment>>(text)
  return experiment?.id && experiment.variant ? (experiment as SandboxExperiment) : null
}

const surveyLanguages: Partial<Record<Language, string>> = {
  [Language.KO]: 'korean',
  [Language.JA]: 'japanese',
}

export const remoteConfigRepository = {
  /** Never fails. Without a network, the last active values stay active. */
  async initialize(): Promise<void> {
    // Assign the whole object, since the native client only returns a copy of its settings.
    remoteConfig.settings = { fetchTimeoutMillis: 5_000, minimumFetchIntervalMillis: 300_000 }
    try {
      await fetchAndActivate(remoteConfig)
    } catch (error) {
      reportError(error, 'remoteConfigRepository.initialize')
    }
  },

  /** Applies changes while the app runs. Returns a function that stops listening. */
  listenConfigUpdate: (): (() => void) =>
    onConfigUpdate(remoteConfig, {
      next: () => void activate(remoteConfig).catch(() => {}),
      error: () => {},
      complete: () => {},
    }),

  /** For example "4.10". Empty if any version will do, as in a browser, which has no store. */
  getMinimumRequiredVersion: (): string =>
    device.isWeb ? '' : getString(remoteConfig, `minimum_required_version_${device.system}`),

  getRequiredVersionReleaseNote: (): string[] => readTexts('required_version_release_note'),

  getWithdrawalSurveyLink: (language: Language): string =>
    getString(remoteConfig, `withdrawal_survey_link_${surveyLanguages[language] ?? 'english'}`),

  getCodePushAutomated: (): boolean => getBoolean(remoteConfig, 'code_push_automated'),

  getBlacklistUserIds: (): string[] => readTexts('blacklist_user_ids'),

  getDetailedLoggingTargetUserIds: (): string[] => readTexts('detailed_logging_target_user_ids'),

  getSandboxExperiments: (): SandboxExperiment[] =>
    Object.entries(getAll(remoteConfig))
      .filter(([key]) => key.startsWith('experiment'))
      .map(([, value]) => readExperiment(value.asString()))
      .filter(experiment => experiment !== null),
}
