/*
 * Maps two page paths to components that are imported on demand.
 */
import { forFamilies } from '@/core/pages'

export default forFamilies({
  'components/c-calendar/calendarTabBar': () => import('./hub/HubPage.vue'),
  'pages/assistant/assistant': () => import('./assistant/AssistantPage.vue'),
})
