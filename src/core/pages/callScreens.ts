/** Where a video phone, a warden or a roll call rings. */
export const isRingingScreen = (route = '') => route.startsWith('pages/video/index/')

export const waitingRoom = 'pages/meetingPackage/waitForVideo/waitForVideo'
export const isWaitingRoom = (route = '') => route === waitingRoom

/** Where people read what a call has cost, or how a roll call went. */
export const isAfterCall = (route = '') => route.startsWith('pages/video/pay/hangup')

/** These last no longer than their call, nothing is laid over them, and the back key does not close them. */
export const isCallScreen = (route = '') => isRingingScreen(route) || isWaitingRoom(route)
