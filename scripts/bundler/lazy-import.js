/**
 * What `import()` calls in a browser's build: Expo's own function, once the module's script and the
 * shared one (`shared-script.js`) are both there. A module that ran without either would stay broken;
 * a script that could not be fetched is asked for again by the next `import()`.
 */
const asyncRequire = require('expo/internal/async-require-module')

module.exports = async (id, paths, name) => {
  const { sharedScript, __loadBundleAsync: load } = globalThis
  if (sharedScript) {
    // A module that lies in the shared script has none of its own.
    const own = paths?.[id]
    await Promise.all([
      own && load(own),
      !sharedScript.standalone.includes(own) && load(sharedScript.path),
    ])
  }
  return asyncRequire(id, paths, name)
}
