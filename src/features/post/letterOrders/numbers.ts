import { numbered } from '@/core/server'

/** An order, or one of its packages. */
export const withNumbers = numbered(
  'orderType',
  'orderStatus',
  'printStatus',
  'payStatus',
  'isDownload',
  'modifyCount',
  'orderWrite',
  'photoNum',
  'writePhotoNum',
  'contentNum',
  'textNumber',
  'idx',
)
