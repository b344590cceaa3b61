/** A province, city or district; one without places below it ends the choice. */
export interface Region {
  name: string
  /** In the divisions of the state. */
  code?: string
  places?: Region[]
}

/** As addresses are written. */
export const loadRegions = async () => readRegions((await import('./regions.txt?raw')).default)
/** As the state numbers them, always on three levels. */
export const loadDivisions = async () => readRegions((await import('./divisions.txt?raw')).default)

function readRegion(text: string): Region {
  const [, code, name = ''] = /^(\d*)(.*)$/.exec(text) ?? []
  return code ? { name, code } : { name }
}

/** One line is a province or, behind a blank, one of its cities; the places below follow the name. */
function readRegions(table: string) {
  const provinces: Region[] = []
  for (const line of table.trimEnd().split('\n')) {
    const [, indent, name = '', places] = /^( ?)(\S+) ?(.*)$/.exec(line) ?? []
    const region: Region = { ...readRegion(name), places: places ? places.split(',').map(readRegion) : [] }
    const province = provinces[provinces.length - 1]
    if (indent) province?.places?.push(region)
    else provinces.push(region)
  }
  return provinces
}

/** The form in which addresses are stored: the names with nothing between them. */
export const areaText = (chosen: Region[]) => chosen.map(({ name }) => name).join('')
