/**
 * The settings in `.env` leave out what nobody imports. Here only a browser's bundle follows them:
 * packages for phones assign to variables that would be gone, and the app would end at launch.
 */
const worker = require('@expo/metro-config/build/transform-worker/transform-worker')

/** Expo's transformer. Of a module that is to be shaken it leaves the rest for later, at every build. */
function transform(config, projectRoot, file, content, options) {
  const { customTransformOptions } = options
  const chosen =
    options.platform === 'web'
      ? options
      : { ...options, customTransformOptions: { ...customTransformOptions, optimize: undefined } }
  return worker.transform(config, projectRoot, file, content, chosen)
}

const withBrowserShaking = serialize =>
  Object.assign((entry, preModules, graph, options) => {
    if (graph.transformOptions.platform === 'web' || !options.serializerOptions)
      return serialize(entry, preModules, graph, options)
    const serializerOptions = { ...options.serializerOptions, usedExports: false }
    return serialize(entry, preModules, graph, { ...options, serializerOptions })
  }, serialize)

module.exports = { transform, withBrowserShaking }
