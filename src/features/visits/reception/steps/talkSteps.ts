/**
 * The titles of the booking steps, in the order people take them.
 */
export const talkSteps = ['选择单位', '选择监区长', '选择时间']
