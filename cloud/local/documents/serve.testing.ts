/** Started by `apart.testing.ts` with the options as JSON. Prints its project and ports. */
import { startDocumentServer } from './index'

startDocumentServer(JSON.parse(process.argv[2]!)).then(({ project, httpPort, grpcPort }) =>
  console.log(JSON.stringify({ project, httpPort, grpcPort })),
)
