const { spawn } = require('node:child_process')
const { once } = require('node:events')
const { join } = require('node:path')

/** Jest cannot load the cloud's TypeScript, so the cloud runs in a child process. */
module.exports = async () => {
  const cloud = spawn(
    process.execPath,
    ['--import', 'tsx', join(__dirname, '../../../cloud/local/cloud.process.ts')],
    {
      stdio: ['ignore', 'inherit', 'inherit', 'ipc'],
    },
  )
  const failure = once(cloud, 'exit').then(() => Promise.reject(new Error('The cloud has ended.')))
  const [{ projectId, localCloud }] = await Promise.race([once(cloud, 'message'), failure])
  process.env.EXPO_PUBLIC_PROJECT_ID = projectId
  process.env.EXPO_PUBLIC_LOCAL_CLOUD = JSON.stringify(localCloud)
}
