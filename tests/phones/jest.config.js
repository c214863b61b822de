/**
 * Runs the app's code for phones against the local cloud:
 *
 *     npm run test:phones -- --selectProjects ios -t 'RoutineForm|Settings'
 *
 * It covers no layout, gestures, worklets or native code, nor the native cloud client.
 */
const { join } = require('node:path')

// As in vitest.config.mts.
process.env.TZ = 'America/Phoenix'

const setup = name => join(__dirname, 'setup', name)

function project(platform) {
  const { watchPlugins: _, ...preset } = require(`jest-expo/${platform}/jest-preset`)
  const caller = { name: 'metro', bundler: 'metro', platform, supportsReactCompiler: true }
  return {
    ...preset,
    displayName: platform,
    rootDir: join(__dirname, '../..'),
    roots: [__dirname],
    testMatch: ['**/*.phones.tsx'],
    resolver: setup('resolver.js'),
    moduleNameMapper: { '^#/(.*)$': '<rootDir>/src/$1' },
    transform: {
      '\\.(png|jpg|mp4|wav|mp3|ttf|otf)$': 'jest-expo/src/preset/assetFileTransformer.js',
      '\\.m?[jt]sx?$': [
        'babel-jest',
        { caller, plugins: ['@babel/plugin-transform-dynamic-import'] },
      ],
    },
    // React Native packages ship untranspiled code, and one of the others ships ES modules.
    transformIgnorePatterns: [
      '/node_modules/(?!([^/]*react-native|@[^/]+/react-native|expo|@expo|@react-navigation|@shopify|jest-expo|node-diff3|standard-navigation))',
    ],
    setupFiles: [
      setup('keep-network.js'),
      ...preset.setupFiles,
      setup('engine.js'),
      setup('native-modules.js'),
    ],
  }
}

module.exports = {
  projects: ['ios', 'android'].map(project),
  globalSetup: setup('start-cloud.js'),
  // The first run compiles the whole app.
  testTimeout: 300_000,
  maxWorkers: 2,
  // The app's listeners and timers never stop.
  forceExit: true,
}
