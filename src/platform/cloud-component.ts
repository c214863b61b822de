import type { FirebaseApp } from 'firebase/app'

interface Component {
  name: string
  instanceFactory: () => unknown
  type: 'PRIVATE'
  multipleInstances: boolean
  serviceProps: object
  instantiationMode: 'LAZY'
  onInstanceCreated: null
}

interface WithContainer {
  container: { addOrOverwriteComponent(component: Component): void }
}

/** Replaces an internal component that the client's services share. */
export function replaceCloudComponent(app: FirebaseApp, name: string, part: object): void {
  const { container } = app as FirebaseApp & WithContainer
  container.addOrOverwriteComponent({
    name,
    instanceFactory: () => part,
    type: 'PRIVATE',
    multipleInstances: false,
    serviceProps: {},
    instantiationMode: 'LAZY',
    onInstanceCreated: null,
  })
}
