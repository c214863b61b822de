/*
 * Keeps the experiment variants and a separate flag for whether they have been initialized.
 * Setting one does not touch the other, so both actions are needed.
 */
import { createSlice } from '@reduxjs/toolkit'
import type { SandboxExperiment } from '#/services/remote-config'
import { fieldSetter } from '#/store/request'

/**
 * The cast gives the empty array its element type, from which `fieldSetter` gets the type of the
 * field.
 */
const initialState = { experiments: [] as SandboxExperiment[], isExperimentInitialized: false }

const set = fieldSetter<typeof initialState>()

/** The variants of the running experiments that this installation got at launch. */
const sandbox = createSlice({
  name: 'sandbox',
  initialState,
  reducers: {
    experimentInitialized: set('experiments'),
    isExperimentsInitializedUpdated: set('isExperimentInitialized'),
  },
})

/**
 * The action is renamed only for importers; its type string still ends in `experimentInitialized`.
 */
export const { experimentInitialized: experimentsInitialized, isExperimentsInitializedUpdated } =
  sandbox.actions
export const sandboxReducer = sandbox.reducer
