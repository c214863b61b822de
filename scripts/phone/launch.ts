/**
 * Compiles a release bundle and starts it in a bare JavaScript engine, with mocks of the native
 * side. It fails on every error that would crash the app at launch.
 *
 *     npx expo export:embed --platform ios --dev false --minify false --entry-file index.ts --bundle-output BUNDLE
 *     npx tsx scripts/phone/launch.ts ios BUNDLE
 */
import { readFileSync } from 'node:fs'
import { exit } from 'node:process'
import { runInNewContext, runInThisContext } from 'node:vm'
import { buildHermesBundleAsync } from '@expo/metro-config/build/serializer/exportHermes'
import { createMockMMKV } from 'react-native-mmkv/lib/createMMKV/createMockMMKV'
import nitro from 'react-native-nitro-modules/package.json'
import { type NativeModules, type Platform, readNativeModules } from './native-modules'

const TIME_TO_DRAW = 3_000

/** What native modules return where not every value of the declared type works. */
const answers: NativeModules = {
  // React Native has already printed the error.
  ExceptionsManager: { reportException: (error: { isFatal: boolean }) => error.isFatal && exit(1) },
  NativeMicrotasksCxx: { queueMicrotask },
  // The native cloud client reads its service file before the bundle runs.
  NativeRNFBTurboApp: {
    getConstants: () => ({
      NATIVE_FIREBASE_APPS: [{ appConfig: { name: '[DEFAULT]' }, options: { projectId: 'local' } }],
      FIREBASE_RAW_JSON: '{}',
    }),
  },
  ExpoLocalization: {
    getLocales: () => [{ languageCode: 'en', regionCode: 'US', languageTag: 'en-US' }],
    getCalendars: () => [{}],
  },
}

/** A mock of a native object. Unknown properties are methods that return another mock. */
const nativeObject = (known: Record<string, unknown> = {}): object =>
  new Proxy(known, {
    get: (_, name) =>
      typeof name === 'symbol' || name === 'then'
        ? undefined
        : (known[name] ?? (() => nativeObject())),
  })

interface AppRegistry {
  runApplication(name: string, parameters: object): void
}

let getAppRegistry: () => AppRegistry
let hasDrawn = false

/** The globals that native code defines before the bundle runs. */
const createGlobals = ({ react, expo }: ReturnType<typeof readNativeModules>) => ({
  global: globalThis,
  setTimeout,
  clearTimeout,
  setInterval,
  clearInterval,
  TextEncoder,
  RN$Bridgeless: true,
  RN$registerCallableModule(name: string, getModule: () => AppRegistry) {
    if (name === 'AppRegistry') getAppRegistry = getModule
  },
  nativeModuleProxy: react,
  nativePerformanceNow: Date.now,
  nativeFabricUIManager: nativeObject({
    completeRoot() {
      hasDrawn = true
    },
  }),
  expo: { ...globalThis.expo, modules: expo },
  NitroModulesProxy: nativeObject({
    version: nitro.version,
    createHybridObject: (name: string) =>
      nativeObject(name === 'MMKVFactory' ? { createMMKV: createMockMMKV } : {}),
  }),
  __workletsModuleProxy: nativeObject(),
  __reanimatedModuleProxy: nativeObject(),
  // Read by tests/phones/setup/engine.js.
  nodeNetwork: {},
})

/** In a new context, assignments to variables that the bundler has dropped would not fail. */
function replaceGlobals(globals: object): void {
  const ofEngine: string[] = runInNewContext('Object.getOwnPropertyNames(globalThis)')
  for (const name of Object.getOwnPropertyNames(globalThis))
    if (!ofEngine.includes(name)) Reflect.deleteProperty(globalThis, name)
  Object.assign(globalThis, globals)
}

async function main(platform: Platform, filename: string): Promise<void> {
  const code = readFileSync(filename, 'utf8')
  await buildHermesBundleAsync({ projectRoot: process.cwd(), filename, code, map: null })

  const modules = readNativeModules(platform)
  for (const [name, answer] of Object.entries(answers))
    Object.assign(modules.react[name] ?? modules.expo[name]!, answer)
  const engine = readFileSync('tests/phones/setup/engine.js', 'utf8')
  replaceGlobals(createGlobals(modules))
  runInThisContext(engine)
  runInThisContext(code, { filename })
  getAppRegistry().runApplication('main', { rootTag: 1, initialProps: {}, fabric: true })
  await new Promise(resolve => setTimeout(resolve, TIME_TO_DRAW))
  console.log(hasDrawn ? `The app starts on ${platform}.` : `The app draws nothing on ${platform}.`)
  exit(hasDrawn ? 0 : 1)
}

// Fails even if the process ends early because nothing is left to wait for.
process.exitCode = 1
void main(process.argv[2] as Platform, process.argv[3]!)
