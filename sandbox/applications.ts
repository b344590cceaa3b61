import { ok, operations, page } from './operations'
import { state } from './world'

/** What a family has sent in to be accepted by a unit: "W" waits, "Y" is accepted, "N" refused. */
interface Application {
  id: string
  /** The account that sent it. */
  creuser: string
  syoufk: string
  syoutype: string
  result: 'W' | 'Y' | 'N' | 'Q' | 'O'
}

export const applications = state<Application[]>('applications', () => [])

export default operations({
  reqAihoneMyfamilyverifylist({ data, caller }) {
    const own = applications.filter(
      ({ creuser, syoutype }) => creuser === caller.id && (!data.syoutype || syoutype === data.syoutype),
    )
    return ok(page(own, data.params ?? {}))
  },
})
