/** The server of `apart.testing.ts`: starts with the options it is given and says where it is. */
import { startDocumentServer } from './index'

startDocumentServer(JSON.parse(process.argv[2]!)).then(({ project, httpPort, grpcPort }) =>
  console.log(JSON.stringify({ project, httpPort, grpcPort })),
)
