// `npm test`: installs what is missing, runs all tests and prints a summary.
import { existsSync, mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { installBrowser } from './browser.mjs'
import { installPackages, run } from './install.mjs'

/** Vitest reports in the same format. A file that could not be loaded counts as a failure. */
const countJest = ({ numPassedTests, numFailedTests, testResults }) => {
  // A file that fails before its tests are collected has no results, so the number of failed tests
  // leaves it out. Two failed tests and one such file count as 3.
  const broken = testResults.filter(
    file => file.status === 'failed' && !file.assertionResults.length,
  )
  return { passed: numPassedTests, failed: numFailedTests + broken.length }
}

/**
 * Suites can contain suites, so this calls itself for each level and returns one flat list.
 */
const findSecondTries = ({ specs = [], suites = [] }) => [
  ...specs
    .filter(({ tests }) => tests.some(({ status }) => status === 'flaky'))
    .map(({ file, title }) => `${file}: ${title}`),
  ...suites.flatMap(findSecondTries),
]

/**
 * A flaky test counts as passed but is also listed by name. The errors are those that belong to no
 * single test.
 */
const countPlaywright = ({ stats, errors, suites }) => ({
  passed: stats.expected + stats.flaky,
  failed: stats.unexpected + errors.length,
  secondTries: findSecondTries({ suites }),
})

/**
 * A new folder for each run, so that a missing report cannot be mistaken for one from an earlier
 * run.
 */
const folder = mkdtempSync(join(tmpdir(), 'dayvantor-test-'))
const runners = [
  {
    command: ['vitest', 'run', '--reporter=default', '--reporter=json', '--outputFile.json='],
    report: join(folder, 'vitest.json'),
    count: countJest,
  },
  {
    command: ['jest', '--config', 'tests/phones/jest.config.js', '--json', '--outputFile='],
    report: join(folder, 'phones.json'),
    count: countJest,
  },
  {
    command: ['playwright', 'test', '--pass-with-no-tests', '--reporter=list,json'],
    report: join(folder, 'playwright.json'),
    count: countPlaywright,
  },
]

await installPackages()
await installBrowser()

const sum = { passed: 0, failed: 0, secondTries: [] }
let allWell = true
// Runs one after the other, and a failure does not keep the next runner from starting.
for (const { command, report, count } of runners) {
  // Completes the parts that end in an equals sign with the report's path. Playwright has no such
  // part and reads the path from the environment variable below.
  const parameters = command.map(part => (part.endsWith('=') ? part + report : part))
  const env = { ...process.env, PLAYWRIGHT_JSON_OUTPUT_FILE: report }
  const succeeded = await run('npx', ['--no-install', ...parameters], { env })
  // A runner that leaves no report, for example because it crashed, counts as one failure.
  const {
    passed,
    failed,
    secondTries = [],
  } = existsSync(report)
    ? count(JSON.parse(readFileSync(report, 'utf8')))
    : { passed: 0, failed: 1 }
  sum.passed += passed
  sum.secondTries.push(...secondTries)
  // A runner that fails without a failed test, as on an unhandled error, counts as one failure.
  sum.failed += succeeded ? failed : Math.max(failed, 1)
  allWell &&= succeeded
}
rmSync(folder, { recursive: true })
for (const name of sum.secondTries) console.log(`Flaky, passed only on the second try: ${name}`)
console.log(`\n${sum.passed} passed, ${sum.failed} failed`)
process.exit(allWell && sum.failed === 0 ? 0 : 1)
