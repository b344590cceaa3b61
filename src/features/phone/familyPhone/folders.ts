import type { Route, Screens } from '@/core/pages'

/** Family phone and video visits at rehabilitation and detention centres: each has the prison's pages in a folder of its own. */
const centreFolders = [
  'pages/drugPackage/drug_aiphone',
  'pages/detention/aiphone',
  'pages/drugPackage/drug_visit',
  'pages/detention/visit',
] as const

type CentreFolder = (typeof centreFolders)[number]
export type PhoneFolder = CentreFolder | 'pages/aiphone'

/** The names of the pages that stand in all of them. */
type PageName<Each = Route> = Each extends `pages/detention/visit/${infer Name}`
  ? `${CentreFolder}/${Name}` extends Route
    ? Name
    : never
  : never

/** For a `pages.ts`: one page in each of the centres' folders. */
export const inCentres = (name: PageName, page: (folder: CentreFolder) => Screens[Route]): Screens =>
  Object.fromEntries(centreFolders.map((folder) => [`${folder}/${name}`, page(folder)]))
