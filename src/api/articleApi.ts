import { path, type Id } from '@/utils/path'
import { request, type Paged, type Reply } from '@/utils/request'
import { page, rowsOrText } from './pageWrapper'

export interface Article {
  articleId: Id
  title?: string
  img?: string
  /** HTML, as are the two texts of a brand service: what it is, and what people ask about it. */
  content?: string
  appContent?: string
  appThinkContent?: string
  /** What studying the article is worth. */
  integral?: number
  /** Only where the signed-in user has studied the article. */
  articleUser?: object
}

const withoutToken = { isToken: false }

export async function getArticleDetail(articleId: Id) {
  const { data } = await request<Partial<Reply<Article>>>({
    url: path`/business/article/getArticle/${articleId}`,
    headers: withoutToken,
  })
  return data ?? ''
}

export async function getArticleList(type: Id, category: Id = '', pageNum = 1, pageSize = 20) {
  const { rows } = await request<Paged<Article>>({
    url: '/business/article/articleList',
    data: { type, category, ...page(pageNum, pageSize) },
    headers: withoutToken,
  })
  return rowsOrText(rows)
}

export const getArticleList2 = (query: object) =>
  request<Paged<Article>>({ url: '/business/article/articleList', params: query })
