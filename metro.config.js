const { getDefaultConfig } = require('expo/metro-config')

const config = getDefaultConfig(__dirname)

// Only the app is bundled here: the cloud's folders have their own build.
const folder = path => new RegExp(`^${__dirname.replaceAll(/[.\\/]/g, '\\$&')}/${path}/.*`)
config.resolver.blockList = ['cloud', 'dist', '\\.local-cloud'].map(folder)

module.exports = config
