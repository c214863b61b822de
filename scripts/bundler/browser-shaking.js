/**
 * The settings in `.env` turn on tree shaking. This limits it to browsers, because native packages
 * assign to variables that it would remove, and the app would crash at launch.
 */
const worker = require('@expo/metro-config/build/transform-worker/transform-worker')

/** Expo's transformer. Native builds skip `optimize`, which leaves more work to each build. */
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
