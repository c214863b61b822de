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

// 65 kB that every first visit would load: the document client's pattern matcher, for queries that
// the app never makes, and the gesture handlers of former browsers.
const unused = /^re2js$|\/web_hammer\//
config.resolver.resolveRequest = (context, name, platform) =>
  unused.test(name) ? { type: 'empty' } : context.resolveRequest(context, name, platform)

module.exports = config
