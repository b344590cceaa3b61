/**
 * What the panel tells the app, as events on `window`. The app's browser layer listens to them: `app/` signs in,
 * `platform/` rings, receives the push and changes the phone's kind. On a phone nobody raises them.
 */
export interface Signals {
  /** An account without a password signs in by code: it is always 123456. */
  'sandbox:sign-in': { phone: string; password: string }
  /** "visit" rings in the waiting room of a remote visit, "hotline" and "shejiao" end on pages of their own. */
  'sandbox:call': { type: string; meetingId: string; meetingPwd?: string; home?: string; recordId?: string }
  /** Signs in for remote visits, as the page of such a booking would. */
  'sandbox:visitor': object
  /** The same account has signed in on another phone. */
  'sandbox:elsewhere': object
  'sandbox:push': {
    text: string
    type: 'information' | 'recharge'
    page: string
    id: string
    msgstatus: string
  }
  /** Chooses an inmate, which only the visits at a unit do otherwise, and opens what is public about them. */
  'sandbox:inmate': { code: string; name: string; syoufk: string }
  /** Hands over a plan of messages, which nothing else does, and opens the form that asks its money back. */
  'sandbox:plan-refund': { bookId: string; userId: string; phone: string; syoufk: string; chargeMode: number }
  /** Opens the phone's settings of the app, where the camera can be refused. */
  'sandbox:settings': object
  'sandbox:platform': { platform: 'android' | 'ios'; brand?: string; largestUpload?: number }
}

/** Returns whether somebody answered: who takes a signal prevents the event's default. */
export function tell<Name extends keyof Signals>(name: Name, detail: Signals[Name]) {
  return !window.dispatchEvent(new CustomEvent(name, { detail, cancelable: true }))
}
