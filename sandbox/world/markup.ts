/** A text with one paragraph a line, as the server's rich text. */
export const paragraphs = (text: string) =>
  text
    .split('\n')
    .map((line) => `<p>${line}</p>`)
    .join('')
