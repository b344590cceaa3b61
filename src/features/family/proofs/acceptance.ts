/*
 * Sorts an accepted application by its reply: a remark becomes a notice at once, otherwise the
 * unit is asked for its status, and a failure of that question reaches the caller.
 */
import { whileLoading } from '@/core/notices'
import { openPage, vouched } from '@/core/pages'
import { type Acceptance, outcomeAt } from '@/features/family/linking'
import type { Applied } from './sentApplication'

/** Without a remark the unit is asked where the family stands now. */
export const acceptanceOf = async ({ record, remark, syoufkID }: Applied): Promise<Acceptance> =>
  remark
    ? { is: 'remark', notice: { ...remark, syoufkID, addFamily: true } }
    : { is: 'result', outcome: await whileLoading(() => outcomeAt(record.syoufk)) }

/**
 * Applications at all types share this route, so the type has to travel in the query.
 */
export const openRemark = ({ remark, syoufkID }: Applied) =>
  openPage('pages/addFamilies/successfully', vouched({ ...remark, syoufkID }))
