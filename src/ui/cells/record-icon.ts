import { resourceRef } from '#/assets/resources'

/** Record icons that are pictures, not emoji, are stored as codes between colons. */
const pictures = {
  ':vorna-mouse:': 'vornaMouseIcon',
  ':vorna-keyboard:': 'vornaKeyboardIcon',
  ':plumet-emoji:': 'plumetEmoji',
  ':tarsel-caffeine-emoji:': 'tarselCaffeineEmoji',
  ':challenge-100-days:': 'challenge100DaysEmoji',
} as const

export const isCustomizedRecordIcon = (icon: string): boolean => icon.startsWith(':')

export function getCustomizedRecordIconImage(icon: string): number | undefined {
  const name = Object.hasOwn(pictures, icon) && pictures[icon as keyof typeof pictures]
  return name ? resourceRef.current[name] : undefined
}
