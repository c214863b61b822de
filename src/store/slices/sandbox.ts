import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { SandboxExperiment } from '#/services/experiments'

/** The arms of the running experiments, as this installation got them at launch. */
const sandbox = createSlice({
  name: 'sandbox',
  initialState: { experiments: [] as SandboxExperiment[], isExperimentInitialized: false },
  reducers: {
    experimentInitialized(state, { payload }: PayloadAction<SandboxExperiment[]>) {
      state.experiments = payload
    },
    isExperimentsInitializedUpdated(state, { payload }: PayloadAction<boolean>) {
      state.isExperimentInitialized = payload
    },
  },
})

export const { experimentInitialized: experimentsInitialized, isExperimentsInitializedUpdated } =
  sandbox.actions
export const sandboxReducer = sandbox.reducer
