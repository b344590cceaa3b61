import { forEverybody } from '@/core/pages'
import HomePage from './HomePage.vue'

/**
 * Every start needs home, also one that opens another page on top: it comes with the app instead of after it. So does
 * this list, which is why further pages belong to other features.
 */
export default forEverybody({ 'pages/index/home': async () => ({ default: HomePage }) })
