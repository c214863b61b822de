/** Loads all `.native` files except those of the cloud client, which Node's client replaces. */
const cloudClient =
  /(platform\/(?:accounts-client|callables|cloud-app|documents|files|presence-database|remote-config))\.native(\.ts)$/
/** Worklets have no thread here, so they run as in a browser. */
const worklets = /(react-native-worklets\/.*)\.native(\.[jt]s)$/

module.exports = (name, options) => {
  const isPhonePackage = /react-native|^@?(expo|react-navigation|shopify)/.test(name)
  const conditions = isPhonePackage ? options.conditions : ['node', 'require', 'default']
  const file = options.defaultResolver(name, { ...options, conditions })
  return file.replace(cloudClient, '$1$2').replace(worklets, '$1$2')
}
