/** The name of a picture that is sent as text. */
export const uploadName = () => `${Date.now()}_${10_000 + Math.floor(89_999 * Math.random())}.jpg`
