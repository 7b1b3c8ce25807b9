/*
 * Checks the rules on reports and evaluations by calling the server directly, without a screen.
 * Each test gets a fresh server, so records made in one cannot change the counts or ids that
 * another relies on. A refusal arrives as a thrown error whose text tells the reasons apart.
 */
import { beforeEach, expect, test } from 'vitest'
import { startServer } from '../server'

let call: ReturnType<typeof startServer>
beforeEach(() => {
  call = startServer()
})

const daily = '/spot/spotorderdaily'
/**
 * Asks with spotOrderIdQuery, which brings the report that the service account files on 4081; the
 * last test uses spotOrderId instead to get the project's own reports.
 */
const below = `GET ${daily}/list?spotOrderIdQuery=4080`

test('a party reports on its share, and those above it read and evaluate that', async () => {
  await call('service', `POST ${daily}`, { spotOrderId: 4081, dayLabor: '[{"workType":1,"num":2}]' })
  // The order matters: the project evaluates first and finds one evaluation, then the customer
  // adds a second and finds two.
  for (const as of ['project', 'customer']) {
    const [{ id: typeId, ...row }] = (await call(as, below)).rows
    expect(row).toMatchObject({ type: '服务商', name: '上海安达机电工程有限公司', dayLaborNumDay: 2 })
    await call(as, 'POST /spot/spotevaluate', { type: '1', typeId, evaluateType: '1', feedback: as })
    expect((await call(as, below)).rows[0]).toMatchObject({ evaluateType: '1', feedback: as })
    const { total } = await call(as, `GET /spot/spotevaluate/list?type=1&typeId=${typeId}`)
    expect(total).toBe(as === 'project' ? 1 : 2)
  }
})

test('nobody reports or evaluates beyond their part', async () => {
  const report = { spotOrderId: 4081 }
  await expect(call('customer', `POST ${daily}`, report)).rejects.toThrow('没有权限')
  await expect(call('service', `POST ${daily}`, { spotOrderId: 4080 })).rejects.toThrow('没有权限')
  await expect(call('supplier_max', `POST ${daily}`, report)).rejects.toThrow('没有权限')
  const evaluation = { type: '1', typeId: 8, evaluateType: '1', feedback: '好' }
  await expect(call('service', 'POST /spot/spotevaluate', evaluation)).rejects.toThrow('没有权限')
  // This account is told that the record does not exist, not that it lacks the right.
  await expect(call('supplier_max', 'POST /spot/spotevaluate', evaluation)).rejects.toThrow('记录不存在')
  const [own] = (await call('project', `GET ${daily}/list?spotOrderId=4080`)).rows
  const ownWord = call('project', 'POST /spot/spotevaluate', { ...evaluation, typeId: own.id })
  await expect(ownWord).rejects.toThrow('没有权限')
  expect((await call('supplier_max', `GET ${daily}/list?spotOrderId=4081`)).total).toBe(0)
})
