import { initializeApp } from 'firebase/app'
import { settings } from './settings'

export const cloudApp = initializeApp({
  projectId: settings.projectId,
  apiKey: settings.apiKey,
  appId: settings.appId,
  messagingSenderId: settings.messagingSenderId,
  storageBucket: settings.storageBucket,
  databaseURL: settings.databaseUrl,
})
