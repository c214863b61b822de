/** The default minifier, configured for output that compresses well. */
const minify = require('metro-minify-terser')

const LETTERS = 'etnriosalucdfhpmgvybwxkjqzETNRIOSALUCDFHPMGVYBWXKJQZ'

/** By default, every module gets different short names, which compresses worse. */
const nameOf = number =>
  LETTERS[number % LETTERS.length] +
  (number < LETTERS.length ? '' : nameOf(Math.floor(number / LETTERS.length) - 1))

module.exports = ({ config, ...module }) => {
  // The cloud's clients repeat their licences hundreds of times.
  const licences = new Set()
  const isNewLicence = (_, { value }) =>
    /^!|@(?:license|copyright|preserve)/i.test(value) && !licences.has(value) && licences.add(value)

  return minify({
    ...module,
    reserved: [],
    config: {
      ...config,
      mangle: { ...config.mangle, nth_identifier: { get: nameOf } },
      output: { ...config.output, quote_style: 0, comments: isNewLicence },
    },
  })
}
