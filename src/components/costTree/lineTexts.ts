/*
 * Holds the wording of cost lines by kind and cuts a wording into pieces that can be shown.
 * variants.ts picks one text per kind for each tree; textRows then drops the indentation and
 * splits every row into words with the field after them. "单位：{unit}，数量：[num]" becomes 单位： with
 * unit, then ，数量： with num as a box. Words after the last field make a piece without a field, and
 * the empty match at a row's end is filtered out. Field names are only cast to keyof FeeLine, so
 * the compiler does not notice a misspelt one.
 */
import type { FeeLine } from '@/api/feeApi'

/**
 * How a line of each kind reads, word for word: `{field}` prints a value as it is stored, `[field]` is a number box
 * where the user may change the line and prints the value elsewhere.
 *
 * The texts differ from tree to tree in single commas and colons. Each stands for itself, so that changing one changes
 * no other; `plain` is the text of every tree that has none of its own.
 */

export const item = `
  项名称：{itemName}，单位：{unit}
  数量：{count}，单价：{price}
  总价：{totalPrice}
  备注：{remark}
  排序：{sort}`

/**
 * For kind 2. No text here has a box, so quantities and prices are only printed. Against plain,
 * bid names the company in place of the part, approval adds the tax rate and the taxed total,
 * subOrder has a half-width comma before 部位, and costChange a half-width colon after it.
 */
export const quota = {
  plain: `
    专业：{professionLabel}，部位：{part}
    科目编号：{subjectNo},科目名称：{subjectName}
    产品名称：{productName}，品牌系列：{brand}
    规格/型号：{specification}
    工作内容：{jobContent}
    单位：{unit}，主材单价：{mainMaterialPrice}
    辅材单价：{assistMaterialPrice}，人工单价：{laborUnitPrice}
    综合单价：{comprehensiveUnitPrice}，数量：{num}
    合价：{totalPrice}，备注：{remark}`,

  bid: `
    专业：{professionLabel}，科目编号：{subjectNo}
    科目名称：{subjectName}，产品名称：{productName}
    公司：{companyName}，品牌系列：{brand}
    规格/型号：{specification}
    工作内容：{jobContent}
    单位：{unit}，主材单价：{mainMaterialPrice}
    辅材单价：{assistMaterialPrice}，人工单价：{laborUnitPrice}
    综合单价：{comprehensiveUnitPrice}，数量：{num}
    合价：{totalPrice}，备注：{remark}`,

  subOrder: `
    专业：{professionLabel},部位：{part}
    科目编号：{subjectNo},科目名称：{subjectName}
    产品名称：{productName}，品牌系列：{brand}
    规格/型号：{specification}
    工作内容：{jobContent}
    单位：{unit}，主材单价：{mainMaterialPrice}
    辅材单价：{assistMaterialPrice}，人工单价：{laborUnitPrice}
    综合单价：{comprehensiveUnitPrice}，数量：{num}
    合价：{totalPrice}，备注：{remark}`,

  approval: `
    专业：{professionLabel}，部位：{part}
    科目编号：{subjectNo},科目名称：{subjectName}
    产品名称：{productName},品牌系列：{brand}
    规格/型号：{specification}
    工作内容：{jobContent}
    单位：{unit}，主材单价：{mainMaterialPrice}
    辅材单价：{assistMaterialPrice}，人工单价：{laborUnitPrice}
    综合单价：{comprehensiveUnitPrice}，数量：{num}
    合价：{totalPrice}
    税率：{taxRate}%，含税合价：{taxTotalPrice}
    备注：{remark}`,

  costChange: `
    专业：{professionLabel}，部位:{part}
    科目编号：{subjectNo},科目名称：{subjectName}
    产品名称：{productName}，品牌系列：{brand}
    规格/型号：{specification}
    工作内容：{jobContent}
    单位：{unit}，主材单价：{mainMaterialPrice}
    辅材单价：{assistMaterialPrice}，人工单价：{laborUnitPrice}
    综合单价：{comprehensiveUnitPrice}，数量：{num}
    合价：{totalPrice}，备注：{remark}`,
}

/**
 * For kind 4. Here plain itself has a box for the quantity, and it serves trees that choose or
 * edit as well as trees that only read. After a change priceLine works out the total: 4 at 8.5
 * makes 34. In approval the row "税率：{taxRate}%" ends in a piece that is the percent sign alone,
 * without a field.
 */
export const purchase = {
  plain: `
    材料(层)类型：{materialTypeLabel}，材料库类型：{typeLabel}
    专业：{professionTypeLabel}，品类：{categoryName}
    物料编码：{materialCode}，品牌：{brand}
    物料名称：{materialName}
    规格型号：{specification}，单位：{unit}
    备注：{remark}
    数量：[num]
    不含税单价：{unitPrice}，不含税总价：{totalPrice}`,

  purchase: `
    材料(层)类型：{materialTypeLabel}
    材料库类型：{typeLabel}
    专业：{professionTypeLabel}
    品类：{categoryName}
    物料编码：{materialCode}
    品牌：{brand}
    物料名称：{materialName}
    规格型号：{specification}
    单位：{unit}
    备注：{remark}
    数量：[num]
    不含税单价：{unitPrice}，不含税总价：{totalPrice}`,

  approval: `
    材料(层)类型：{materialTypeLabel}，材料库类型：{typeLabel}
    专业：{professionTypeLabel}，品类：{categoryName}
    物料编码：{materialCode}，品牌：{brand}
    物料名称：{materialName}
    规格型号：{specification}，单位：{unit}
    备注：{remark}
    数量：{num}
    税率：{taxRate}%
    不含税单价：{unitPrice}，不含税总价：{totalPrice}
    含税合价：{taxTotalPrice}`,
}

/**
 * For kind 5. Unlike the purchases of kind 4, plain only prints the quantity, so the bid tree,
 * which uses it, offers no box for these lines. The purchase text opens the quantity; subOrder
 * opens the unit price too, since there a partner names its own.
 */
export const baseLayer = {
  plain: `
    材料库类型：{typeLabel}，品类：{categoryName}
    物料编码：{materialCode}，品牌：{brand}
    物料名称：{materialName}
    规格型号：{specification}，单位：{unit}
    备注：{remark}
    数量：{num}
    不含税单价：{unitPrice}，不含税总价：{totalPrice}`,

  purchase: `
    材料库类型：{typeLabel}，品类：{categoryName}
    物料编码：{materialCode}，品牌：{brand}
    物料名称：{materialName}
    规格型号：{specification}，单位：{unit}
    备注：{remark}
    数量：[num]
    不含税单价：{unitPrice}，不含税总价：{totalPrice}`,

  subOrder: `
    材料库类型：{typeLabel}，品类：{categoryName}
    物料编码：{materialCode}，品牌：{brand}
    物料名称：{materialName}
    规格型号：{specification}，单位：{unit}
    备注：{remark}
    数量：[num]
    不含税单价：[unitPrice]
    不含税总价：{totalPrice}`,

  approval: `
    材料库类型：{typeLabel}，品类：{categoryName}
    物料编码：{materialCode}，品牌：{brand}
    物料名称：{materialName}
    规格型号：{specification}，单位：{unit}
    备注：{remark}
    数量：{num}
    税率：{taxRate}%
    不含税单价：{unitPrice}，不含税总价：{totalPrice}
    含税合价：{taxTotalPrice}`,
}

/**
 * For kind 6, with the same boxes in the same texts as the base layer. These lines are told apart
 * by product, protocol, software and model, and show no material code or category.
 */
export const surfaceLayer = {
  plain: `
    材料类型：{typeLabel}，产品名称：{productName}
    协议：{protocol}，软件：{software}
    厂商：{manufacturer}
    品牌：{brand}，型号：{model}
    备注：{remark}
    单位：{unit}，数量：{num}
    不含税单价：{unitPrice}，不含税总价：{totalPrice}`,

  purchase: `
    材料类型：{typeLabel}，产品名称：{productName}
    协议：{protocol}，软件：{software}
    厂商：{manufacturer}
    品牌：{brand}，型号：{model}
    备注：{remark}
    单位：{unit}
    数量：[num]
    不含税单价：{unitPrice}，不含税总价：{totalPrice}`,

  subOrder: `
    材料类型：{typeLabel}，产品名称：{productName}
    协议：{protocol}，软件：{software}
    厂商：{manufacturer}
    品牌：{brand}，型号：{model}
    备注：{remark}
    单位：{unit}
    数量：[num]
    不含税单价：[unitPrice]
    不含税总价：{totalPrice}`,

  approval: `
    材料类型：{typeLabel}，产品名称：{productName}
    协议：{protocol}，软件：{software}
    厂商：{manufacturer}
    品牌：{brand}，型号：{model}
    备注：{remark}
    单位：{unit}，数量：{num}
    税率：{taxRate}%
    不含税单价：{unitPrice}，不含税总价：{totalPrice}
    含税合价：{taxTotalPrice}`,
}

/**
 * For kind 7. The one text serves both reading trees and the approval tree, so a change shows in
 * all three. The rule is read from computationRule, while the form for kind 2 writes computeRule.
 */
export const labour = `
  公司：{companyName}，产品名称：{productName}
  计算规则：{computationRule}，单位：{unit}
  备注：{remark}
  工程量：{num}，人工单价：{unitPrice}
  合价：{totalPrice}`

/** The rows of a text, each as its pieces in turn: words, then the field that follows them. */
export const textRows = (text: string) =>
  text
    .trim()
    .split('\n')
    .map((row) =>
      [...row.trim().matchAll(/([^{[]*)(?:([{[])(\w+)[}\]])?/g)]
        .map(([, words = '', bracket, field]) => ({
          words,
          field: field as keyof FeeLine | undefined,
          isBox: bracket === '[',
        }))
        .filter(({ words, field }) => words || field),
    )
