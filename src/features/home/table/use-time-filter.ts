/*
 * Holds the chosen time of day in component state and, for tables that keep their filter, mirrors
 * it to storage. The first render reads the saved choice; a press then updates the state, saves it
 * if allowed, and announces it outside the to-do tab.
 */
import { useState } from 'react'
import { HomeTabValue, isSomeEnum } from '#/domain/enums'
import { HomeTimeFilter } from '#/domain/home-table/home-table-item'
import { safeParseJSON } from '#/domain/json'
import { type TranslationKey, t } from '#/localization/translation'
import { kvStorage } from '#/platform/storage'
import { trackEvent } from '#/services/analytics'
import { formatBoolean } from '#/services/analytics-format'
import { EventNames } from '#/services/analytics-names'
import { notify } from '#/services/modality'

const STORAGE_KEY = 'timeFilterState'

const announcements: Record<HomeTimeFilter, TranslationKey> = {
  [HomeTimeFilter.All]: 'ASSETS_COMMON_USE_TIME_FILTER_TOAST_MESSAGE_ALL',
  [HomeTimeFilter.Morning]: 'ASSETS_COMMON_USE_TIME_FILTER_TOAST_MESSAGE_MORNING',
  [HomeTimeFilter.Day]: 'ASSETS_COMMON_USE_TIME_FILTER_TOAST_MESSAGE_DAY',
  [HomeTimeFilter.Night]: 'ASSETS_COMMON_USE_TIME_FILTER_TOAST_MESSAGE_NIGHT',
}

const isHomeTimeFilter = isSomeEnum(HomeTimeFilter)

/**
 * Text that is absent, or that parses to something outside the enum, gives `All`, so callers get a
 * valid filter.
 */
function readTimeFilter(): HomeTimeFilter {
  const stored = safeParseJSON(kvStorage.getString(STORAGE_KEY))
  return isHomeTimeFilter(stored) ? stored : HomeTimeFilter.All
}

interface TimeFilterOptions {
  /** For another person's table, whose filter is not saved. */
  readonly?: boolean
  /** Starts with all times of day and does not save the choice. */
  shouldInitializeTimeFilter?: boolean
  selectedTab: HomeTabValue
}

/** The time of day by which a table is filtered. The last choice is saved for the next start. */
export function useTimeFilter({
  readonly = false,
  shouldInitializeTimeFilter = false,
  selectedTab,
}: TimeFilterOptions) {
  // Governs both reading and writing. With `shouldInitializeTimeFilter` set, for example, the
  // table starts at `All` and a press on `Morning` leaves the saved choice untouched.
  const isKept = !readonly && !shouldInitializeTimeFilter
  // The initializer runs on mount only, so later changes to the options do not reread storage.
  const [timeFilter, setTimeFilter] = useState(() =>
    isKept ? readTimeFilter() : HomeTimeFilter.All,
  )

  const handlePressTimeFilter = (chosen: HomeTimeFilter) => {
    setTimeFilter(chosen)
    if (isKept) kvStorage.set(STORAGE_KEY, JSON.stringify(chosen))
    // In the to-do tab the choice is applied and saved without a toast or an event.
    if (selectedTab === HomeTabValue.todo) return
    notify({ text: t(announcements[chosen]) })
    trackEvent({
      eventName: EventNames.select_time,
      data: { time: chosen, isMe: formatBoolean(!readonly) },
    })
  }

  return { timeFilter, handlePressTimeFilter }
}
