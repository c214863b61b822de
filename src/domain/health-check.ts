import { plain, recordClass } from './record'

/** Read to find out whether the cloud can be reached. */
export class HealthCheck extends recordClass({
  readError: 'no_data',
  fields: { isConnected: plain<boolean>() },
}) {}
