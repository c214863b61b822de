const { getDefaultConfig } = require('expo/metro-config')
const { packages } = require('./package-lock.json')
const { resolveForBrowser } = require('./scripts/bundler/browser-modules')
const { withBrowserShaking } = require('./scripts/bundler/browser-shaking')
const { withServiceWorker } = require('./scripts/bundler/service-worker')
const { withLazySharedScript } = require('./scripts/bundler/shared-script')

const config = getDefaultConfig(__dirname)

const escapeText = path => path.replaceAll(/[.\\/+]/g, '\\$&')
const inProject = paths => new RegExp(`^${escapeText(__dirname)}/(?:${paths.join('|')})/`)

// Only the app is bundled here. Ignoring the cloud's folders, development tools and native sources
// saves most of the bundler's startup time.
const tools = Object.keys(packages).filter(path => packages[path].dev)
config.resolver.blockList = [
  inProject(['cloud', 'dist', '\\.local-cloud']),
  inProject(tools.map(escapeText)),
  inProject(['node_modules/(?:@[^/]+/)?[^/]+/(?:ios|android|ReactAndroid|ReactCommon)']),
]

// These keep a browser's first download small.
config.resolver.resolveRequest = (context, name, platform) =>
  platform === 'web'
    ? resolveForBrowser(context, name)
    : context.resolveRequest(context, name, platform)
config.serializer.customSerializer = withBrowserShaking(
  withServiceWorker(withLazySharedScript(config.serializer.customSerializer)),
)
config.transformerPath = require.resolve('./scripts/bundler/browser-shaking')
config.transformer.minifierPath = require.resolve('./scripts/bundler/minifier')

// All checkouts share the bundler's cache, but it contains the path of this checkout's minifier. In
// release builds, it also contains the app's settings.
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
config.cacheVersion = JSON.stringify([__dirname, process.env.NODE_ENV === 'production' && settings])

module.exports = config
