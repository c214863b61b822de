import { startLocalCloud } from './main'

/** The cloud that the tests under `src/` have in common. The app's settings find it. */
export default async function startCommonCloud(): Promise<() => Promise<void>> {
  const cloud = await startLocalCloud()
  process.env.EXPO_PUBLIC_PROJECT_ID = cloud.projectId
  process.env.EXPO_PUBLIC_LOCAL_CLOUD = JSON.stringify(cloud.localCloud)
  return cloud.close
}
