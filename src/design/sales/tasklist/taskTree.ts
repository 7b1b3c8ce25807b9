import type { SalesTask } from '@/api/salesTaskListApi'
import type { Id } from '@/utils/path'

/** Tasks by the one above them: `below()` are those at the top, whose own parent is not among the rows. */
export function taskTree(tasks: SalesTask[]) {
  const byId = new Map(tasks.map((task) => [String(task.id), task]))
  const parentOf = (id?: Id) => byId.get(String(byId.get(String(id))?.pid))?.id

  const children = new Map<string, SalesTask[]>()
  for (const task of tasks) {
    const parent = String(parentOf(task.id))
    const siblings = children.get(parent)
    if (siblings) siblings.push(task)
    else children.set(parent, [task])
  }
  return { parentOf, below: (id?: Id) => children.get(String(id)) ?? [] }
}
