/*
 * Names the five record calls for `/business/feeTemplate`, giving no record type.
 */
import { recordSet } from './recordSet'

export const { listFeeTemplate, getFeeTemplate, addFeeTemplate, updateFeeTemplate, delFeeTemplate } =
  recordSet()('/business/feeTemplate', 'FeeTemplate')
