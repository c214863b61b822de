/** The one cloud that the tests under `src/` have in common. */
import { startLocalCloud } from './main'

export default async function setup() {
  const { projectId, localCloud, close } = await startLocalCloud()
  process.env.EXPO_PUBLIC_PROJECT_ID = projectId
  process.env.EXPO_PUBLIC_LOCAL_CLOUD = JSON.stringify(localCloud)
  return close
}
