import './mouse'
import { createApp } from 'vue'
import SandboxPanel from './SandboxPanel.vue'

const place = document.createElement('aside')
document.body.append(place)
createApp(SandboxPanel).mount(place)
