/**
 * Browser paths of the screens that can be opened by link. A path also opens the screens of its
 * first parts below the last screen, so going back from `/profile/theme` leads to the profile.
 */
import { RouteName } from './routes'

/** `:name` stands for the route parameter of that name, which is an id. */
const paths: { [Name in RouteName]?: string } = {
  [RouteName.Home]: '/',
  [RouteName.RoutineStatistics]: '/habits/:routineId',
  [RouteName.PeerHomeScreen]: '/users/:userUid/routine',
  [RouteName.Settings]: '/settings',
  [RouteName.VacationRoutine]: '/settings/paused',
  [RouteName.Rest]: '/settings/vacation',
  [RouteName.Statistics]: '/statistics',
  [RouteName.RecommendRoutines]: '/discover',
  [RouteName.RecommendRoutineInfo]: '/discover/:setId',
  [RouteName.PeerCuration]: '/social',
  [RouteName.Notification]: '/social/notifications',
  [RouteName.PeerSearch]: '/social/search',
  [RouteName.InviteFriendsScreen]: '/social/invite',
  [RouteName.Profile]: '/profile',
  [RouteName.EditProfile]: '/profile/edit',
  [RouteName.Alarm]: '/profile/notifications',
  [RouteName.AccountManagement]: '/profile/account',
  [RouteName.ChangeTheme]: '/profile/theme',
  [RouteName.ChangeLanguage]: '/profile/language',
  [RouteName.UserComments]: '/profile/feedback',
}

/** Screens that are opened by a tab, since only the tab has their data. */
const openers: { [Name in RouteName]?: RouteName } = {
  [RouteName.RecommendRoutineInfo]: RouteName.RecommendRoutines,
}

export interface Place {
  name: RouteName
  params: Record<string, string>
}

const PARAMETER = /:(\w+)/
const ID = '[\\w:-]{1,128}'

const readers = Object.entries(paths).map(([name, path]) => ({
  name: openers[name as RouteName] ?? (name as RouteName),
  pattern: new RegExp(`^${path.replace(PARAMETER, `(?<$1>${ID})`)}$`),
}))

/** Undefined for screens that need more than an address can contain, such as forms and sheets. */
export function addressOf(name: string, params: object = {}): string | undefined {
  const path = paths[name as RouteName]?.replace(PARAMETER, (_, id) =>
    String(Object.entries(params).find(([key]) => key === id)?.[1]),
  )
  return path && readers.some(({ pattern }) => pattern.test(path)) ? path : undefined
}

/** The screens that a path leads through, without Home. Empty for an unknown path. */
export function readAddress(path: string): Place[] {
  const parts = path.split('/').filter(Boolean)
  const starts = parts.map((_, index) => `/${parts.slice(0, index + 1).join('/')}`)
  return starts.flatMap(start =>
    readers.flatMap(({ name, pattern }) => {
      const found = pattern.exec(start)
      return found ? { name, params: { ...found.groups } } : []
    }),
  )
}
