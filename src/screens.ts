/** Every screen file but the home screen's. */
export const screens = import.meta.glob<{ default: object }>([
  './{pages,design}/**/*.vue',
  '!./{pages,design}/**/{components,nk,nk2}/**',
  '!./pages/home/index/index.vue',
])
