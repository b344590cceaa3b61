import type { Data, Operation } from './operations'

function has(data: Data, field: string) {
  const value: unknown = field
    .replace(/=$/, '')
    .split('.')
    .reduce((record, name) => record?.[name], data)
  return value !== undefined && value !== null && (value !== '' || field.endsWith('='))
}

/** What an operation `needs` and a request has not brought. */
export const lacking = ({ needs = [] }: Operation, data: Data) =>
  needs.filter((choice) => !choice.split('|').some((field) => has(data, field)))
