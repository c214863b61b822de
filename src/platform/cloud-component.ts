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

/** Puts our own part in the place of one that the client's services share with each other. */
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
