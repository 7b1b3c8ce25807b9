import type { StandIn } from '../standIn'
import { aboutCalls } from './about'
import { collegeCalls } from './college'
import { consultCalls } from './consults'
import { examCalls } from './exams'
import { articleCalls, homeCalls } from './home'
import { letterCalls } from './letters'
import { orvikServiceCalls } from './orvikServices'
import { ruleCalls } from './rules'

export function addContent(standIn: StandIn) {
  homeCalls(standIn)
  articleCalls(standIn)
  ruleCalls(standIn)
  collegeCalls(standIn)
  letterCalls(standIn)
  examCalls(standIn)
  aboutCalls(standIn)
  orvikServiceCalls(standIn)
  consultCalls(standIn)
}
