/*
 * Hooks handed-over projects up to the shared after-sales plan calls and adds a feedback call. The
 * shared calls work on plans keyed by project and are told here who sees them and how an answer is
 * built; the planFor they return finds the plan that feedback is written to.
 */
import type { AfterSalesPlan } from '@/api/projectAfterSalesPlanApi'
import type { Account } from '../accounts'
import { afterSalesPlanCalls } from '../afterSalesPlans'
import { body, ok, refuse, type StandIn } from '../standIn'
import { isOfCustomer, projectNamed, projectRecord, type Project } from './projects'

/**
 * A function, so each set-up gets its own plan objects; feedback is later written straight into
 * them.
 */
const createPlans = (): AfterSalesPlan[] => [
  { id: 1, projectId: 428, plan: '会客区空调滤网清洗', planTime: '2027-01-12 10:00:00' },
  {
    id: 2,
    projectId: 428,
    plan: '灯具与插座巡检',
    planTime: '2026-12-22 14:00:00',
    startTime: '2026-12-22 14:05:00',
  },
  {
    id: 3,
    projectId: 428,
    plan: '墙面开裂复查',
    planTime: '2026-11-18 09:30:00',
    startTime: '2026-11-18 09:40:00',
    endTime: '2026-11-18 11:10:00',
    file: '/files/sample/material-form.pdf,/files/sample/case-pantry.svg',
  },
]

/** How handed-over projects are looked after, and what their customers say to it. */
export function projectPlanCalls(
  standIn: StandIn,
  seesProject: (project: Project, account: Account) => boolean,
) {
  const resource = '/business/busprojectaftersalesplan'
  const { planFor } = afterSalesPlanCalls<AfterSalesPlan>(standIn, resource, {
    plans: createPlans(),
    of: 'projectId',
    sees: (projectId, account) => {
      const project = projectNamed(standIn, projectId)
      // State is compared as text, and an unknown project fails here too.
      return project?.state === '7' && seesProject(project, account)
    },
    path: 'projectId',
    answer: (projectId, busProjectAfterSalesPlans) => ({
      ...projectRecord(standIn, projectNamed(standIn, projectId)!),
      busProjectAfterSalesPlans,
    }),
  })

  standIn.app.put(`${resource}/edit2`, async (c) => {
    const { id, feedback } = await body<AfterSalesPlan>(c)
    const plan = planFor(c, id)
    if (!plan || !isOfCustomer(standIn, projectNamed(standIn, plan.projectId)!, c.get('account')))
      return refuse(c, '没有权限，请联系管理员授权')
    // Feedback with text is final: a second one is refused and the first stays.
    if (plan.feedback) return refuse(c, '您已反馈')
    plan.feedback = feedback
    return ok(c)
  })
}
