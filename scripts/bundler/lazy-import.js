/**
 * Implements `import()` in the browser's build. Before Expo's own function runs the module, both
 * its script and the shared one (`shared-script.js`) must have loaded, or the module would stay
 * broken. The next `import()` retries a failed download.
 */
const asyncRequire = require('expo/internal/async-require-module')

module.exports = async (id, paths, name) => {
  const { sharedScript, __loadBundleAsync: load } = globalThis
  if (sharedScript) {
    // Modules in the shared script have no script of their own.
    const own = paths?.[id]
    await Promise.all([
      own && load(own),
      !sharedScript.standalone.includes(own) && load(sharedScript.path),
    ])
  }
  return asyncRequire(id, paths, name)
}
