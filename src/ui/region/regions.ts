/** A province, city or district; one without places below it ends the choice. */
export interface Region {
  name: string
  places?: Region[]
}

export const loadRegions = async () => readRegions((await import('./regions.txt?raw')).default)

/** One line is a province or, behind a blank, one of its cities; the places below follow the name. */
function readRegions(table: string) {
  const provinces: Region[] = []
  for (const line of table.trimEnd().split('\n')) {
    const [, indent, name = '', places] = /^( ?)(\S+) ?(.*)$/.exec(line) ?? []
    const region: Region = { name, places: places ? places.split(',').map((place) => ({ name: place })) : [] }
    const province = provinces[provinces.length - 1]
    if (indent) province?.places?.push(region)
    else provinces.push(region)
  }
  return provinces
}

/** The form in which addresses are stored: the names with nothing between them. */
export const areaText = (chosen: Region[]) => chosen.map(({ name }) => name).join('')
