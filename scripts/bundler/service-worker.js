/** Adds the service worker to an export for browsers, with the list of files that it caches. */
const { createHash } = require('node:crypto')
const { readFileSync } = require('node:fs')

const hash = text => createHash('md5').update(text).digest('hex')
const read = path => readFileSync(path, 'utf8')

/** Texts and emoji names. Everybody gets the English ones. */
const LANGUAGE = /(?:localization\/tables|assets\/emoji)\/(?!en\b)([\w-]+)/

function describeRelease(artifacts) {
  const files = ['/fonts/fonts.css', '/fonts/slices.css'].map(url => ({
    url,
    revision: hash(read(`public${url}`)),
  }))
  const languages = {}
  for (const { filename, originFilename, type } of artifacts) {
    if (type !== 'js') continue
    const [, language] = LANGUAGE.exec(originFilename) ?? []
    if (language) languages[language] = [...(languages[language] ?? []), `/${filename}`]
    else files.push({ url: `/${filename}`, revision: null })
  }
  const page = [JSON.stringify(files), read('public/index.html'), read('app.config.js')]
  files.unshift({ url: '/', revision: hash(page.join()) })
  return { files, languages }
}

async function bundleWorker(artifacts) {
  const { outputFiles } = await require('esbuild').build({
    entryPoints: [require.resolve('./offline-worker')],
    bundle: true,
    minify: true,
    write: false,
    define: {
      RELEASE: JSON.stringify(describeRelease(artifacts)),
      'process.env.NODE_ENV': '"production"',
    },
  })
  // Not of the type `js`, or the page would load it as a script.
  return {
    type: 'worker',
    filename: 'service-worker.js',
    source: outputFiles[0].text,
    metadata: {},
  }
}

/** Wraps Expo's serializer. */
const withServiceWorker = serialize =>
  Object.assign(async (entry, preModules, graph, options) => {
    const output = await serialize(entry, preModules, graph, options)
    if (!output.artifacts || graph.transformOptions.platform !== 'web') return output
    return { ...output, artifacts: [...output.artifacts, await bundleWorker(output.artifacts)] }
  }, serialize)

module.exports = { withServiceWorker }
