const { getDefaultConfig } = require('expo/metro-config')
const { packages } = require('./package-lock.json')

const config = getDefaultConfig(__dirname)

const escapeText = path => path.replaceAll(/[.\\/+]/g, '\\$&')
const inProject = paths => new RegExp(`^${escapeText(__dirname)}/(?:${paths.join('|')})/`)

// Only the app is bundled here: the cloud's folders have their own build. What the bundler need not
// look at or watch, tools and the phones' native sources, makes most of its start.
const tools = Object.keys(packages).filter(path => packages[path].dev)
config.resolver.blockList = [
  inProject(['cloud', 'dist', '\\.local-cloud']),
  inProject(tools.map(escapeText)),
  inProject(['node_modules/(?:@[^/]+/)?[^/]+/(?:ios|android|ReactAndroid|ReactCommon)']),
]

// The document client matches patterns with it, in queries that the app never makes: 50 kB that
// every first visit would load.
const unused = 're2js'
config.resolver.resolveRequest = (context, name, platform) =>
  name === unused ? { type: 'empty' } : context.resolveRequest(context, name, platform)

module.exports = config
