export const endpoints = {
  getHoroscopeSet: 'tamsel-calendar/app/calendar/get-horoscope-set',
  getHoroscope: 'tamsel-calendar/app/calendar/get-horoscope',
}
