/** The address of a stored video's picture at some millisecond. */
export const videoFrame = (url: string, at: number) =>
  `${url}?x-oss-process=video/snapshot,t_${at},f_jpg,m_fast`
