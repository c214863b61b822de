import { t } from '#/localization/translation'

const keys = {
  back: 'COMMON_BACK',
  close: 'COMMON_CLOSE',
  previousMonth: 'COMMON_PREVIOUS_MONTH',
  nextMonth: 'COMMON_NEXT_MONTH',
  changePhoto: 'COMMON_CHANGE_PHOTO',
  information: 'COMMON_INFORMATION',
} as const

/** @deprecated Call `t` with the key. */
export const useSpokenName = (name: keyof typeof keys): string => t(keys[name])
