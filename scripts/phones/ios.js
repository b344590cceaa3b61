import { cpSync, readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { abilities, buildNumber, change, otherApps, privacy, urlSchemes, version } from './project.js'

export function ios() {
  // Capacitor's command line brings it along.
  const plist = createRequire(import.meta.resolve('@capacitor/cli'))('plist')
  const infoFile = 'ios/App/App/Info.plist'
  const info = plist.parse(readFileSync(infoFile, 'utf8'))
  for (const [key, value] of Object.entries(infoOfOurs()))
    info[key] = Array.isArray(value) ? union(info[key] ?? [], value) : value
  writeFileSync(infoFile, plist.build(info))
  writeFileSync('ios/App/App/PrivacyInfo.xcprivacy', plist.build(privacyManifest()))

  change('ios/App/App.xcodeproj/project.pbxproj', [
    [/MARKETING_VERSION = .*;/g, `MARKETING_VERSION = ${version};`],
    [/CURRENT_PROJECT_VERSION = .*;/g, `CURRENT_PROJECT_VERSION = ${buildNumber(version)};`],
    [
      /^.*(config\.xml|PrivacyInfo\.xcprivacy).*\n/gm,
      (line, file) => (file === 'config.xml' ? line + twin(line) : ''),
    ],
  ])
  cpSync(new URL('Assets.xcassets', import.meta.url), 'ios/App/App/Assets.xcassets', { recursive: true })
}

/** A resource is named in four places. The manifest stands beside config.xml in each, under ids of its own. */
const twin = (line) =>
  line.replaceAll('config.xml', 'PrivacyInfo.xcprivacy').replace(/\b..(?=[0-9A-F]{22}\b)/g, 'FA')

const infoOfOurs = () => ({
  ...Object.assign({}, ...abilities.map((ability) => ability.ios)),
  CFBundleLocalizations: ['zh-Hans'],
  CFBundleURLTypes: [{ CFBundleURLSchemes: urlSchemes }],
  LSApplicationQueriesSchemes: otherApps.ios,
})

/** The makers of native halves add schemes of their own in Xcode. */
const union = (present, own) => [
  ...new Map([...present, ...own].map((item) => [JSON.stringify(item), item])).values(),
]

/** Tells the store what the app collects, and why it reads what could tell one phone from another. */
const privacyManifest = () => ({
  NSPrivacyTracking: false,
  NSPrivacyTrackingDomains: [],
  NSPrivacyCollectedDataTypes: Object.entries(privacy.collected).flatMap(([purpose, types]) =>
    types.map((type) => ({
      NSPrivacyCollectedDataType: `NSPrivacyCollectedDataType${type}`,
      NSPrivacyCollectedDataTypeLinked: true,
      NSPrivacyCollectedDataTypeTracking: false,
      NSPrivacyCollectedDataTypePurposes: [`NSPrivacyCollectedDataTypePurpose${purpose}`],
    })),
  ),
  NSPrivacyAccessedAPITypes: Object.entries(privacy.reasons).map(([api, reason]) => ({
    NSPrivacyAccessedAPIType: `NSPrivacyAccessedAPICategory${api}`,
    NSPrivacyAccessedAPITypeReasons: [reason],
  })),
})
