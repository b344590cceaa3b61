/** The app on phones; `npm run phones` makes the Android and iOS projects from it. */
export default {
  appId: 'app.tamsel.family',
  appName: 'Tamsel平台',
  webDir: 'dist',
  backgroundColor: '#f4f7fb',
  // With two fingers, as in a browser.
  zoomEnabled: true,
  plugins: {
    // Dark letters in the phone's bars, also in dark mode: the page beneath them is light. Without the hint it would
    // begin below them at first.
    SystemBars: { style: 'LIGHT', initialViewportFitValueHint: 'cover' },
    // Black would show around an iPhone's keyboard.
    Keyboard: { autoBackdropColor: 'auto' },
  },
}
