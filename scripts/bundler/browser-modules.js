/** Replaces or empties some modules in the browser's build. */

/**
 * Parts of packages that the app does not use, but that tree shaking keeps. They are empty in the
 * browser's build. To use one, remove it from this list.
 */
const unused = [
  // The document client's regular expressions, for queries that the app never makes.
  /\/re2js\//,
  // Gesture handlers for old browsers, and components that our UI kit replaces.
  /\/react-native-gesture-handler\/.*\/web_hammer\//,
  /\/react-native-gesture-handler\/.*\/components\/(?:DrawerLayout|Swipeable|Pressable|touchables|GestureButtons|gestureHandlerRootHOC)\b/,
  // In three languages, the texts would otherwise wait for the screens' shared script.
  /\/date-fns\/locale\/.*\/formatRelative\.js$/,
  // `src/services/addresses.ts` creates and parses addresses instead.
  /\/@react-navigation\/core\/.*\/(?:getStateFromPath|get(?:Path|Action)FromState|validatePathConfig)\.js$/,
  // Unused components that other modules import.
  /\/react-native-tab-view\/.*\/TabBar\.js$/,
  /\/react-native-svg\/.*\/xml\.js$/,
  /\/react-native-web\/.*\/AnimatedSectionList\.js$/,
]

/** The requested module, the files that request it, and its replacement in this folder. */
const replaced = [
  ['expo/internal/async-require-module', /(?<!lazy-import\.js)$/, './lazy-import'],
  [
    './useLinking',
    /\/@react-navigation\/native\/.*\/NavigationContainer\.js$/,
    './without-linking',
  ],
  ['../../modules/useElementLayout', /\/react-native-web\//, './layout-while-shown'],
  ['react-native-reanimated', /\/reanimatedWrapper\.js$/, './reanimated-for-gestures'],
]

function resolveForBrowser(context, name) {
  const [, , file] =
    replaced.find(([asked, by]) => asked === name && by.test(context.originModulePath)) ?? []
  if (file) return { type: 'sourceFile', filePath: require.resolve(file) }

  const found = context.resolveRequest(context, name, 'web')
  const path = found.filePath?.replaceAll('\\', '/')
  // Some packages request the CommonJS build of another, which would then be bundled twice.
  if (/\/redux-saga[\w-]*\.cjs\.m?js$/.test(path))
    return { ...found, filePath: found.filePath.replace(/\.cjs\.m?js$/, '.esm.js') }
  return unused.some(part => part.test(path)) ? { type: 'empty' } : found
}

module.exports = { resolveForBrowser }
