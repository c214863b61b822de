/** For tests that kill the server: runs one in a process of its own. */
import { startDocumentServer } from './index'

const [folder, port] = process.argv.slice(2)
startDocumentServer({ folder, grpcPort: Number(port), accessRules: false }).then(
  ({ project, grpcPort }) => console.log(JSON.stringify({ project, grpcPort })),
)
