/** All calls but the long-lived streams: reads, queries, commits and transactions. */
import { toRaw } from './answers'
import type { Caller } from './callers'
import type { RawDocument } from './changes'
import { StatusError } from './errors'
import { readFieldPath } from './field-paths'
import { aCount, aList, anObject, aText, type Input } from './input'
import { Query } from './query'
import { commitWrites, type Service } from './service'
import { toTimestamp } from './times'
import { Transactions } from './transactions'

type Call = (input: Input, caller: Caller) => object | Promise<object>

export interface CallTable {
  /** Calls that return one message. */
  single: Record<string, Call>
  /** Calls that return several messages. */
  listed: Record<string, (input: Input, caller: Caller) => object[]>
}

/**
 * The size of a page when the request names none or asks for 0.
 */
const MAX_LISTED = 300

/**
 * Both tables share one set of transactions, so a transaction begun by a read or by
 * `beginTransaction` can be finished by `commit`.
 */
export function createCalls(service: Service): CallTable {
  const { names, store, guard } = service
  const transactions = new Transactions()
  // A function and not a constant, because the time of the last commit moves on with each write.
  const readTime = () => toTimestamp(store.lastCommit)

  /** A read can begin a transaction. Its id is then the first message of the response. */
  const beginning = (input: Input): { transaction: unknown; first: object[] } => {
    // Without `newTransaction`, the request's own transaction is passed on, which is undefined for
    // a plain read, and no extra message is sent.
    if (input.readTime) throw new StatusError('UNIMPLEMENTED', 'Past states are not kept.')
    if (!input.newTransaction) return { transaction: input.transaction, first: [] }
    const transaction = transactions.begin()
    return { transaction, first: [{ transaction, readTime: readTime() }] }
  }

  // Checks the caller before handing out the query, so neither of the calls that use it reads the
  // store first.
  const readQuery = (input: Input, caller: Caller) => {
    const query = new Query(
      names.parentPath(input.parent),
      anObject(input.structuredQuery, 'A query'),
    )
    guard.checkQuery(caller, query)
    return query
  }

  const commit: Call = async (input, caller) => {
    // Has to come before the writes: the functions remembered for a transaction read the current
    // store and would otherwise see this commit's own changes.
    transactions.finish(input.transaction)
    const { answer, flushed } = commitWrites(service, caller, aList(input.writes, 'Writes'))
    // The answer is held back until the flush has settled, and a failed flush fails the call.
    await flushed
    return answer
  }

  return {
    single: {
      commit,

      beginTransaction: () => ({ transaction: transactions.begin() }),

      rollback: ({ transaction }) => {
        transactions.forget(transaction)
        return {}
      },

      /** Unlike in a commit, each write succeeds or fails on its own. */
      batchWrite: async ({ writes }, caller) => {
        // Each write is committed by itself, in the order given. A `StatusError` becomes the
        // status of that write and the rest go on, while any other error ends the whole call.
        const results = aList(writes, 'Writes').map(write => {
          try {
            const { answer, flushed } = commitWrites(service, caller, [write])
            const { writeResults } = answer as { writeResults: object[] }
            return { flushed, writeResult: writeResults[0], status: { code: 0 } }
          } catch (cause) {
            if (!(cause instanceof StatusError)) throw cause
            return { writeResult: {}, status: { code: cause.code, message: cause.message } }
          }
        })
        // The flushes are awaited together after all writes are applied. Refused writes have none,
        // which `Promise.all` accepts.
        await Promise.all(results.map(({ flushed }) => flushed))
        // The two lists run in parallel: the same index in both belongs to the write at that index
        // in the request.
        return {
          writeResults: results.map(({ writeResult }) => writeResult),
          status: results.map(({ status }) => status),
        }
      },

      listCollectionIds: ({ parent }, caller) => {
        // No access rule covers collections, so only functions can list them.
        guard.checkRead(caller, '', undefined)
        return { collectionIds: store.collectionsOf(names.parentPath(parent)) }
      },

      listDocuments: (input, caller) => {
        const { parent, collectionId, pageToken, mask } = input
        // A page token is the full name of the last document on the previous page. In the
        // protocol, a start without `before` lies just after the given values, so that document is
        // not listed again.
        const query = new Query(names.parentPath(parent), {
          from: [{ collectionId: aText(collectionId, 'A collection') }],
          limit: aCount(input.pageSize, 'The size of a page') || MAX_LISTED,
          startAt: pageToken ? { values: [{ referenceValue: pageToken }] } : undefined,
        })
        guard.checkQuery(caller, query)
        const found = store.run(query)
        const documents = found.map(document => toRaw(document, names, readMask(mask)))
        // A full page may have a successor, so it gets a token. A collection of exactly 300
        // documents therefore leads to one more page, which is empty.
        const isFull = found.length === query.limit
        return isFull ? { documents, nextPageToken: documents.at(-1)!.name } : { documents }
      },

      getDocument: ({ name, mask }, caller) => {
        const path = names.documentPath(name)
        const document = store.get(path)
        // Comes before the check for absence, so a caller without access gets the refusal and not
        // NOT_FOUND.
        guard.checkRead(caller, path, document)
        if (!document) throw new StatusError('NOT_FOUND', `There is no document "${path}".`)
        return toRaw(document, names, readMask(mask))
      },
    },

    listed: {
      batchGetDocuments: (input, caller) => {
        const { transaction, first } = beginning(input)
        const answers = aList(input.documents, 'Documents').map(name => {
          const path = names.documentPath(name)
          const document = store.get(path)
          guard.checkRead(caller, path, document)
          // Remembers how to read the time again, not just its value. A missing document gives
          // undefined, so its later creation counts as a change too.
          transactions.remember(transaction, () => store.get(path)?.updateTime)
          return document
            ? { found: toRaw(document, names, readMask(input.mask)), readTime: readTime() }
            : { missing: names.nameOf(path), readTime: readTime() }
        })
        return [...first, ...answers]
      },

      runQuery: (input, caller) => {
        const { transaction, first } = beginning(input)
        const query = readQuery(input, caller)
        const read = () => store.run(query)
        // Sums up the result as paths with update times. A document that enters, leaves, moves or
        // changes alters this text, even if the number of results stays the same.
        transactions.remember(transaction, () =>
          read()
            .map(({ path, updateTime }) => `${path} ${updateTime}`)
            .join(),
        )
        const answers = read().map((document): { document?: RawDocument; readTime: string } => ({
          document: toRaw(document, names, query.selected),
          readTime: readTime(),
        }))
        // An empty result still sends one message, so the client learns the time of the read.
        return [...first, ...(answers.length ? answers : [{ readTime: readTime() }])]
      },

      runAggregationQuery: (input, caller) => {
        const { transaction, first } = beginning(input)
        const { structuredQuery, aggregations } = anObject(
          input.structuredAggregationQuery,
          'An aggregation',
        )
        const query = readQuery({ parent: input.parent, structuredQuery }, caller)
        const count = () => store.run(query).length
        // Only the number matters to the transaction, so edits that leave it unchanged do not
        // alter what is remembered.
        transactions.remember(transaction, count)
        const fields = aList(aggregations, 'Aggregations').map((item, index) => {
          const { alias, count: counted } = anObject(item, 'An aggregation')
          if (!counted) throw new StatusError('UNIMPLEMENTED', 'Only counts are supported.')
          const most = aCount(anObject(counted, 'A count').upTo, 'The highest count')
          // With 7 matches and `upTo` 5 the result is 5. Without `upTo` the limit is infinite and
          // the full count remains.
          const value = Math.min(count(), most ?? Number.POSITIVE_INFINITY)
          // Unnamed results are numbered from 1 by their place in the list, so an unnamed second
          // one is `field_2` even after a named first.
          return [alias ?? `field_${index + 1}`, { integerValue: String(value) }]
        })
        const result = { aggregateFields: Object.fromEntries(fields) }
        return [...first, { result, readTime: readTime() }]
      },
    },
  }
}

function readMask(mask: unknown) {
  // Undefined makes `toRaw` return all fields, whereas an empty list of paths would return none.
  if (!mask) return undefined
  return aList(anObject(mask, 'A mask').fieldPaths, 'The fields of a mask').map(readFieldPath)
}
