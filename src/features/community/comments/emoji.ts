/** Each word, as it stands in brackets in a text, with its picture in `public/emoji`. */
const words = {
  微笑: 'slightly-smiling-face',
  开心: 'grinning-face-with-smiling-eyes',
  大笑: 'grinning-squinting-face',
  笑哭: 'face-with-tears-of-joy',
  害羞: 'smiling-face-with-smiling-eyes',
  喜欢: 'smiling-face-with-heart-eyes',
  飞吻: 'face-blowing-a-kiss',
  拥抱: 'hugging-face',
  眨眼: 'winking-face',
  调皮: 'squinting-face-with-tongue',
  得意: 'smiling-face-with-sunglasses',
  思考: 'thinking-face',
  安静: 'shushing-face',
  无语: 'neutral-face',
  困: 'sleepy-face',
  睡觉: 'sleeping-face',
  惊讶: 'astonished-face',
  担心: 'worried-face',
  害怕: 'fearful-face',
  紧张: 'anxious-face-with-sweat',
  委屈: 'pleading-face',
  难过: 'pensive-face',
  流泪: 'crying-face',
  大哭: 'loudly-crying-face',
  叹气: 'face-exhaling',
  生气: 'angry-face',
  爱心: 'red-heart',
  心碎: 'broken-heart',
  赞: 'thumbs-up',
  鼓掌: 'clapping-hands',
  加油: 'flexed-biceps',
  祈祷: 'folded-hands',
  握手: 'handshake',
  胜利: 'victory-hand',
  好的: 'ok-hand',
  再见: 'waving-hand',
  玫瑰: 'rose',
  太阳: 'sun',
  月亮: 'crescent-moon',
  礼物: 'wrapped-gift',
}

/**
 * The folder public/emoji as an address. It ends in a slash because each url below is a bare file
 * name: the two together give /emoji/rose.svg for 玫瑰.
 */
export const emojiPath = '/emoji/'

/**
 * Puts each word back into its brackets and gives its picture a file ending, so 赞 becomes the alt
 * [赞] with the url thumbs-up.svg. The order is that of the entries above, so moving a word there
 * moves it here too.
 */
export const emoji = Object.entries(words).map(([word, picture]) => ({
  alt: `[${word}]`,
  url: `${picture}.svg`,
}))

/** As `replaceEmoji` takes it. */
export const emojiTable = [{ emojiPath, emojiList: [emoji] }]
