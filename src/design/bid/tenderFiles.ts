/** The documents that go out with an order for a project's work. */
export const tenderFiles = [
  { label: '招标文件:', field: 'zbFile' },
  { label: '进度表:', field: 'jdFile' },
  { label: '设计图纸:', field: 'sjFile' },
  { label: '其他文件:', field: 'qtFile1' },
  { label: '其他文件:', field: 'qtFile2' },
  { label: '其他文件:', field: 'qtFile3' },
  { label: '劳动力计划表:', field: 'ldjhFile' },
] as const
