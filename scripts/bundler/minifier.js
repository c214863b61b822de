/** The usual minifier, set up for output that compresses well: it sees one module at a time. */
const minify = require('metro-minify-terser')

const LETTERS = 'etnriosalucdfhpmgvybwxkjqzETNRIOSALUCDFHPMGVYBWXKJQZ'

/** By itself it would choose other letters for every module, and what they have in common is lost. */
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
