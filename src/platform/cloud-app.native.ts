import { getApp, getApps, initializeApp } from '@react-native-firebase/app'
import { reportError } from './diagnostics'
import { settings } from './settings'

// A build with the project's own configuration files has the app already.
if (getApps().length === 0) {
  initializeApp({
    projectId: settings.projectId,
    apiKey: settings.apiKey,
    appId: settings.appId,
    messagingSenderId: settings.messagingSenderId,
    storageBucket: settings.storageBucket,
    databaseURL: settings.databaseUrl,
  }).catch(error => reportError(error, 'cloudApp'))
}

export const cloudApp = getApp()
