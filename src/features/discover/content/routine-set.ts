// Types only, because importing the catalogue here would add it to the page's bundle.
import type { commonImages } from '#/assets/images'
import type { RoutineSetCategory, RoutineTime } from '#/domain/enums'
import type { RecurrenceDay } from '#/domain/routines/recurrence-day'
import type { RouteName } from '#/services/routes'
import type { CreateRoutinePayload } from '#/store/slices/routine'

export type Picture = (typeof commonImages)[keyof typeof commonImages]

/** "All" is only a filter of the feed. */
export type SetCategory = Exclude<RoutineSetCategory, RoutineSetCategory.All>

export interface RoutineSetCategoryTag {
  /** Without a key, the card only shows under "All". */
  key?: SetCategory
  label: string
  backgroundColor: string
}

type OptionalSetting =
  | 'routineVariant'
  | 'highlightColor'
  | 'goalCount'
  | 'successCount'
  | 'startDate'
  | 'finishDate'
  | 'recurrenceStartedAt'
  | 'partyId'

export interface RoutineSetRoutineInfo
  extends Partial<Pick<CreateRoutinePayload, OptionalSetting>> {
  /** Unique within a set. */
  title: string
  icon: string
  occasion: string
  /** A category's name, as routines store it. */
  category: string
  times: RoutineTime[]
  shortMemo: string
  longMemo: string
  recurrenceDays: RecurrenceDay[]
  recurrenceTimes: number | null
  description: string
  isAlarmEnabled: boolean
  alarmTime: CreateRoutinePayload['alarmTime']
}

export interface RoutineSetPageInfo {
  title: string
  categories?: Omit<RoutineSetCategoryTag, 'key'>[]
  headerSrc: Picture
  introduce: string
  requiredTime?: string
  routinesInfo: RoutineSetRoutineInfo[]
}

export interface CreatorArticleInfo {
  title: string
  headerSrc: Picture
}

export type RoutineSetContents =
  | { kind: 'set'; info: RoutineSetPageInfo }
  | { kind: 'creator'; info: CreatorArticleInfo }
  | { kind: 'music' }

/** A card of the feed, which opens a page of the app or a URL. */
export type RoutineSet = {
  id: string
  title: string
  categories?: RoutineSetCategoryTag[]
  badge?: 'new' | 'best'
  thumbnailSrc: Picture
} & ({ contents: RoutineSetContents } | { url: string })

declare module '#/services/route-params' {
  interface RouteParams {
    [RouteName.RecommendRoutineInfo]: { setId: string; contents: RoutineSetContents }
  }
}
