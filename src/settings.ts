/**
 * What differs from one installation to the next. Every value can be set in the environment or in `.env.local`
 * (`.env.example` lists them all); the values here work with the stand-in server.
 */
const env: Record<string, string | undefined> = import.meta.env ?? process.env

/** The defaults that only fit the stand-in, by their settings' names. */
export const standInValues = new Map<string, string>()

/** Marks a setting without which a build for a real server stops. */
function required(name: string, standIn: string) {
  standInValues.set(name, standIn)
  return env[name] || standIn
}

export const settings = {
  /** Stands before the port text of every address: "https://host:" for a real server. */
  server: env.VITE_SERVER || '/server/',
  /** The three keys of the string cipher, of seven characters each, shared with the server. */
  cipherKeys: required('VITE_CIPHER_KEYS', 'TAMSEL1,FAMILY2,REUNION').split(','),
  /** The service number that the video family phone calls from, until the server names others. */
  videoTelephone: required('VITE_VIDEO_TELEPHONE', '02087654321'),
  /** The id of the service's own WeChat mini program, as banners name it. */
  miniProgram: required('VITE_MINI_PROGRAM', 'gh_tamsel'),
  /** The web page that invites others; where an invitation leads without the mini program, and its usual picture. */
  invitationPage: required('VITE_INVITATION_PAGE', '/server/files/invitation'),
  shareWebUrl: required('VITE_SHARE_WEB_URL', 'https://www.tamsel.example/'),
  shareLogo: required('VITE_SHARE_LOGO', '/server/pictures/500x400/Tamsel'),
  /** The pictures of the posters for countdown days; each has its name in place of the star. */
  posterPictures: required('VITE_POSTER_PICTURES', '/server/files/poster-*.svg'),
  /** How people reach the operator. */
  hotline: required('VITE_HOTLINE', '020-87654320'),
  /** The outside chat provider's page, and the operator's account there: 12 letters and digits. */
  chatPage: required('VITE_CHAT_PAGE', '/server/files/chat'),
  chatToken: required('VITE_CHAT_TOKEN', 'TamselHelp26'),
  /** The letter service has a chat of its own, at another provider: its page, and the plug-in's id there. */
  letterChatPage: required('VITE_LETTER_CHAT_PAGE', '/server/files/chat'),
  letterChatPlugin: required('VITE_LETTER_CHAT_PLUGIN', '2026'),
  /** Explains the videos of family messages. */
  guideVideo: required('VITE_GUIDE_VIDEO', '/server/files/guide-video'),
  /** Has the pictures that are printed on letters, and the pages of shared articles: "https://its.host.name". */
  resourceServer: required('VITE_RESOURCE_SERVER', 'https://www.tamsel.example'),
  /** Sent in place of an SMS code when a real-named family links a unit: 32 hexadecimal digits in upper case. */
  bindCode: required('VITE_BIND_CODE', '7A3E51C09B2D4F68A1C5E7093B6D8F24'),
  /** What authorities know the app by, and where they show it. */
  filingNumber: required('VITE_FILING_NUMBER', '粤ICP备00000000号-1A'),
  filingSite: env.VITE_FILING_SITE || 'https://beian.miit.gov.cn/',
  /** Stands in the empty search box of the centres' lists. */
  exampleUnit: env.VITE_EXAMPLE_UNIT || '例如：城东',
  /** The prison whose inmates are asked for where an account names none, for a visit in person. */
  usualPrison: required('VITE_USUAL_PRISON', '青山监狱'),
  /** The system message that is shown when its page is opened without one. */
  defaultMessageId: env.VITE_DEFAULT_MESSAGE_ID || '',
  /** What gold is exchanged for on the page of its goods when that is opened without any: 32 hexadecimal digits. */
  defaultGoldProduct: required('VITE_DEFAULT_GOLD_PRODUCT', '5d0c7e19ab3f42688e61f2c94b7a0d35'),
  /** The page of the web that developers try out in the app. */
  testPage: env.VITE_TEST_PAGE || '',
  /** Where the web page for calls has each minute deducted, and in whose name. */
  billingServer: required('VITE_BILLING_SERVER', '/server/8543'),
  billingIdcard: required('VITE_BILLING_IDCARD', '440106196803120028'),
  billingPassword: required('VITE_BILLING_PASSWORD', 'family2026'),
  /** Where units are looked for when the phone does not tell its place: the centre of Guangzhou. */
  usualPosition: readPosition(env.VITE_USUAL_POSITION || '23.12911,113.264385'),
  /** Enciphers what the app keeps on the phone: 24 ASCII characters. */
  storeSecret: required('VITE_STORE_SECRET', 'tamsel-local-store-24-ch'),
}

function readPosition(text: string) {
  const [latitude = '', longitude = ''] = text.split(',')
  return { latitude, longitude }
}
