/*
 * Mounts the gallery in a development build opened with `#gallery`, otherwise the app, once
 * `launch` has been fulfilled.
 */
import { createApp } from 'vue'
import App from './app/App.vue'
import { launch } from './app/launch'
import { pinia } from './core/store'
import './ui/theme.css'

if (import.meta.env.DEV && location.hash === '#gallery') {
  void import('./ui/gallery/Gallery.vue').then(({ default: Gallery }) => createApp(Gallery).mount('#app'))
} else {
  void launch().then(() => createApp(App).use(pinia).mount('#app'))
}
