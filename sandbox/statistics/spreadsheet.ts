/*
 * Builds an Excel file from rows of named fields, with bold headings in the first line and the
 * fields picked in the order of the headings.
 */
import writeXlsxFile from 'write-excel-file/node'
import type { Call } from '../standIn'
import type { Figures } from './figures'

/** Answers the rows as a workbook with one column for each heading. */
export async function spreadsheet(c: Call, rows: Figures[], columns: Record<string, string>) {
  const heading = Object.keys(columns).map((value) => ({ value, fontWeight: 'bold' as const }))
  // A missing field becomes null, an empty cell, so the following columns stay in place.
  const cells = rows.map((row) => Object.values(columns).map((field) => row[field] ?? null))
  const workbook = writeXlsxFile([heading, ...cells], { columns: heading.map(() => ({ width: 18 })) })
  return c.body(new Uint8Array(await workbook.toBuffer()), 200, {
    'Content-Type': 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  })
}
