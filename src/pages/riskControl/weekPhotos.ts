/**
 * Gives each of four photo headings the same number, 9.
 */
export const weekPhotos = { 现场风险报告: 9, 现场照片: 9, 缺陷照片: 9, 整改照片: 9 }
