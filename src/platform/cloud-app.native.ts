import { getApp } from '@react-native-firebase/app'

/** The build's service files (app.config.js) have started it before any script runs. */
export const cloudApp = getApp()
