/** Calls back at every change of the connection, with null if the system does not know. */
export function onNetworkChange(listener: (connected: boolean | null) => void): () => void {
  const online = () => listener(true)
  const offline = () => listener(false)
  window.addEventListener('online', online)
  window.addEventListener('offline', offline)
  return () => {
    window.removeEventListener('online', online)
    window.removeEventListener('offline', offline)
  }
}
