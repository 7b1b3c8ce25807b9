/** The cutting frame, by the distances of its sides from those of the square that it lies in. */
export interface Frame {
  left: number
  top: number
  right: number
  bottom: number
}
export type Side = keyof Frame

const opposite = { left: 'right', top: 'bottom', right: 'left', bottom: 'top' } as const

const within = (least: number, value: number, most: number) => Math.max(least, Math.min(value, most))

export function startFrame(size: number): Frame {
  const inset = Math.ceil(Math.min(100, size) / 2)
  return { left: inset, top: inset, right: inset, bottom: inset }
}

/** The frame keeps its size and stops at the edges of the square. */
export function moveFrame({ left, top, right, bottom }: Frame, dx: number, dy: number): Frame {
  dx = within(-left, dx, right)
  dy = within(-top, dy, bottom)
  return { left: left + dx, top: top + dy, right: right - dx, bottom: bottom - dy }
}

/** The sides stop at the edges of the square and at the sides opposite them. */
export function resizeFrame(frame: Frame, sides: Side[], dx: number, dy: number, size: number): Frame {
  const inwards = { left: dx, top: dy, right: -dx, bottom: -dy }
  const resized = { ...frame }
  for (const side of sides) {
    resized[side] = within(0, frame[side] + inwards[side], size - frame[opposite[side]])
  }
  return resized
}
