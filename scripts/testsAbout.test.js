/*
 * Checks which tests a word on the command line selects, against a fixed list of paths instead of
 * the real folders. Each row gives a word and the exact files expected, in the order of the list,
 * since `testsAbout` only filters it.
 */
import { expect, test } from 'vitest'
import { testsAbout } from './testsAbout.js'

const usePayment = 'src/features/money/payment/usePayment.test.ts'
const signIn = 'src/features/account/signIn/signIn.test.ts'
const files = [
  signIn,
  'src/features/help/feedback/FeedbackPage.vue',
  'src/features/home/HomePage.vue',
  usePayment,
  'src/features/money/payment/usePayment.ts',
  'src/features/post/letterGift/gift.ts',
  'src/features/post/postcards/postcard.test.ts',
  'src/features/visits/video/time/slots.ts',
  'journeys/account.journey.ts',
  'journeys/familyMessages/shortVideos.journey.ts',
  'journeys/help.journey.ts',
  'journeys/home.journey.ts',
  'journeys/money/depositPayment.journey.ts',
  'journeys/money/wallet.journey.ts',
  'journeys/post/letterSteps.ts',
  'journeys/post/letters.journey.ts',
  'journeys/post/postcardBack.journey.ts',
  'journeys/visits/booking.journey.ts',
]
/**
 * `letterSteps.ts` lies in the same folder but is no journey by its ending, so it is never
 * expected.
 */
const journeysOfPost = ['journeys/post/letters.journey.ts', 'journeys/post/postcardBack.journey.ts']

// For `payment` a journey of the group money already has the name, so `wallet` stays out. For
// `video` the only match by name belongs to familyMessages, so the group of the feature, visits,
// adds its `booking` journey.
test.each([
  ['the tests with its name', 'Home', ['journeys/home.journey.ts']],
  [
    'a feature with journeys of its name',
    'payment',
    [usePayment, 'journeys/money/depositPayment.journey.ts'],
  ],
  [
    'a feature without one, by its group',
    'postcards',
    ['src/features/post/postcards/postcard.test.ts', ...journeysOfPost],
  ],
  ['a feature without any test', 'letterGift', journeysOfPost],
  ['the one file with the journeys of its group', 'signIn', [signIn, 'journeys/account.journey.ts']],
  ['the same without any other test', 'feedback', ['journeys/help.journey.ts']],
  [
    'a feature whose name only journeys of another group have',
    'video',
    ['journeys/familyMessages/shortVideos.journey.ts', 'journeys/visits/booking.journey.ts'],
  ],
  ['a helper, without a walk', 'usePayment', [usePayment]],
  ['nothing for an unknown word', 'zebra', []],
])('finds %s', (_, word, found) => {
  expect(testsAbout(word, files)).toEqual(found)
})
