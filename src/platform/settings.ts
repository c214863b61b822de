/**
 * Which cloud the app uses, and the keys of external services. On a developer's machine, nothing
 * needs to be set: `npm start` passes the local cloud's address to the page. For a hosted project
 * or a phone, set the variables below before bundling (README, "A hosted project").
 */

/** The cloud on this machine. All services except for the documents share one port. */
export interface LocalCloud {
  host: string
  /** For browsers. */
  documents: number
  /** For phones and Node, over gRPC. */
  documentsGrpc: number
  /** Accounts, callables, files, presence, remote configuration and the outbox. */
  services: number
}

export interface Settings {
  projectId: string
  /** Key, app id, sender and bucket are for browsers. Phones get theirs from service files. */
  apiKey: string
  appId: string
  messagingSenderId: string
  storageBucket: string
  /** The region of the callable functions. */
  region: string
  /** URL of the presence database. The local cloud has its own. */
  databaseUrl: string
  /** Undefined for a hosted project. */
  localCloud?: LocalCloud
  /** An external service without a key is silent. */
  keys: {
    airbridge?: string
    amplitude?: string
    applovin?: string
    datadogApplication?: string
    datadogToken?: string
    didomi?: string
    apple?: string
    /** The merchant code for the gateway that verifies guardians. */
    certification?: string
    facebook?: string
    google?: string
    googleIos?: string
    kakao?: string
    line?: string
    /** The public key for web push. Without it, browsers are not offered any reminders. */
    webPush?: string
  }
  /** With a password, testers can create disposable accounts on the first screen. */
  tester: { mailDomain: string; password?: string }
}

// The bundler replaces each of these expressions by its value, so they must be written in full.
const built = {
  projectId: process.env.EXPO_PUBLIC_PROJECT_ID,
  apiKey: process.env.EXPO_PUBLIC_API_KEY,
  appId: process.env.EXPO_PUBLIC_APP_ID,
  messagingSenderId: process.env.EXPO_PUBLIC_MESSAGING_SENDER_ID,
  storageBucket: process.env.EXPO_PUBLIC_STORAGE_BUCKET,
  region: process.env.EXPO_PUBLIC_REGION,
  databaseUrl: process.env.EXPO_PUBLIC_DATABASE_URL,
  /** JSON of `LocalCloud`. */
  localCloud: process.env.EXPO_PUBLIC_LOCAL_CLOUD,
}

const keys: Settings['keys'] = {
  airbridge: process.env.EXPO_PUBLIC_AIRBRIDGE_KEY,
  amplitude: process.env.EXPO_PUBLIC_AMPLITUDE_KEY,
  applovin: process.env.EXPO_PUBLIC_APPLOVIN_KEY,
  datadogApplication: process.env.EXPO_PUBLIC_DATADOG_APPLICATION_ID,
  datadogToken: process.env.EXPO_PUBLIC_DATADOG_CLIENT_TOKEN,
  didomi: process.env.EXPO_PUBLIC_DIDOMI_KEY,
  apple: process.env.EXPO_PUBLIC_APPLE_KEY,
  certification: process.env.EXPO_PUBLIC_CERTIFICATION_KEY,
  facebook: process.env.EXPO_PUBLIC_FACEBOOK_KEY,
  google: process.env.EXPO_PUBLIC_GOOGLE_KEY,
  googleIos: process.env.EXPO_PUBLIC_GOOGLE_IOS_KEY,
  kakao: process.env.EXPO_PUBLIC_KAKAO_KEY,
  line: process.env.EXPO_PUBLIC_LINE_KEY,
  webPush: process.env.EXPO_PUBLIC_WEB_PUSH_KEY,
}

/** The settings that the local cloud writes into the page. */
export type PageSettings = Pick<Settings, 'projectId' | 'localCloud'>

declare global {
  var dayvantorSettings: PageSettings | undefined
}

const defaultLocalCloud: LocalCloud = {
  host: '127.0.0.1',
  documents: 8701,
  documentsGrpc: 8702,
  services: 8700,
}

function readLocalCloud(): LocalCloud | undefined {
  if (built.localCloud) return JSON.parse(built.localCloud)
  return built.projectId ? undefined : defaultLocalCloud
}

const tester: Settings['tester'] = {
  mailDomain: process.env.EXPO_PUBLIC_TESTER_MAIL_DOMAIN || 'tester.example',
  password: process.env.EXPO_PUBLIC_TESTER_PASSWORD,
}

const projectId = built.projectId || 'dayvantor-local'

export const settings: Settings = {
  projectId,
  apiKey: built.apiKey || 'local',
  appId: built.appId || '1:1:web:1',
  messagingSenderId: built.messagingSenderId || '1',
  storageBucket: built.storageBucket || `${projectId}.firebasestorage.app`,
  region: built.region || 'us-central1',
  databaseUrl: built.databaseUrl || `https://${projectId}-default-rtdb.firebaseio.com`,
  localCloud: readLocalCloud(),
  keys,
  tester,
  ...globalThis.dayvantorSettings,
}
