import type { CapacitorConfig } from '@capacitor/cli'

/** The app on phones; `npm run phones` makes the Android and iOS projects from it. */
const config: CapacitorConfig = {
  appId: 'app.tamsel.family',
  appName: 'Tamsel平台',
  webDir: 'dist',
  plugins: {
    // Saved pictures go where the phone's own album finds them.
    Media: { androidGalleryMode: true },
  },
}

export default config
