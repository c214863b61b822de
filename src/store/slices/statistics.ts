/*
 * Keeps one counter for each statistics name, with null values until an answer brings them. A
 * confirmed answer first puts all counters back to null and then fills in those it contains,
 * whereas an unconfirmed one only overwrites what it contains.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { Answer } from '#/data/answers'
import { type Statistics, StatisticsName } from '#/domain/lights/statistics'

interface Counter {
  value: number | null
  createdAt: Date | null
  updatedAt: Date | null
}

const notLoaded: Counter = { value: null, createdAt: null, updatedAt: null }

/**
 * All names start with the same `notLoaded` object, so a counter must be replaced as a whole and
 * not changed in place.
 */
const initialState = Object.fromEntries(
  Object.values(StatisticsName).map(name => [name, notLoaded]),
) as Record<StatisticsName, Counter>

const statistics = createSlice({
  name: 'statistics',
  initialState,
  reducers: {
    statisticsUpdated(state, { payload }: PayloadAction<Answer<Statistics>>) {
      // Counters that the cloud no longer has were deleted by a reset.
      if (payload.isConfirmed) Object.assign(state, initialState)
      for (const { name, value, createdAt, updatedAt } of payload)
        state[name] = { value, createdAt, updatedAt }
    },
  },
})

export const { statisticsUpdated } = statistics.actions
export const statisticsReducer = statistics.reducer
