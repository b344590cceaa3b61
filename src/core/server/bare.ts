/**
 * For the few operations that answer with the record alone, which may well fail the test for success. A body counts as
 * the record when it has this field; an error's has not.
 */
export async function bareRecord<Bare>(request: Promise<unknown>, field: keyof Bare & string) {
  const body: unknown = await request.catch((failure) => failure)
  if (typeof body === 'object' && body && field in body) return body as Bare
  throw body
}
