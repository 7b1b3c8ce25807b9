/** The services beside the first one, each told in an article. */
export const serviceArticles = [
  {
    title: '空间改造服务介绍',
    cover: 'open-office',
    lead: '办公室会跟着团队一起成长',
    text: '从布局、隔断到家具软装，一个团队负责到底。分区施工，不影响正常办公。',
    points: ['三天出平面方案', '环保材料，完工检测', '一年质保，终身维护'],
  },
  {
    title: '机电改造服务介绍',
    cover: 'plant-room',
    lead: '看不见的地方，更要放心',
    text: '配电、空调与给排水，先实测、再设计，停机时间提前与您约定。',
    points: ['现场实测负荷与能耗', '持证电工与焊工施工', '交付图纸与操作培训'],
  },
  {
    title: '弱电改造服务介绍',
    cover: 'meeting-room',
    lead: '开会不再从找线开始',
    text: '网络、机房、安防与音视频统一规划，每根线都有自己的名字。',
    points: ['逐点测试并提交报告', '割接前完整演练', '远程支持全年在线'],
  },
].map(({ title, cover, lead, text, points }, index) => ({
  articleId: index + 2,
  title,
  img: `/files/sample/case-${cover}.svg`,
  content: `<h2>${lead}</h2><p>${text}</p><p><img src="/files/sample/case-${cover}.svg" alt=""></p>
<h3>服务包含</h3><ul>${points.map((point) => `<li>${point}</li>`).join('')}</ul>`,
}))
