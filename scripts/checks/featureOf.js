/** Finds the folder of a file's feature. A folder of `src/features` without code of its own is a group of features. */
export function featureFinder(files) {
  const withCode = new Set(
    files.map((file) => /^src\/features\/[^/]+\/(?=[^/]+\.(?:ts|vue)$)/.exec(file)?.[0]),
  )
  return (file) => {
    const [top] = /^src\/features\/[^/]+\//.exec(file) ?? []
    const [inGroup] = /^src\/features\/[^/]+\/[^/]+\//.exec(file) ?? []
    return withCode.has(top) ? top : (inGroup ?? top)
  }
}
