export { default as DailyAdvert } from './DailyAdvert.vue'
export { default as ServiceDesk } from './ServiceDesk.vue'
export { default as WhenNear } from './WhenNear.vue'
