/**
 * What differs from one installation to the next. Every value can be set in the environment or in `.env.local`
 * (`.env.example` lists them all); the values here work with the stand-in server.
 */
const env: Record<string, string | undefined> = import.meta.env ?? process.env

export const settings = {
  /** Stands before the port text of every address: "https://host:" for a real server. */
  server: env.VITE_SERVER || '/server/',
  /** The three keys of the string cipher, of seven characters each, shared with the server. */
  cipherKeys: (env.VITE_CIPHER_KEYS || 'TAMSEL1,FAMILY2,REUNION').split(','),
  /** The service number that the video family phone calls from, until the server names others. */
  videoTelephone: env.VITE_VIDEO_TELEPHONE || '02087654321',
  /** Enciphers what the app keeps on the phone: 24 characters. */
  storeSecret: env.VITE_STORE_SECRET || 'tamsel-local-store-24-ch',
}
