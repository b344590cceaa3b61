import { type Call, needs, ok, operations, page } from './server/operations'
import { state } from './server/state'

/** What a family has sent in to be accepted by a unit: "W" waits, "Y" is accepted, "N" refused. */
interface Application {
  id: string
  /** The account that sent it. */
  creuser: string
  syoufk: string
  syoutype: string
  result: 'W' | 'Y' | 'N' | 'Q' | 'O'
}

const applications = state<Application[]>('applications', () => [])

const sentBy = ({ data, caller }: Call) =>
  applications.filter(
    ({ creuser, syoutype }) => creuser === caller.id && (!data.syoutype || syoutype === data.syoutype),
  )

export default operations({
  reqAihoneMyfamilyverifylist: needs('creuser', (call) => ok(page(sentBy(call), call.data.params ?? {}))),

  /** The older service says the same in `rows`. */
  famliyVerifyList: needs('creuser syoutype params.pageNo params.pageSize', (call) =>
    ok({ rows: sentBy(call) }),
  ),
})
