export { default as BannerCarousel } from './BannerCarousel.vue'
export { default as CaseWall } from './CaseWall.vue'
export { default as DailyAdvert } from './DailyAdvert.vue'
export { default as ServiceDesk } from './ServiceDesk.vue'
