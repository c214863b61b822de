/**
 * Expo puts all modules that lazy scripts share into one file, and loads it with the page. Every
 * start would wait for parts of all screens. Here that file is loaded lazily as well: the page only
 * gets a note with its path, which `lazy-import.js` reads.
 */
const { createHash } = require('node:crypto')

function deferSharedScript(artifacts, graph) {
  const scripts = artifacts.filter(({ type }) => type === 'js')
  const shared = scripts.find(({ filename }) => filename.includes('/__common-'))
  if (!shared) return artifacts

  const sharedModules = new Set(shared.metadata.modulePaths)
  const importsShared = path =>
    [...graph.dependencies.get(path).dependencies.values()].some(
      ({ absolutePath, data }) => !data.data.asyncType && sharedModules.has(absolutePath),
    )
  // Scripts that do not need the shared one, such as a language's texts, which the first screen
  // waits for.
  const standalone = scripts
    .filter(({ metadata }) => metadata.isAsync)
    .filter(({ originFilename }) => ![...sharedModules].some(path => path.endsWith(originFilename)))
    .filter(({ metadata }) => !metadata.modulePaths.some(importsShared))
    .map(({ filename }) => `/${filename}`)

  const source = `sharedScript=${JSON.stringify({ path: `/${shared.filename}`, standalone })}`
  const hash = createHash('md5').update(source).digest('hex')
  const filename = shared.filename.replace(/__common-\w+/, `__note-${hash}`)
  const note = { type: 'js', filename, originFilename: filename, source, metadata: {} }

  shared.metadata.isAsync = true
  for (const { metadata } of scripts)
    metadata.requires = metadata.requires.map(name => (name === shared.filename ? filename : name))
  return [...artifacts, note]
}

/** Wraps Expo's serializer, which returns several scripts only when exporting for browsers. */
const withLazySharedScript = serialize =>
  Object.assign(async (entry, preModules, graph, options) => {
    const output = await serialize(entry, preModules, graph, options)
    if (!output.artifacts) return output
    return { ...output, artifacts: deferSharedScript(output.artifacts, graph) }
  }, serialize)

module.exports = { withLazySharedScript }
