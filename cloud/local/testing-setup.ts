import { startLocalCloud } from './main'

/** Starts the cloud that all tests under `src/` share, and points the app's settings to it. */
export default async function startCommonCloud(): Promise<() => Promise<void>> {
  const cloud = await startLocalCloud()
  process.env.EXPO_PUBLIC_PROJECT_ID = cloud.projectId
  process.env.EXPO_PUBLIC_LOCAL_CLOUD = JSON.stringify(cloud.localCloud)
  return cloud.close
}
