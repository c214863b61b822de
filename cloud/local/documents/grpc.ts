/** Serves the same calls and streams over gRPC, for functions, mobile devices and Node clients. */
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { dirname, join } from 'node:path'
import {
  type Metadata,
  type MethodDefinition,
  Server,
  ServerCredentials,
  type ServerDuplexStream,
  type ServerUnaryCall,
  type ServerWritableStream,
  type sendUnaryData,
  type UntypedHandleCall,
} from '@grpc/grpc-js'
import { fromProto3JSON, toProto3JSON } from 'proto3-json-serializer'
import protobuf from 'protobufjs'
import { readCaller } from './callers'
import type { CallTable } from './calls'
import { converse } from './conversations'
import { toStatusError } from './errors'
import type { Input } from './input'
import type { Service } from './service'

/** The protocol's definitions come with the server library. */
function loadProtocol(): protobuf.Service {
  const library = createRequire(import.meta.url).resolve('@google-cloud/firestore/package.json')
  const text = readFileSync(join(dirname(library), 'build/protos/v1.json'), 'utf8')
  const root = protobuf.Root.fromJSON(JSON.parse(text))
  // Client transactions check their reads with this field, which the library's definitions lack.
  const verify = new protobuf.Field('verify', 5, 'string')
  // This must happen before the first message is decoded, because protobufjs builds a type's
  // decoder from the fields it has at that time and skips unknown ones.
  root.lookupType('google.firestore.v1.Write').oneofs.operation!.add(verify)
  return root.lookupService('google.firestore.v1.Firestore')
}

/** Converts between the binary messages of gRPC and the JSON form used over HTTP. */
function define(method: protobuf.Method): MethodDefinition<object, object> {
  // The request and response types are null until the method is resolved.
  method.resolve()
  const { resolvedRequestType: request, resolvedResponseType: response } = method
  const reader = (type: protobuf.Type) => (bytes: Buffer) =>
    toProto3JSON(type.decode(bytes)) as object
  const writer = (type: protobuf.Type) => (message: object) =>
    Buffer.from(type.encode(fromProto3JSON(type, message as Input as never)!).finish())
  // The server itself needs just the reader of requests and the writer of responses; the other two
  // complete the definition.
  return {
    path: `/google.firestore.v1.Firestore/${method.name}`,
    requestStream: method.requestStream ?? false,
    responseStream: method.responseStream ?? false,
    requestSerialize: writer(request!),
    requestDeserialize: reader(request!),
    responseSerialize: writer(response!),
    responseDeserialize: reader(response!),
  }
}

/**
 * gRPC takes the status from `code` and the text from `details` of an error.
 */
const toGrpcError = (cause: unknown) => {
  const { code, message } = toStatusError(cause)
  return Object.assign(new Error(message), { code, details: message })
}

export async function startGrpcEntrance(
  service: Service,
  calls: CallTable,
  port?: number,
): Promise<{ port: number; close(): void } | undefined> {
  // Without a port there is no gRPC entrance, whereas port 0 asks for any free one.
  if (port === undefined) return undefined
  const callerOf = (metadata: Metadata) =>
    readCaller(metadata.get('authorization')[0]?.toString(), service.names.project)

  const handlers: Record<string, UntypedHandleCall> = {}
  for (const [name, call] of Object.entries(calls.single)) {
    handlers[name] = (
      { request, metadata }: ServerUnaryCall<Input, object>,
      reply: sendUnaryData<object>,
    ) => {
      // The async wrapper turns an error thrown by `callerOf` or by the call itself into a
      // rejection, so the client gets a status in either case.
      const answer = async () => call(request, callerOf(metadata))
      answer().then(
        message => reply(null, message),
        cause => reply(toGrpcError(cause)),
      )
    }
  }
  for (const [name, call] of Object.entries(calls.listed)) {
    handlers[name] = (stream: ServerWritableStream<Input, object>) => {
      try {
        // An error can occur halfway through the list, after some messages have been written. The
        // stream then ends with that error and not normally.
        for (const message of call(stream.request, callerOf(stream.metadata))) stream.write(message)
        stream.end()
      } catch (cause) {
        void stream.emit('error', toGrpcError(cause))
      }
    }
  }
  for (const [name, open] of Object.entries(converse)) {
    // The conversations are named `Listen` and `Write`, but handlers are looked up as `listen` and
    // `write`.
    handlers[name.toLowerCase()] = (stream: ServerDuplexStream<Input, object>) => {
      const fail = (cause: unknown) => void stream.emit('error', toGrpcError(cause))
      try {
        const outlet = { send: (message: object) => void stream.write(message), fail }
        const conversation = open(service, callerOf(stream.metadata), outlet)
        stream.on('data', message => {
          // Messages arrive after the outer `try` has been left, so they need their own.
          try {
            conversation.receive(message)
          } catch (cause) {
            fail(cause)
          }
        })
        // When the client has finished sending, the server finishes too. Otherwise the call would
        // stay open.
        stream.on('end', () => stream.end())
        // A stream can emit both an error and a close, so `close` may be called twice for one
        // conversation.
        stream.on('close', () => conversation.close())
        stream.on('error', () => conversation.close())
      } catch (cause) {
        fail(cause)
      }
    }
  }

  const definition = Object.fromEntries(
    loadProtocol().methodsArray.map(method => {
      // `BatchGetDocuments` becomes `batchGetDocuments`, the form in which the handlers are
      // stored. gRPC answers methods without a handler as unimplemented.
      const name = method.name[0]!.toLowerCase() + method.name.slice(1)
      return [name, define(method)]
    }),
  )
  // -1 lifts the size limits; by default gRPC refuses to receive messages above 4 MB.
  const server = new Server({
    'grpc.max_receive_message_length': -1,
    'grpc.max_send_message_length': -1,
  })
  server.addService(definition, handlers)
  const bound = await new Promise<number>((resolve, reject) => {
    // Binding to the loopback address keeps other machines out, which matters as the connection is
    // not encrypted. The callback reports the real port when 0 was asked for.
    server.bindAsync(`127.0.0.1:${port}`, ServerCredentials.createInsecure(), (error, boundPort) =>
      error ? reject(error) : resolve(boundPort),
    )
  })
  // Listening streams can stay open indefinitely, so a shutdown that waited for them might not
  // end.
  return { port: bound, close: () => server.forceShutdown() }
}
