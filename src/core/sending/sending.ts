import type { Failure } from '../server'
import type { Sent } from './sent'

/** A request that costs money or takes a place, so that it must not be carried out twice. */
export interface Sending<Wish, Made, Noted extends object = object> {
  /** Under this name the phone keeps what has not been answered. */
  name: string
  /** Fails with a refusal; answers nothing when the reply leaves open what happened. */
  send(wish: Wish): Promise<Made | undefined>
  /**
   * What `find` compares with, asked right before each sending and kept with the wish: what a page shows may have
   * changed elsewhere since.
   */
  noteBefore?(wish: Wish): Promise<Noted>
  /** The records on the server that this sending may have made. It fails with `cannotTell` when they prove nothing. */
  find(sent: Sent<Wish & Noted>): Promise<Made[]>
  /** Tells two records apart; only with it is an extra one noticed. A reply may say yes and name no record. */
  idOf?(made: Made): string | undefined
  /**
   * The same wish may rightly be made twice within moments, and its records then look alike. Those that `find` lists,
   * the newest first, right before such a second sending are not taken for its own.
   */
  mayRecur?: boolean
  /**
   * For what people would rather have twice than not at all. It does not wait long for `noteBefore`, and when nobody can
   * tell whether it was made, they decide sooner whether to send another.
   */
  mayBeRepeated?: boolean
  /** Whom it is for: nobody is asked about it before one for somebody else. */
  personOf?(wish: Wish): string
  /** A record that was cancelled or refused. What was taken for lost may have become one, and can be sent anew. */
  isOver?(made: Made): boolean
  /** It is made: what the phone has kept for it goes, wherever people are by then. */
  forget?(sent: Sent<Wish & Noted>, made: Made): void
}

export const cannotTell = new Error('Only people can find out whether it was made')

export type SendingOutcome<Wish, Made> =
  | {
      /** `sent` may be an earlier wish that has turned up; the new one was then not carried out. */
      is: 'made'
      made: Made
      sent: Sent<Wish>
      wasAnswered: boolean
      /** False when another search has come to its end first. */
      isNews: boolean
      /** What a sending before it made after all, although it was taken for lost. */
      extra: Promise<{ made: Made; sent: Sent<Wish> } | undefined>
    }
  | { is: 'refused'; failure: unknown }
  /** `words`: what the reply has said, if one came. */
  | { is: 'lost'; isNews: boolean; words?: Failure }
  /** It may have been made; `submit` with `isRepeated` sends another all the same. */
  | { is: 'untold'; sent: Sent<Wish>; isNews: boolean }
  /** Nothing more is sent until it is known, or untold. */
  | { is: 'unclear'; failure?: unknown }
