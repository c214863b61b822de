/** Where a browser gets another module than the one asked for. */

/**
 * Parts of packages that the app does not use and that tree shaking keeps all the same. In a browser
 * they are empty: whoever wants one takes it off this list.
 */
const unused = [
  // The document client's pattern matcher, for queries that the app never makes.
  /\/re2js\//,
  // The gesture handlers of former browsers, and components that the kit has itself.
  /\/react-native-gesture-handler\/.*\/web_hammer\//,
  /\/react-native-gesture-handler\/.*\/components\/(?:DrawerLayout|Swipeable|Pressable|touchables|GestureButtons|gestureHandlerRootHOC)\b/,
  // In three languages it would make the texts wait for the screens' shared script.
  /\/date-fns\/locale\/.*\/formatRelative\.js$/,
  // Addresses are made and read by `src/services/addresses.ts`.
  /\/@react-navigation\/core\/.*\/(?:getStateFromPath|get(?:Path|Action)FromState|validatePathConfig)\.js$/,
  // Components that come along with others.
  /\/react-native-tab-view\/.*\/TabBar\.js$/,
  /\/react-native-svg\/.*\/xml\.js$/,
  /\/react-native-web\/.*\/AnimatedSectionList\.js$/,
]

/** What is asked for, by whom, and the file of this folder that answers. */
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
  // Half of the store's workers ask for another form of the same package, and it would come twice.
  if (/\/redux-saga[\w-]*\.cjs\.m?js$/.test(path))
    return { ...found, filePath: found.filePath.replace(/\.cjs\.m?js$/, '.esm.js') }
  return unused.some(part => part.test(path)) ? { type: 'empty' } : found
}

module.exports = { resolveForBrowser }
