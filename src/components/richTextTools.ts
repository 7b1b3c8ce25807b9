/** A button of the rich-text toolbar: a format with its value, or an action of the editor. */
export interface Tool {
  /**
   * Also the key by which fewTools picks its buttons. Its find is followed by "!", so a label
   * changed in tools but not there would put undefined into the short row without a compile error.
   * That row keeps the order of the wanted labels: 图片 comes first, though it stands near the end
   * of tools.
   */
  label: string
  /** The strokes of its icon, on a ground of 24 by 24. */
  icon: string
  /**
   * Each entry of tools has either a format or an action, which the type does not enforce since
   * both are optional. A format does not identify a button: four share align, three list, and two
   * each indent and script, so it has to be read together with the value.
   */
  format?: string
  /**
   * Its type differs by format: true for bold, the number 1 for header, the string '2' for
   * lineHeight. A strict comparison with the editor's state must reckon with that. The indent pair
   * uses the strings '-1' and '+1', because a number would lose the plus sign. fontSize has '24px'
   * without anyValue, while lineHeight has the flag and so shows as in force at '1.5' too.
   */
  value?: unknown
  /** Shown as in force whatever value the format has. */
  anyValue?: boolean
  /**
   * A closed list, so a misspelt action in tools fails to compile, and a new one has to be added
   * here first. 'plain' belongs to the button 清除格式, for formatting, and 'clear' to 清空, for the
   * content; mixing them up would cost the user the text. Three of the five buttons in fewTools
   * are actions: picture, date and undo.
   */
  action?: 'plain' | 'date' | 'undo' | 'redo' | 'divider' | 'picture' | 'clear'
}

// prettier-ignore
export const tools: Tool[] = [
  { label: '加粗', format: 'bold', value: true, icon: 'M7 5h6.5a3.5 3.5 0 0 1 0 7H7zM7 12h7.5a3.5 3.5 0 0 1 0 7H7z' },
  { label: '斜体', format: 'italic', value: true, icon: 'M10 5h8M6 19h8M14 5l-4 14' },
  { label: '下划线', format: 'underline', value: true, icon: 'M7 4v7a5 5 0 0 0 10 0V4M5 20h14' },
  { label: '删除线', format: 'strike', value: true, icon: 'M4 12h16M16.5 8.5C16 6.5 14.3 5 12 5 9.3 5 7.5 6.5 7.5 8.5M7.5 15.5C8 17.5 9.7 19 12 19c2.7 0 4.5-1.5 4.5-3.5' },
  { label: '左对齐', format: 'align', value: 'left', icon: 'M4 6h16M4 12h10M4 18h13' },
  { label: '居中', format: 'align', value: 'center', icon: 'M4 6h16M7 12h10M5.5 18h13' },
  { label: '右对齐', format: 'align', value: 'right', icon: 'M4 6h16M10 12h10M7 18h13' },
  { label: '两端对齐', format: 'align', value: 'justify', icon: 'M4 6h16M4 12h16M4 18h16' },
  { label: '行高', format: 'lineHeight', value: '2', anyValue: true, icon: 'M12 6h8M12 12h8M12 18h8M6 4v16M3.5 6.5 6 4l2.5 2.5M3.5 17.5 6 20l2.5-2.5' },
  { label: '字间距', format: 'letterSpacing', value: '2em', anyValue: true, icon: 'M4 4v16M20 4v16M8.5 16.5 12 7.5l3.5 9M9.6 14h4.8' },
  { label: '段前距', format: 'marginTop', value: '20px', anyValue: true, icon: 'M4 4h16M12 13V7.5M9.5 10 12 7.5l2.5 2.5M4 16h16M4 20h11' },
  { label: '段后距', format: 'marginBottom', value: '20px', anyValue: true, icon: 'M4 4h16M4 8h11M12 11v5.5M9.5 14l2.5 2.5 2.5-2.5M4 20h16' },
  { label: '清除格式', action: 'plain', icon: 'M5 5h12M11 5 8.5 19M14.5 14.5l5 5M19.5 14.5l-5 5' },
  { label: '字体', format: 'fontFamily', value: 'Pacifico, cursive', anyValue: true, icon: 'M6 19 11.5 5h1L18 19M8.2 14h7.6M4 19h4.5M15.5 19H20' },
  { label: '字号', format: 'fontSize', value: '24px', icon: 'M3 6h11M8.5 6v13M14 12h7M17.5 12v7' },
  { label: '文字颜色', format: 'color', value: '#0000ff', icon: 'M7 15l5-11 5 11M8.8 11h6.4' },
  { label: '背景颜色', format: 'backgroundColor', value: '#00ff00', icon: 'M8.5 11.5 15.5 3.5l4 3.5-7 8zM8.5 11.5 7 15h5.5' },
  { label: '日期', action: 'date', icon: 'M4 6h16v14H4zM4 10.5h16M8 3.5V7M16 3.5V7' },
  { label: '待办列表', format: 'list', value: 'check', icon: 'M3.5 6.5 5 8l3-3.5M3.5 16.5 5 18l3-3.5M12 6.5h8.5M12 16.5h8.5' },
  { label: '编号列表', format: 'list', value: 'ordered', icon: 'M4 5.5 5.5 4.5V10M4 15c0-1.5 3-1.5 3 .2 0 1.3-3 2.3-3 4.3h3.2M11 7h9.5M11 17h9.5' },
  { label: '项目列表', format: 'list', value: 'bullet', icon: 'M4.5 6h.5M4.5 12h.5M4.5 18h.5M9.5 6H20M9.5 12H20M9.5 18H20' },
  { label: '撤销', action: 'undo', icon: 'M8 5 4 9l4 4M4 9h10.5a5.5 5.5 0 0 1 0 11H9' },
  { label: '重做', action: 'redo', icon: 'M16 5l4 4-4 4M20 9H9.5a5.5 5.5 0 0 0 0 11H15' },
  { label: '减少缩进', format: 'indent', value: '-1', icon: 'M4 5h16M11 12h9M4 19h16M7 9.5 4.5 12 7 14.5' },
  { label: '增加缩进', format: 'indent', value: '+1', icon: 'M4 5h16M11 12h9M4 19h16M4.5 9.5 7 12l-2.5 2.5' },
  { label: '分割线', action: 'divider', icon: 'M3 12h18M7 6h10M7 18h10' },
  { label: '图片', action: 'picture', icon: 'M4 5h16v14H4zM4 16.5l5-5 4 4 3-3 4 4M15.5 9h.1' },
  { label: '标题', format: 'header', value: 1, icon: 'M6 5v14M18 5v14M6 12h12' },
  { label: '下标', format: 'script', value: 'sub', icon: 'M4 5l8.5 10.5M12.5 5 4 15.5M16 16c.3-1.7 4-1.7 4 .2 0 1.5-4 2.3-4 4.3h4.2' },
  { label: '上标', format: 'script', value: 'super', icon: 'M4 8.5 12.5 19M12.5 8.5 4 19M16 5c.3-1.7 4-1.7 4 .2 0 1.5-4 2.3-4 4.3h4.2' },
  { label: '清空', action: 'clear', icon: 'M4 7h16M9 7V4h6v3M6 7l1 13h10l1-13M10 11v5M14 11v5' },
  { label: '从右向左', format: 'direction', value: 'rtl', icon: 'M19 4h-7.5a3 3 0 0 0 0 6H12M12 4v10M16 4v10M20 18.5H5M7.5 16 5 18.5 7.5 21' },
]

/** What is enough to write a report, in a row that a narrow phone has room for. */
export const fewTools = ['图片', '加粗', '编号列表', '日期', '撤销'].map((wanted) =>
  tools.find(({ label }) => label === wanted)!,
)
