import { getApp } from '@react-native-firebase/app'

/** Initialized from the build's service files (app.config.js) before any script runs. */
export const cloudApp = getApp()
