/**
 * What a field for money shows of what was typed. For the decimal point many keyboards offer a comma or a Chinese full
 * stop; nothing else is changed, so that the amount is what people see or is refused.
 */
export const typedAmount = (text: string) => text.normalize('NFKC').replace(/[,。]/g, '.')

/** An amount as it may stand while people type: "12." can still become "12.5". */
export const isBegunAmount = (text: string) => /^(0|[1-9]\d*)(\.\d{0,2})?$/.test(text)

export const isAmount = (text: string) => isBegunAmount(text) && !text.endsWith('.')
