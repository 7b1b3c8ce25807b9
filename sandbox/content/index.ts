import type { StandIn } from '../standIn'
import { collegeCalls } from './college'
import { examCalls } from './exams'
import { articleCalls, homeCalls } from './home'
import { letterCalls } from './letters'
import { ruleCalls } from './rules'

export function addContent(standIn: StandIn) {
  homeCalls(standIn)
  articleCalls(standIn)
  ruleCalls(standIn)
  collegeCalls(standIn)
  letterCalls(standIn)
  examCalls(standIn)
}
