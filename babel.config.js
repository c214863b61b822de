module.exports = api => {
  const isWeb = api.caller(caller => caller?.platform === 'web')
  return {
    presets: [['babel-preset-expo', { web: { worklets: false, reanimated: false } }]],
    // Phones get the code of animations as text, too, for their own thread.
    plugins: isWeb ? [['react-native-worklets/plugin', { omitNativeOnlyData: true }]] : [],
  }
}
