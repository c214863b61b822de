import type { texts as english } from '#/localization/tables/en'
import account from './account.json'
import common from './common.json'
import groups from './groups.json'
import home from './home.json'
import inbox from './inbox.json'
import lightsBadges from './lights-badges.json'
import onboarding from './onboarding.json'
import routineEditing from './routine-editing.json'
import routineSets from './routine-sets.json'
import settings from './settings.json'
import shell from './shell.json'
import social from './social.json'
import statisticsDiary from './statistics-diary.json'
import suggestions from './suggestions.json'
import todosGoals from './todos-goals.json'

export { ko as dateLocale } from 'date-fns/locale/ko'

export const texts = {
  ...common,
  ...shell,
  ...home,
  ...routineEditing,
  ...lightsBadges,
  ...todosGoals,
  ...statisticsDiary,
  ...groups,
  ...account,
  ...onboarding,
  ...social,
  ...inbox,
  ...settings,
  ...suggestions,
  ...routineSets,
} satisfies Record<keyof typeof english, string>
