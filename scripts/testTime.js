/**
 * Every test begins at this moment, by the stand-in server and by the phone. The demo accounts' data is laid around
 * the day, so on another one a time may be taken, or be in another month. `TEST_TIME` tries one.
 */
process.env.TEST_TIME ||= '2027-06-09T10:00+08:00'
