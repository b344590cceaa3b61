import { createApp } from 'vue'
import '@/ui/theme.css'
import WebCallPage from './WebCallPage.vue'

// A page of its own beside the app: static/videos/videoindex.html.
createApp(WebCallPage).mount('#app')
