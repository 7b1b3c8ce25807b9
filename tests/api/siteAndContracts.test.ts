/*
 * Runs calls of the sign-in, spot order, bid order and deduction sheet modules through testCalls,
 * which compares one request and one result per row.
 */
import * as bidOrder from '@/api/bidOrderApi'
import * as deductionSheet from '@/api/ctOrderSubtractionApi'
import { QRCode } from '@/api/spotOrderApi'
import { videoOrfile } from '@/api/workSigninApi'
import { testCalls } from './calls'

const address = { code: 200, data: 'https://files.example/sheet.pdf' }
const done = { code: 200 }
const pdf = '%PDF-1.7'
const bytes = new TextEncoder().encode(pdf).buffer

testCalls([
  {
    name: 'the id in a query string stays one value',
    // & and = inside the id become %26 and %3D; left as they are, type=2 would reach the server as
    // a second parameter.
    call: () => videoOrfile('7&type=2'),
    reply: done,
    request: 'GET /spot/worksignin/videoOrfile?spotOrderId=7%26type%3D2',
    result: done,
  },
  {
    name: 'a QR code is answered as bytes',
    call: () => QRCode({ id: 7 }),
    reply: pdf,
    request: 'GET /spot/spotorder/QRCode?id=7',
    result: bytes,
  },
  {
    name: 'the printed bid order is answered as bytes',
    call: () => bidOrder.getPdf({ id: 7 }),
    reply: pdf,
    request: 'POST /bid/bidorder/getPdf {"id":7}',
    result: bytes,
  },
  {
    name: 'the printed deduction sheet is answered as an address',
    // A JSON reply passed on whole, where bidOrder.getPdf gives bytes.
    call: () => deductionSheet.getPdf({ id: 7 }),
    reply: address,
    request: 'POST /contract/ctordersubtraction/getPdf {"id":7}',
    result: address,
  },
])
