import type { BarSeriesOption, PieSeriesOption } from 'echarts/charts'
import type { GridComponentOption, LegendComponentOption } from 'echarts/components'
import type { ComposeOption } from 'echarts/core'

export type ChartOption = ComposeOption<
  BarSeriesOption | PieSeriesOption | GridComponentOption | LegendComponentOption
>

/** One part of a whole; without a value it takes no room. */
export interface Slice {
  name: string
  value?: number
}

const color = ['#FAC858', '#EE6666', '#73C0DE', '#3CA272', '#FC8452', '#9A60B4', '#ea7ccc']
const legendBelow = { bottom: 0, itemWidth: 12, itemHeight: 12 } as const

export const pie = (slices: Slice[] = []): ChartOption => ({
  color,
  legend: legendBelow,
  series: {
    type: 'pie',
    radius: '52%',
    center: ['50%', '36%'],
    data: slices,
    label: { formatter: '{c}' },
    labelLine: { length: 15, length2: 5 },
    emphasis: { scaleSize: 10, itemStyle: { opacity: 0.5 } },
  },
})

/** Groups of columns: for each category one of every series. */
export const columns = (categories: string[], series: Record<string, number[]>): ChartOption => ({
  color,
  legend: legendBelow,
  grid: { top: 24, left: 5, right: 5, bottom: 56 },
  xAxis: {
    type: 'category',
    data: categories,
    axisLabel: { interval: 0, width: 240 / categories.length, overflow: 'break' },
  },
  yAxis: { type: 'value', max: ({ max }) => Math.max(100, max) },
  series: Object.entries(series).map(([name, data]) => ({
    type: 'bar',
    name,
    data,
    barMaxWidth: 30,
    label: { show: true, position: 'top' },
  })),
})

export const ring = (slices: Slice[]): ChartOption => ({
  // Where there is nothing to divide, the chart draws equal parts: in one colour they are the empty ring.
  color: slices.some(({ value }) => value) ? color : '#eceef1',
  legend: legendBelow,
  series: {
    type: 'pie',
    radius: ['45%', '80%'],
    center: ['50%', '44%'],
    label: { show: false },
    data: slices,
  },
})
