import type { CapacitorConfig } from '@capacitor/cli'

/** The app on phones; `npm run phones` makes the Android and iOS projects from it. */
const config: CapacitorConfig = {
  appId: 'app.tamsel.family',
  appName: 'Tamsel平台',
  webDir: 'dist',
  // Newer Androids lay the page under their bars unless told otherwise.
  android: { adjustMarginsForEdgeToEdge: 'auto' },
  plugins: {
    // In the colours of the page, which begins below it on Android.
    StatusBar: { style: 'LIGHT', backgroundColor: '#f4f7fb' },
    // The page ends above the keys, so that a field being filled in stays in view.
    Keyboard: { resizeOnFullScreen: true },
    // Saved pictures go where the phone's own album finds them.
    Media: { androidGalleryMode: true },
  },
}

export default config
