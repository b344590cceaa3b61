export const endpoints = {
  goldRecord: 'tamsel-calendar/app/calendar/get-goldRecord',
}
