import { plain, recordClass } from './record'

/** Tells whether the cloud can be reached. */
export class HealthCheck extends recordClass({
  readError: 'no_data',
  fields: { isConnected: plain<boolean>() },
}) {}
