import { getDatabase } from 'firebase/database'
import { cloudApp } from './cloud-app'

export const presenceDatabase = getDatabase(cloudApp)
