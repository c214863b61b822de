/** The values that the operators change without a release, each read as it is at that moment. */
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

/** The arm of one experiment that the operators gave this installation. */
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
  /** Never fails: without the network the values that were active before stay so. */
  async initialize(): Promise<void> {
    // As a whole: the phones' client hands out a copy of its settings.
    remoteConfig.settings = { fetchTimeoutMillis: 5_000, minimumFetchIntervalMillis: 300_000 }
    try {
      await fetchAndActivate(remoteConfig)
    } catch (error) {
      reportError(error, 'remoteConfigRepository.initialize')
    }
  },

  /** Takes over changes while the app runs; returns what ends it. */
  listenConfigUpdate: (): (() => void) =>
    onConfigUpdate(remoteConfig, {
      next: () => void activate(remoteConfig).catch(() => {}),
      error: () => {},
      complete: () => {},
    }),

  /** Two numbers joined by a point; empty when any version will do, as in a browser: it has no store. */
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
