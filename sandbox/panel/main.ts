/*
 * Mounts the sandbox panel in its own element on the page and starts polling.
 */
import './mouse'
import './panel.css'
import { createApp } from 'vue'
import SandboxPanel from './SandboxPanel.vue'
import { followServer } from './standing'

const place = document.createElement('div')
document.body.append(place)
createApp(SandboxPanel).mount(place)
followServer()
