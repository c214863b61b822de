module.exports = api => {
  const isWeb = api.caller(caller => caller?.platform === 'web')
  return {
    presets: [['babel-preset-expo', { web: { worklets: false, reanimated: false } }]],
    // Native builds also contain the code of animations as text, for the UI thread.
    plugins: isWeb ? [['react-native-worklets/plugin', { omitNativeOnlyData: true }]] : [],
  }
}
