/** Reorders each phone's own habits and groups. */
import type { OrderedEntry } from '#/domain/home-table/order-template'
import type { Intentions } from '#/store/testing/intentions'
import type { Steps } from './hand'

const isSingle = (entry: OrderedEntry) => typeof entry === 'string'
const isGroup = (entry: OrderedEntry) => Array.isArray(entry)

export const arranging = ({ places, gone }: Intentions): Steps => ({
  async addHabit({ phone, letter, name }) {
    await phone.addHabit(name)
    places[letter]!.push(name)
  },
  async addGroup({ phone, letter, name }) {
    const members = [`${name}-1`, `${name}-2`]
    const isGrouped = await phone.addGroup(name, members)
    places[letter]!.push(...(isGrouped ? [[name, ...members]] : members))
  },
  async group({ phone, letter, name, chance }) {
    const singles = places[letter]!.filter(isSingle)
    const members = [...new Set([chance(singles), chance(singles)])]
    if (!(await phone.group(name, members))) return
    places[letter] = places[letter]!.flatMap((entry): OrderedEntry[] => {
      if (entry === members[0]) return [[name, ...members]]
      return members.includes(String(entry)) ? [] : [entry]
    })
  },
  async takeOut({ phone, letter, chance }) {
    const group = chance(places[letter]!.filter(isGroup))
    const [id, member, ...others] = group ?? []
    if (!member || !(await phone.takeOut(id!, member))) return
    places[letter] = places[letter]!.flatMap(entry =>
      entry === group ? [[id!, ...others], member] : [entry],
    )
  },
  async ungroup({ phone, letter, chance }) {
    const group = chance(places[letter]!.filter(isGroup))
    if (!group || !(await phone.endGroup(group[0]!, 'ungroup'))) return
    places[letter] = places[letter]!.flatMap(entry => (entry === group ? group.slice(1) : [entry]))
  },
  async move({ phone, letter, chance }) {
    const moved = chance(places[letter]!)
    const others = places[letter]!.filter(entry => entry !== moved)
    const behind = chance([null, ...others])
    const [id, other] = [moved, behind].map(entry => entry && [entry].flat()[0]!)
    if (await phone.move(id!, other!))
      places[letter] = others.toSpliced(behind ? others.indexOf(behind) + 1 : 0, 0, moved)
  },
  openOrder: ({ phone }) => phone.openOrder(),
  finishGroup: ({ phone }) => phone.endGroup('evening', 'finish'),
  async deleteGroup({ phone }) {
    if (await phone.endGroup('noon', 'delete')) gone.push('noon', 'noon-1', 'noon-2')
  },
})
