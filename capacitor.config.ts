/** The app on phones; `npm run phones` makes the Android and iOS projects from it. */
export default {
  appId: 'app.tamsel.family',
  appName: 'Tamsel平台',
  webDir: 'dist',
  plugins: {
    // Dark letters in the phone's bars, also in dark mode: the page beneath them is light.
    SystemBars: { style: 'LIGHT' },
  },
}
