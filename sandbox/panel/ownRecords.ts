export const look = async (part: string) => (await fetch(`/server/panel/world/${part}`)).json()

/** The first inmate of the family that asked last, as flows keep one that the family has chosen. */
export async function ownInmate() {
  const { id } = await look('caller')
  // Relatives who do not use the app have no account either.
  if (!id) return undefined
  const relative = (await look('relatives')).find(({ account }: { account: string }) => account === id)
  return (await look('inmates')).find(({ code }: { code: string }) => code === relative?.inmate)
}

/** The newest plan of messages that this family has paid, as a refund needs it. */
export async function ownPlan() {
  const { id: userId } = await look('caller')
  const plan = (await look('messagePlans')).find(
    ({ account, startTm }: { account: string; startTm: string }) => account === userId && startTm,
  )
  const caller = (await look('accounts')).find(({ id }: { id: string }) => id === userId)
  if (!plan) return undefined
  const { syoufk, mode } = plan.offer
  return { bookId: plan.id, userId, phone: caller.phone, syoufk, chargeMode: mode }
}
