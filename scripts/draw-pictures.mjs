/**
 * Draws every picture of the client and of the stand-in server: `node scripts/draw-pictures.mjs`.
 * A part of a file name draws only the pictures that carry it: `node scripts/draw-pictures.mjs tabbar/home`.
 * The browser that renders the PNG and GIF files is `chromium`, or the one that CHROMIUM names.
 */
import { mkdirSync, writeFileSync } from 'node:fs'
import { dirname } from 'node:path'
import { fileURLToPath } from 'node:url'
import gifenc from 'gifenc'
import { chromium as playwright } from 'playwright-core'
import { chromium } from './chromium.mjs'

// ---- Colours and shared means ----

const green = '#18ab75'
/**
 * Keep the colours as # and six digits: shade cuts the channels out at fixed places, and fade
 * builds the names of gradients from them.
 */
const yellow = '#ffc844'
const teal = '#3aa7bd'
const ink = '#3d4a57'
const mist = '#c3cdd6'
const pale = '#eff3f6'
const white = '#ffffff'

/**
 * Calls draw with 0 up to count - 1 and joins the pieces without a separator. An array put
 * straight into a template would leave commas between them and spoil the markup.
 */
const times = (count, draw) => Array.from({ length: count }, (_, i) => draw(i)).join('')

/** A colour mixed with white (amount above 0) or black (below 0). */
function shade(colour, amount) {
  // Each channel moves towards 255 or 0 by the given part of the distance left. For #18ab75 and
  // -0.12 the channels 24, 171 and 117 become 21, 150 and 103, so the result is #159667. Amounts
  // beyond 1 or -1 would leave the range of a channel.
  const target = amount > 0 ? 255 : 0
  const channels = [1, 3, 5].map((at) => parseInt(colour.slice(at, at + 2), 16))
  return `#${channels
    .map((value) => Math.round(value + (target - value) * Math.abs(amount)))
    .map((value) => value.toString(16).padStart(2, '0'))
    .join('')}`
}

/**
 * A gradient as a paint: across (x), down (y), diagonal (d) or from the centre (r). The paint's name says all
 * there is to know about it, so that `svg` can define those that a drawing uses.
 */
const fade = (way, ...colours) => `url(#${way}${colours.join('').replaceAll('#', '-')})`

/**
 * Reads back what fade wrote: x-ffffff-cdd6dd is a gradient across with white at offset 0 and
 * #cdd6dd at 1. A third colour would put the middle one at 0.5. It takes at least two colours, as
 * the offsets are divided by their number less one.
 */
function gradientOf(name) {
  const [way, ...colours] = name.split('-')
  const stops = colours.map(
    (colour, i) => `<stop offset="${i / (colours.length - 1)}" stop-color="#${colour}"/>`,
  )
  if (way === 'r') return `<radialGradient id="${name}">${stops.join('')}</radialGradient>`
  // A linear gradient runs from left to right by default, so x needs no attributes. For y the end
  // moves to the lower left corner, and for d it keeps its default x and moves down to the lower
  // right.
  const end = { x: '', y: ' x2="0" y2="1"', d: ' y2="1"' }[way]
  return `<linearGradient id="${name}"${end}>${stops.join('')}</linearGradient>`
}

function svg(width, height, body) {
  // Finds the paints a drawing refers to by the shape of their names, and the set defines each
  // once however often it is used. A reference such as url(#frame) does not fit the pattern, so it
  // has to bring its own definition.
  const gradients = new Set([...body.matchAll(/url\(#([xydr]-[\w-]+)\)/g)].map(([, name]) => name))
  // The three replacements shrink the file: a number with three or more decimals is rounded to
  // two, as 12.3456 to 12.35, runs of white space become one blank, and a blank between two tags
  // goes. They run over the whole markup, so text in a drawing is subject to them as well.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">
    ${[...gradients].map(gradientOf).join('')}${body}</svg>`
    .replace(/\d+\.\d{3,}/g, (number) => String(Number(Number(number).toFixed(2))))
    .replace(/\s+/g, ' ')
    .replaceAll('> <', '><')
}

/**
 * The scale applies before the shift, so x and y are where the body's own origin lands. With x 10,
 * y 20 and scale 2, the body's point (3, 4) comes to (16, 28). Bodies drawn around their origin
 * can thus grow on the spot.
 */
const place = (body, x, y, scale = 1) => `<g transform="translate(${x} ${y}) scale(${scale})">${body}</g>`

const words = (text, x, y, size, fill, more = '') =>
  `<text x="${x}" y="${y}" font-size="${size}" fill="${fill}" ${more}
    font-family="PingFang SC,Noto Sans SC,Noto Sans CJK SC,sans-serif">${text}</text>`

/** A box seen from the front and a little from above and the right. */
const box = (x, y, width, height, depth, colour) => `
  <path d="M${x} ${y}l${depth} ${-depth / 2}h${width}l${-depth} ${depth / 2}z" fill="${shade(colour, 0.35)}"/>
  <path d="M${x + width} ${y}l${depth} ${-depth / 2}v${height}l${-depth} ${depth / 2}z" fill="${shade(colour, -0.22)}"/>
  <path d="M${x} ${y}h${width}v${height}h${-width}z" fill="${fade('y', shade(colour, 0.1), shade(colour, -0.06))}"/>`

/** The light on a round body of this colour: a paint for upright (x) or lying (y) cylinders. */
const round = (way, colour) =>
  fade(way, shade(colour, -0.18), shade(colour, 0.45), colour, shade(colour, -0.12), shade(colour, -0.32))

/**
 * The last two digits of the colours are their opacity: 40 % in the centre, 20 % halfway and none
 * at the rim, which gives a soft edge without a filter. Draw it before the thing that stands on
 * it.
 */
const shadow = (x, y, rx, ry) =>
  `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${fade('r', '#2a394866', '#2a394833', '#2a394800')}"/>`

// ---- Glyphs: one set on a grid of 24 for tab icons, shortcuts and service tiles ----
// `body` is what a solid glyph fills, `detail` lies on the body, `line` beside it.

const sheet = 'M6.5 3.5h8L19 8v10.5a2 2 0 0 1-2 2H6.5a2 2 0 0 1-2-2v-13a2 2 0 0 1 2-2z'
/**
 * The keys are the names by which glyph and the tables of icons further down choose a drawing.
 * detail and line may be missing, and a glyph such as fan or bolt consists of its body alone.
 */
const glyphs = {
  home: { body: 'M4 10.8 12 4l8 6.8v7.7a2 2 0 0 1-2 2H6a2 2 0 0 1-2-2z', detail: 'M9.5 20v-5.5h5V20' },
  roller: { body: 'M4 4h13.5v5.5H4zM10 15h3.5v5.5H10z', line: 'M17.5 6.8h3V12h-8.7v3' },
  toolbox: {
    body: 'M5.5 8.5h13a2 2 0 0 1 2 2V18a2 2 0 0 1-2 2h-13a2 2 0 0 1-2-2v-7.5a2 2 0 0 1 2-2z',
    detail: 'M4 13.5h5.5m5 0H20M9.5 12h5v3h-5z',
    line: 'M8.5 8.5V7A2.5 2.5 0 0 1 11 4.5h2A2.5 2.5 0 0 1 15.5 7v1.5',
  },
  headset: {
    body: 'M5 13h2.5v6H5a1.5 1.5 0 0 1-1.5-1.5v-3A1.5 1.5 0 0 1 5 13zM19 13h-2.5v6H19a1.5 1.5 0 0 0 1.5-1.5v-3A1.5 1.5 0 0 0 19 13z',
    line: 'M5 13v-2a7 7 0 0 1 14 0v2M18.5 19v.3a2.2 2.2 0 0 1-2.2 2.2H13',
  },
  rules: { body: sheet, detail: 'M8.5 9h3m-3 3.7h6.5m-6.5 3.7h6.5' },
  report: {
    body: 'M6 5.5h12a2 2 0 0 1 2 2v11a2 2 0 0 1-2 2H6a2 2 0 0 1-2-2v-11a2 2 0 0 1 2-2z',
    detail: 'M4.5 10h15M9 15l2.2 2.2 4-4',
    line: 'M8.5 3.5v3.5m7-3.5v3.5',
  },
  truck: {
    body: 'M3.8 17.5H2.5V6H14v11.5h-3.8a3.2 3.2 0 0 0-6.4 0zM14 9.5h4l3.5 3.5v4.5h-.8a3.2 3.2 0 0 0-6.1 0H14z',
    line: 'M7.8 18.2a.8.8 0 1 1-1.6 0 .8.8 0 0 1 1.6 0zM18.5 18.2a.8.8 0 1 1-1.6 0 .8.8 0 0 1 1.6 0z',
  },
  receipt: {
    body: 'M5.5 3.5h13v17l-2.2-1.5-2.1 1.5-2.2-1.5-2.2 1.5-2.1-1.5-2.2 1.5z',
    detail: 'M9.3 7l2.7 3.5 2.7-3.5M12 10.5v5M9.5 11.2h5m-5 2.5h5',
  },
  cap: {
    body: 'M12 4.5 2.5 9l9.5 4.5L21.5 9zM6.5 11v5c0 1.6 2.5 3 5.5 3s5.5-1.4 5.5-3v-5L12 13.5z',
    detail: 'M6.5 11l5.5 2.5 5.5-2.5',
    line: 'M21.5 9v5.5',
  },
  bulb: {
    body: 'M9 16.5c0-2-3.5-3.3-3.5-7a6.5 6.5 0 0 1 13 0c0 3.7-3.5 5-3.5 7z',
    line: 'M9.5 19h5m-4 2h3',
  },
  drop: {
    body: 'M12 3c4 4.6 6.5 7.7 6.5 11a6.5 6.5 0 0 1-13 0c0-3.3 2.5-6.4 6.5-11z',
    detail: 'M9 14.5a3 3 0 0 0 3 3',
  },
  fan: {
    body: 'M12 12c-4-2-4.5-8 0-8.5 4 .5 3 6 0 8.5zM12 12c3.7-2.5 9 .3 7.3 4.5-2.4 3.2-6.7-.4-7.3-4.5zM12 12c.3 4.5-4.7 7.7-7.4 4-1.6-3.7 3.6-5.6 7.4-4z',
  },
  camera: {
    body: 'M4 7.5h3.5L9 5h6l1.5 2.5H20a1 1 0 0 1 1 1V18a1 1 0 0 1-1 1H4a1 1 0 0 1-1-1V8.5a1 1 0 0 1 1-1z',
    detail: 'M15.5 13a3.5 3.5 0 1 1-7 0 3.5 3.5 0 0 1 7 0z',
  },
  lock: { body: 'M5.5 10.5h13V20h-13z', detail: 'M12 14v2.5', line: 'M8 10.5V8a4 4 0 0 1 8 0v2.5' },
  seat: { body: 'M7 3.5h10V12H7zM5 12h14v4H5z', line: 'M7 16v4.5m10-4.5v4.5' },
  cart: {
    body: 'M5.5 7h15l-1.9 8H7.2z',
    line: 'M2.5 4h2.4l.6 3M9.8 19.3a.8.8 0 1 1-1.6 0 .8.8 0 0 1 1.6 0zM17.8 19.3a.8.8 0 1 1-1.6 0 .8.8 0 0 1 1.6 0z',
  },
  person: {
    body: 'M16 8a4 4 0 1 1-8 0 4 4 0 0 1 8 0zM4.5 20.5c0-4 3.2-6 7.5-6s7.5 2 7.5 6z',
  },
  wrench: {
    body: 'M19.8 7.2a5 5 0 0 1-6.5 6L7.2 19.3a2.1 2.1 0 0 1-3-3l6.1-6.1a5 5 0 0 1 6-6.5L13.2 6.8l.7 2.8 2.8.7z',
  },
  bolt: { body: 'M13.5 3 5.5 13.5h5.5L10 21l8.5-11H13z' },
  network: {
    body: 'M9 3.5h6v5H9zM3.5 15.5h6v5h-6zM14.5 15.5h6v5h-6z',
    line: 'M12 8.5V12m-5.5 3.5V12h11v3.5',
  },
  screen: {
    body: 'M5 4.5h14a1.5 1.5 0 0 1 1.5 1.5v9a1.5 1.5 0 0 1-1.5 1.5H5A1.5 1.5 0 0 1 3.5 15V6A1.5 1.5 0 0 1 5 4.5z',
    detail: 'M7.5 12.5l3-3 2.5 2 3.5-3.5',
    line: 'M12 16.5v4m-3.5 0h7',
  },
  shield: {
    body: 'M12 3l7.5 2.7v5.5c0 4.6-3 7.8-7.5 9.8-4.5-2-7.5-5.2-7.5-9.8V5.7z',
    detail: 'M8.7 12l2.4 2.4 4.3-4.5',
  },
  sparkle: {
    body: 'M10.5 4l1.8 5.2L17.5 11l-5.2 1.8L10.5 18l-1.8-5.2L3.5 11l5.2-1.8zM18 14.5l.9 2.6 2.6.9-2.6.9-.9 2.6-.9-2.6-2.6-.9 2.6-.9z',
  },
  tag: { body: 'M3.5 4.5v7l9 9 8-8-9-9h-7z', detail: 'M9 8.8a.5.5 0 1 1-1 0 .5.5 0 0 1 1 0zM11 15l4.5-4.5' },
  flame: {
    body: 'M12.5 3c.5 3.5 5.5 6 5.5 11a6 6 0 0 1-12 .3c0-2.3 1.2-3.8 2.3-5 .3 1.5 1 2.2 1.9 2.5C10 8.5 10.5 5.5 12.5 3z',
  },
  thumb: {
    body: 'M8 10.5l3.7-7c1.6 0 2.5 1.2 2.2 2.8l-.6 3.2h5.2a2 2 0 0 1 2 2.4l-1.2 6.5a2 2 0 0 1-2 1.6H8zM3.5 10.5H8V20H3.5z',
    detail: 'M8 11v8.5',
  },
  heart: {
    body: 'M12 20C5.5 15.5 3.5 12.3 3.5 9A4.6 4.6 0 0 1 12 6.6 4.6 4.6 0 0 1 20.5 9c0 3.3-2 6.5-8.5 11z',
  },
  contract: { body: sheet, detail: 'M8.5 9h3m-3 3.5h6.5M15.5 17a1.2 1.2 0 1 1-2.4 0 1.2 1.2 0 0 1 2.4 0z' },
  box: { body: 'M12 3l8.5 4.5v9L12 21l-8.5-4.5v-9z', detail: 'M4 7.8l8 4.2 8-4.2M12 12v8.5' },
  clock: { body: 'M20.5 12a8.5 8.5 0 1 1-17 0 8.5 8.5 0 0 1 17 0z', detail: 'M12 7v5.2l3.4 2' },
  growth: { body: 'M4 14h4v6H4zM10 10.5h4V20h-4zM16 7h4v13h-4z', line: 'M4 9.5l5-4 3 1.5L17 3.5m-3 0h3v2.7' },
  star: { body: 'M12 3.2l2.7 5.6 6.1.8-4.5 4.2 1.2 6.1-5.5-3-5.5 3 1.2-6.1-4.5-4.2 6.1-.8z' },
  gift: {
    body: 'M5 11.5h14v9H5zM3.5 7.5h17v4h-17z',
    detail: 'M5 11.5h14M12 8v12.5',
    line: 'M12 7.5C9 7.5 7 6.5 7.5 4.8 8 3 11 3.5 12 7.5c1-4 4-4.5 4.5-2.7.5 1.7-1.5 2.7-4.5 2.7z',
  },
}

/**
 * Where no colour for the detail is given, it takes the stroke's. That suits an outlined icon, but
 * on a body filled with the colour of its stroke the detail would vanish, so the filled styles in
 * that colour name another, such as white.
 */
const glyph = (name, { fill = 'none', stroke, detail = stroke, weight = 1.7 }) => {
  // A glyph without this part passes undefined, and nothing is drawn for it.
  const part = (d, colour, ground = 'none') =>
    d ? `<path d="${d}" fill="${ground}" stroke="${colour}"/>` : ''
  // The glyph's path called detail is renamed here, because detail already stands for the colour
  // it is drawn in.
  const { body, detail: onBody, line } = glyphs[name]
  // The order makes the layers: the line lies lowest, so the filled body covers its ends where the
  // two meet, and the detail comes last to stay visible on the body.
  return `<g stroke-width="${weight}" stroke-linecap="round" stroke-linejoin="round">
    ${part(line, stroke)}${part(body, stroke, fill)}${part(onBody, detail)}</g>`
}

/** The suffix of a selected tab icon is its role set: 1 partners, 2 customers, 3 staff. */
const tabStyles = {
  '': { stroke: '#9e9e9e' },
  1: { fill: green, stroke: green, detail: white },
  2: { fill: yellow, stroke: '#4a3a08' },
  3: { fill: teal, stroke: teal, detail: white },
}

/**
 * The glyph fills the middle three fifths of the tile. At size 96 it starts 19.2 from the edge and
 * is scaled by 2.4, so its grid of 24 becomes 57.6 wide, with the same 19.2 left on the other
 * side. The detail takes the darker end of the background, as if cut out of the white.
 */
const tile = (name, colour, size) => {
  const dark = shade(colour, -0.12)
  return svg(
    size,
    size,
    `<rect width="${size}" height="${size}" rx="${size * 0.28}" fill="${fade('d', shade(colour, 0.22), dark)}"/>
    ${place(glyph(name, { fill: white, stroke: white, detail: dark, weight: 1.5 }), size * 0.2, size * 0.2, size / 40)}`,
  )
}

// ---- The brand ----

const mark = (left, right, dot) => `<g fill="none" stroke-width="15" stroke-linecap="round">
  <path d="M12 16 32 64" stroke="${left}"/><path d="M32 64 45 33" stroke="${right}"/>
  <circle cx="52" cy="14" r="8.5" fill="${dot}"/></g>`

/** The mark is the first letter of the name; the others are drawn with the same round pen. */
const logo = (letters, ...markColours) =>
  svg(
    328,
    80,
    `${mark(...markColours)}<g fill="none" stroke="${letters}" stroke-width="9" stroke-linecap="round" stroke-linejoin="round">
    <path d="M70 48h34a17 17 0 1 0-5 12M122 12v53"/>
    <path d="M140 65V31m0 13a13 13 0 0 1 26 0v21m0-21a13 13 0 0 1 26 0v21"/><circle cx="226" cy="48" r="17"/>
    <path d="M260 65V31m0 15c0-9 5-15 13-15M318 31v34"/><circle cx="301" cy="48" r="17"/></g>`,
  )

// ---- Pictures of prompts, empty lists and the like ----

const tick = (x, y, size, colour, weight) =>
  `<path d="M${x - size} ${y}l${size * 0.72} ${size * 0.72} ${size * 1.28} ${-size * 1.38}" fill="none" stroke="${colour}"
    stroke-width="${weight}" stroke-linecap="round" stroke-linejoin="round"/>`

/**
 * The figure is built from the back to the front: shoulders, neck, face and then hair. The second
 * path of the shoulders repeats their right half in a darker tone to suggest light from the left.
 */
const avatar = `<rect width="192" height="192" fill="#d9ebf0"/>
  <path d="M22 192c2-44 34-62 74-62s72 18 74 62z" fill="${teal}"/><path d="M96 192v-62c40 0 72 18 74 62z" fill="#2f95aa"/>
  <path d="M78 108h36v28a18 18 0 0 1-36 0z" fill="#eebf9f"/><circle cx="96" cy="84" r="37" fill="#f8d3b8"/>
  <path d="M58 88c-5-38 15-54 40-54 24 0 41 16 36 54-5-14-12-23-20-28-18 11-40 10-56 28z" fill="${ink}"/>`

const prompt = `<path d="M40 24h112a24 24 0 0 1 24 24v72a24 24 0 0 1-24 24h-40l-32 28v-28H40a24 24 0 0 1-24-24V48a24 24 0 0 1 24-24z" fill="${green}"/>
  <path d="M96 52v36" stroke="${white}" stroke-width="15" stroke-linecap="round"/><circle cx="96" cy="115" r="9" fill="${yellow}"/>`

/**
 * The yellow disc with the plus comes last and has a white rim, which sets it off from the green
 * card whose corner it overlaps.
 */
const register = `<rect x="10" y="30" width="158" height="120" rx="20" fill="${green}"/>
  <circle cx="56" cy="76" r="16" fill="${white}"/><path d="M28 124c0-17 12-26 28-26s28 9 28 26z" fill="${white}"/>
  <path d="M106 72h38m-38 25h22" stroke="#b9e6d5" stroke-width="9" stroke-linecap="round"/>
  <circle cx="150" cy="142" r="32" fill="${yellow}" stroke="${white}" stroke-width="8"/>
  <path d="M150 127v30m-15-15h30" stroke="#4a3a08" stroke-width="8" stroke-linecap="round"/>`

/**
 * The two ribbons come first so that the green disc hides their upper ends; the white disc then
 * leaves a ring of it, on which the tick is centred.
 */
const success = `
  <path d="M146 128l-26 82 32-12 18 26 18-70zM214 128l26 82-32-12-18 26-18-70z" fill="#0e7a56"/>
  <circle cx="180" cy="100" r="76" fill="${green}"/><circle cx="180" cy="100" r="58" fill="${white}"/>
  ${tick(180, 101, 27, green, 14)}
  <g stroke-width="9" stroke-linecap="round"><path d="M66 60l-18-10M294 60l18-10" stroke="${green}"/>
  <path d="M60 112H38m262 0h22" stroke="${white}"/><path d="M84 24 72 10m204 14 12-14" stroke="${teal}"/></g>`

/**
 * An open carton made of flat pieces, each in its own shade of grey, as the shades alone tell the
 * sides apart. The dashes of length 1 with round ends show as a dotted trail.
 */
const empty = `<ellipse cx="150" cy="190" rx="120" ry="18" fill="#eef1f4"/>
  <path d="M66 104l84 26v74l-84-26z" fill="#dde3e9"/><path d="M234 104l-84 26v74l84-26z" fill="#cdd6de"/>
  <path d="M66 104l84-24 84 24-84 26z" fill="#b3bec9"/><path d="M66 104l84 26-22 24-88-28z" fill="#eef2f5"/>
  <path d="M234 104l-84 26 22 24 88-28z" fill="#e2e8ed"/>
  <path d="M150 66c-10-14 14-20 8-34-4-10-20-6-16 4 5 12 34 6 46-10" fill="none" stroke="${mist}" stroke-width="4" stroke-dasharray="1 9" stroke-linecap="round"/>
  <path d="M188 26l18-12-4 20-6-5z" fill="${teal}"/>`

const failed = `<path d="M62 118a34 34 0 0 1 4-68 50 50 0 0 1 96-4 36 36 0 0 1 14 72z" fill="${fade('y', '#e4eaef', '#cbd5dd')}"/>
  <path d="M112 58v26" stroke="${white}" stroke-width="10" stroke-linecap="round"/><circle cx="112" cy="101" r="6" fill="${yellow}"/>`

/**
 * The eight-digit fill makes the disc 60 % opaque, so that a picture beneath it would shine
 * through. The triangle's stroke in its own colour rounds the corners.
 */
const play = `<circle cx="48" cy="48" r="44" fill="#1f232999" stroke="${white}" stroke-width="4"/>
  <path d="M40 32l26 16-26 16z" fill="${white}" stroke="${white}" stroke-width="4" stroke-linejoin="round"/>`

const notice = `<g fill="none" stroke="${ink}" stroke-width="3.5" stroke-linecap="round" stroke-linejoin="round">
  <path d="M8 19v10h7l14 9V10l-14 9z" fill="${yellow}"/><path d="M35 18c3 3 3 9 0 12m5-17c6 6 6 16 0 22"/></g>`

const search = `<g fill="none" stroke="#81878f" stroke-width="6" stroke-linecap="round"><circle cx="27" cy="27" r="17"/><path d="M40 40l14 14"/></g>`

/**
 * Drawn on a canvas of 320 by 220 and used three times: as a file of its own, enlarged by 1.06 in
 * contact and by 1.75 on a stage among the pictures about the firm. A change here shows in each of
 * them.
 */
const consultant = `<circle cx="160" cy="110" r="100" fill="${fade('y', '#e8f6f1', '#d4ece6')}"/>
  <path d="M74 204c4-40 38-58 86-58s82 18 86 58a100 100 0 0 1-172 0z" fill="${fade('y', green, '#129468')}" transform="translate(0 -24)"/>
  <path d="M144 114h32v22a16 16 0 0 1-32 0z" fill="#eebf9f"/><circle cx="160" cy="84" r="35" fill="#f8d3b8"/>
  <path d="M124 88c-4-34 14-50 36-50s40 16 36 50c-6-14-14-22-22-26-16 10-34 10-50 26z" fill="${ink}"/>
  <path d="M120 86a40 40 0 0 1 80 0" fill="none" stroke="${teal}" stroke-width="7"/>
  <rect x="111" y="78" width="16" height="28" rx="8" fill="${teal}"/><rect x="193" y="78" width="16" height="28" rx="8" fill="${teal}"/>
  <path d="M201 104c0 12-14 16-26 16" fill="none" stroke="${teal}" stroke-width="5" stroke-linecap="round"/>
  <path d="M218 22h62a14 14 0 0 1 14 14v24a14 14 0 0 1-14 14h-38l-20 16 2-16a14 14 0 0 1-14-14V36a14 14 0 0 1 8-14z" fill="${yellow}"/>
  <g fill="#4a3a08"><circle cx="234" cy="48" r="5"/><circle cx="252" cy="48" r="5"/><circle cx="270" cy="48" r="5"/></g>`

// ---- Busy animations: each draws its moment t, from 0 up to 1, on a canvas of 240 ----
// Their order is that of the file numbers, by which the screens choose them.

/** How far the time between two moments has passed, starting and ending gently. */
function between(t, start, end) {
  // The part is held between 0 and 1, then bent into a curve that is flat at both ends. A quarter
  // of the way gives 0.0625 × 2.5, about 0.16, and half the way gives 0.5. The end must lie after
  // the start, or the division fails or runs backwards.
  const part = Math.min(1, Math.max(0, (t - start) / (end - start)))
  return part * part * (3 - 2 * part)
}
/** Comes within the two moments, stays, and is gone when the loop starts again. */
const shown = (t, start, end) => between(t, start, end) - between(t, 0.9, 1)

/**
 * Strokes a path without filling it. The last argument takes further attributes as they would
 * stand in the tag, which drawn uses for its dashes and others for opacity.
 */
const pen = (d, colour = ink, weight = 6, more = '') =>
  `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${weight}" stroke-linecap="round" stroke-linejoin="round" ${more}/>`
/**
 * pathLength declares any path to be 100 long, so the first dash is the part in per cent: 0.25
 * shows the first quarter. The gap of 200 is longer than the path, hence no second dash. Near zero
 * nothing is drawn, since round ends would leave a dot even on an empty dash.
 */
const drawn = (d, part, colour, weight) =>
  part > 0.01 ? pen(d, colour, weight, `pathLength="100" stroke-dasharray="${part * 100} 200"`) : ''
/**
 * Grows a body out of the point x, y, so the body has to be drawn around its own origin, as badge
 * is. Tiny sizes are left out.
 */
const grown = (body, x, y, size) => (size > 0.02 ? place(body, x, y, size) : '')
/**
 * Turns clockwise for positive degrees, about the point x, y in the coordinates of the body and
 * not about the origin.
 */
const turned = (body, degrees, x, y) => `<g transform="rotate(${degrees} ${x} ${y})">${body}</g>`
const paper = (x, y, width, height) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="10" fill="${white}" stroke="${ink}" stroke-width="6"/>`
const badge = `<circle r="20" fill="${green}" stroke="${white}" stroke-width="5"/>${tick(0, 0, 9, white, 5.5)}`
/**
 * The ribbon hangs from the upper edge, in proportion to the size. A parcel of 50 has it start 19
 * from the left, 12 wide and 17.5 deep, so the same drawing serves the small parcel that falls and
 * the larger one that stays.
 */
const parcel = (
  x,
  y,
  size,
) => `<rect x="${x}" y="${y}" width="${size}" height="${size}" rx="5" fill="${yellow}" stroke="${ink}" stroke-width="6"/>
  ${pen(`M${x + size * 0.38} ${y}v${size * 0.35}h${size * 0.24}v${-size * 0.35}`, ink, 5)}`

/**
 * Draws a gear wheel from one outline and a hole. The hole is a disc in the colour of the pale
 * circle that moment lays behind the animations, so the wheel must stay within that circle to look
 * pierced.
 */
function gear(x, y, radius, teeth, degrees, colour) {
  const step = (2 * Math.PI) / teeth
  const corner = (angle, r) => `${x + r * Math.cos(angle)} ${y + r * Math.sin(angle)}`
  // Each tooth gives four corners: two on the rim at 0.3 of a step to either side, and two at 1.25
  // times the radius at 0.17 of a step, so it narrows outwards. With 8 teeth a step is 45 degrees
  // and a tooth is 27 degrees wide at its foot. flat() below strings the corners of the teeth into
  // one line.
  const outline = Array.from({ length: teeth }, (_, i) =>
    [
      [-0.3, 1],
      [-0.17, 1.25],
      [0.17, 1.25],
      [0.3, 1],
    ].map(([turn, r]) => corner((i + turn) * step, r * radius)),
  )
  return turned(
    `<path d="M${outline.flat().join('L')}z" fill="${colour}" stroke="${colour}" stroke-width="6" stroke-linejoin="round"/>
    <circle cx="${x}" cy="${y}" r="${radius * 0.4}" fill="${pale}"/>`,
    degrees,
    x,
    y,
  )
}

/**
 * Draws the first part of a written line and a quill at its end. The part runs from 0 to 1, and
 * the line is cut into 60 pieces, so 0.5 draws 30 pieces through 31 points.
 */
const signature = (part) => {
  // A sine wave from x 74 to 158 whose swing shrinks from 14 to 6 while it climbs by 8, so it
  // looks like handwriting that runs out. The result is one text with a blank between x and y,
  // ready for a path.
  const point = (p) => `${74 + 84 * p} ${140 + (14 - 8 * p) * Math.sin(p * 19) - 8 * p}`
  const steps = Math.round(part * 60)
  const path = `M${Array.from({ length: steps + 1 }, (_, i) => point(i / 60)).join('L')}`
  const quill = `<path d="M0 0l6-17 26-40 13 8-26 40z" fill="${yellow}" stroke="${ink}" stroke-width="5" stroke-linejoin="round"/>`
  // The quill stands at the same point at which the line ends, so both use steps / 60 and not the
  // part itself. At 0 there is no line yet and the quill waits at the start.
  return `${steps ? pen(path, teal, 5) : ''}${place(quill, ...point(steps / 60).split(' '))}`
}

/**
 * The place in this list decides the number of the file, counted from 1, so a new animation goes
 * at the end; one put in between would shift those after it. The functions' names serve the reader
 * and are not used to choose.
 */
const animations = [
  function memberCard(t) {
    // The three lines of text start one after another, at 0, 0.2 and 0.3 of the loop, and the
    // badge follows from 0.5. They are gone together at the end, because shown takes its leave
    // between 0.9 and 1 whatever its start.
    return `${paper(58, 76, 124, 88)}<circle cx="92" cy="108" r="12" fill="${teal}"/>
      <path d="M72 144c0-12 8-18 20-18s20 6 20 18z" fill="${teal}"/>
      ${drawn('M126 104h36', shown(t, 0, 0.25), ink, 6)}${drawn('M126 122h26', shown(t, 0.2, 0.4), mist, 6)}
      ${drawn('M126 140h32', shown(t, 0.3, 0.5), mist, 6)}${grown(badge, 180, 160, shown(t, 0.5, 0.7))}`
  },
  function shoppingBag(t) {
    // The parcel falls from y 30 to 120 and is drawn before the bag, whose front hides it on the
    // way in. Once the fall is complete it is left out.
    const fall = between(t, 0.05, 0.4)
    // The bag gives way by 5 just before the parcel has landed, from 0.36 to 0.44, and comes back
    // more slowly until 0.6. The difference of two curves is 0 before and after, so it rests
    // otherwise.
    const dip = 5 * (between(t, 0.36, 0.44) - between(t, 0.44, 0.6))
    return `${fall < 1 ? parcel(102, 30 + 90 * fall, 36) : ''}
      ${place(
        `<path d="M66 102h108l8 74a8 8 0 0 1-8 9H66a8 8 0 0 1-8-9z" fill="${white}" stroke="${ink}" stroke-width="6" stroke-linejoin="round"/>
      ${pen('M96 122v-2m48 2v-2M96 122c0 32 48 32 48 0', green)}`,
        0,
        dip,
      )}${grown(badge, 176, 176, shown(t, 0.5, 0.68))}`
  },
  function cardPayment(t) {
    // One value moves the card both ways: it goes 8 to the right and 5 up during the first quarter
    // and returns in the last tenth, so the loop closes without a jump.
    const reach = shown(t, 0, 0.25)
    // The waves come one by one, at 0.25, 0.33 and 0.41, and vanish together at 0.58, the moment
    // at which the display turns green and shows its tick.
    const waves = times(3, (i) =>
      t > 0.25 + i * 0.08 && t < 0.58
        ? pen(`M${118 - i * 9} ${88 - i * 5}q${-9 - i * 2} ${16 + i * 5} 0 ${32 + i * 10}`, teal, 5)
        : '',
    )
    return `${paper(126, 62, 62, 116)}<rect x="138" y="76" width="38" height="28" rx="4" fill="${t > 0.58 && t < 0.94 ? green : mist}"/>
      ${t > 0.58 && t < 0.94 ? tick(157, 90, 8, white, 5) : ''}
      ${times(9, (i) => `<circle cx="${143 + (i % 3) * 14}" cy="${122 + Math.floor(i / 3) * 16}" r="4" fill="${ink}"/>`)}${waves}
      ${place(turned(`<rect x="30" y="110" width="66" height="44" rx="7" fill="${yellow}" stroke="${ink}" stroke-width="6"/>${pen('M32 125h62', ink, 7)}`, -12, 63, 132), 6 + 8 * reach, -5 * reach)}`
  },
  function parcelReturns(t) {
    // The arrow makes one whole turn against the clock, so its last position is its first. The
    // parcel is outside the turned group and stays upright.
    return `${parcel(94, 96, 52)}${turned(
      `${pen('M120 62a58 58 0 1 1-55 39', teal, 7)}${pen('M51 113l14-14 15 12', teal, 7)}`,
      -360 * between(t, 0, 1),
      120,
      120,
    )}`
  },
  function fileRises(t) {
    // The arrow rises twice in a loop, as t * 2 is cut back to its fraction. Its opacity follows
    // half a sine wave and is 0 at both ends of the rise, which hides the jump from the top back
    // to the bottom.
    const lift = (t * 2) % 1
    return `<path d="M72 56h66l32 32v90a8 8 0 0 1-8 8H72a8 8 0 0 1-8-8V64a8 8 0 0 1 8-8z" fill="${white}" stroke="${ink}" stroke-width="6" stroke-linejoin="round"/>
      ${pen('M138 58v30h30M84 84h30')}${pen('M92 166h50', mist)}
      ${place(pen('M117 146v-30m-13 12 13-13 13 13', green, 8, `opacity="${Math.sin(lift * Math.PI)}"`), 0, 8 - 20 * lift)}`
  },
  function receiptPrints(t) {
    // The paper starts 92 too high and slides down to its place in the first half. The inner svg
    // begins at the slot and cuts off what is above it, so the paper seems to come out.
    const length = 92 * between(t, 0, 0.5)
    // Shortens the window through which the paper is seen, so that near the end it disappears from
    // the bottom up without moving.
    const leave = 130 * between(t, 0.86, 1)
    return `<svg x="60" y="84" width="120" height="${130 - leave}" viewBox="60 84 120 ${130 - leave}">
      ${place(
        `<path d="M78 60v116l10-7 11 7 10-7 11 7 11-7 10 7 11-7 10 7V60z" fill="${white}" stroke="${ink}" stroke-width="5" stroke-linejoin="round"/>
        ${pen('M94 104h30M94 122h52M94 140h42', mist, 6)}${pen('M136 104h10', green, 6)}`,
        0,
        length - 92,
      )}</svg>${pen('M58 84h124', ink, 12)}${grown(badge, 166, 160, between(t, 0.55, 0.7) - between(t, 0.8, 0.88))}`
  },
  function gears(t) {
    // The wheels turn against each other by exactly one tooth in a loop: 45 degrees for 8 teeth
    // and 60 for 6. The last position therefore looks like the first, and the teeth pass at the
    // same rate. Change the teeth and the angle together.
    return `${gear(100, 132, 30, 8, t * 45, ink)}${gear(142, 90, 22, 6, 45 - t * 60, teal)}`
  },
  function paintRoller(t) {
    // The roller goes from 72 down to 134 and back, resting briefly at the turn. The green ends at
    // y + 6, beneath the roller, which covers y - 12 to y + 12, so its edge stays hidden. On the
    // way back the green shrinks again.
    const y = 72 + 62 * (between(t, 0, 0.48) - between(t, 0.52, 1))
    return `<rect x="54" y="58" width="132" height="108" rx="10" fill="${white}"/>
      <rect x="70" y="66" width="66" height="92" rx="6" fill="${mist}"/><rect x="70" y="66" width="66" height="${y - 60}" rx="6" fill="${green}"/>
      ${pen(`M136 ${y}h20v26h-53v14`)}<rect x="66" y="${y - 12}" width="74" height="24" rx="8" fill="${yellow}" stroke="${ink}" stroke-width="6"/>
      ${pen(`M103 ${y + 44}v18`, ink, 12)}`
  },
  function signing(t) {
    // The signature is written between 0.05 and 0.75. In the last tenth shown falls back to 0, so
    // the line shortens and the quill runs back to its start.
    return `${paper(56, 58, 128, 124)}${pen('M78 84h56M78 102h36', mist)}${pen('M76 162h88', mist, 4)}${signature(shown(t, 0.05, 0.75))}`
  },
  function gavel(t) {
    // The gavel rises until 0.35, waits, strikes at 0.52 and bounces once by 0.12 of its height.
    // The value is turned into at most 38 degrees about the end of the handle at (184, 112).
    const raise =
      between(t, 0, 0.35) - between(t, 0.42, 0.52) + 0.12 * (between(t, 0.52, 0.6) - between(t, 0.6, 0.7))
    // The lines of the blow appear just as the head comes down at 0.52 and stay until shortly
    // after the bounce has ended at 0.7.
    const knock = t > 0.52 && t < 0.74
    return `${turned(
      `${pen('M112 112h72', ink, 12)}<rect x="74" y="80" width="42" height="64" rx="8" fill="${yellow}" stroke="${ink}" stroke-width="6"/>${pen('M74 96h42m-42 32h42', ink, 5)}`,
      38 * raise,
      184,
      112,
    )}<rect x="62" y="152" width="66" height="16" rx="6" fill="${ink}"/>${pen('M50 180h90', ink, 8)}
      ${knock ? pen('M54 134l-12-8m12 22H38m98-14 12-8', teal, 6) : ''}`
  },
  function truckDrives(t) {
    // The body sits 0 or 2 lower in turn, changing each quarter of the loop. The wheels are drawn
    // outside the shifted group and keep to the road.
    const bob = t % 0.5 < 0.25 ? 0 : 2
    // One whole turn in a loop, so the wheel ends as it began; the short stroke beside the axle
    // makes the turning visible.
    const wheel = (x) =>
      turned(
        `<circle cx="${x}" cy="158" r="14" fill="${white}" stroke="${ink}" stroke-width="7"/>${pen(`M${x} 153v10`, ink, 4)}`,
        t * 360,
        x,
        158,
      )
    // The six road marks lie 36 apart and move 36 to the left in a loop, so each ends where its
    // neighbour began. The sixth starts outside the inner svg, which cuts the road off at both
    // sides, and comes in as the first leaves.
    return `${place(
      `<rect x="46" y="86" width="86" height="66" rx="7" fill="${teal}" stroke="${ink}" stroke-width="6"/>
      <path d="M132 106h28l24 24v22h-52z" fill="${white}" stroke="${ink}" stroke-width="6" stroke-linejoin="round"/>${pen('M146 118h11l10 11h-21z', ink, 4)}`,
      0,
      bob,
    )}${wheel(76)}${wheel(158)}<svg x="44" y="176" width="152" height="12" viewBox="44 176 152 12">
      ${times(6, (i) => pen(`M${50 + (i - t) * 36} 181h16`, mist, 5))}</svg>`
  },
  function ring(t) {
    // The index map hands over as the second argument sets the three arcs 120 degrees apart, and
    // one full turn brings each back to its start.
    const arc = (colour, i) =>
      turned(pen('M120 68a52 52 0 0 1 42 22', colour, 13), t * 360 + i * 120, 120, 120)
    return `<circle cx="120" cy="120" r="52" fill="none" stroke="${white}" stroke-width="13"/>${[green, yellow, teal].map(arc).join('')}`
  },
  function dots(t) {
    return [green, yellow, teal]
      .map((colour, i) => {
        // Each dot hops during half of its sine wave and rests while that is negative. The next
        // one follows 0.14 of a loop later. At height 1 it stands 40 higher and its shadow has
        // shrunk from 13 to 8.
        const height = Math.max(0, Math.sin((t - i * 0.14) * 2 * Math.PI))
        return `<ellipse cx="${78 + i * 42}" cy="152" rx="${13 - 5 * height}" ry="3.5" fill="${mist}"/>
          <circle cx="${78 + i * 42}" cy="${132 - 40 * height}" r="14" fill="${colour}"/>`
      })
      .join('')
  },
  function monthTurns(t) {
    // The leaf turns during the middle half of the loop; before and after, the page lies still.
    const lift = between(t, 0.25, 0.75)
    const month = `<rect x="64" y="94" width="112" height="84" fill="${white}"/>
      ${times(12, (i) => `<rect x="${76 + (i % 4) * 24}" y="${106 + Math.floor(i / 4) * 22}" width="15" height="13" rx="3" fill="${i === 6 ? green : mist}"/>`)}`
    // Squeezes the page towards its upper edge: that edge, at 94, is moved to 0, the height is
    // scaled, and it is moved back. At a lift of 0.25 three quarters of the height remain. The
    // same month lies beneath, so the loop ends with the picture it began with.
    const leaf = `<g transform="translate(0 94) scale(1 ${1 - lift}) translate(0 -94)">${month}${pen('M64 178h112', ink, 4)}</g>`
    return `${month}${lift > 0 && lift < 0.98 ? leaf : ''}${pen('M60 68h120v114H60z')}
      <path d="M60 68h120v26H60z" fill="${teal}" stroke="${ink}" stroke-width="6" stroke-linejoin="round"/>${pen('M90 56v20m60-20v20', ink, 8)}`
  },
  function checklist(t) {
    // The three ticks follow each other by 0.24 of the loop, the last one growing from 0.56 to
    // 0.72. The pale discs are there from the start and mark the places still open.
    return `${paper(64, 62, 112, 126)}<rect x="96" y="50" width="48" height="22" rx="7" fill="${yellow}" stroke="${ink}" stroke-width="6"/>
      ${times(3, (i) => {
        const y = 98 + i * 30
        return `${pen(`M116 ${y}h38`, mist)}<circle cx="92" cy="${y}" r="10" fill="${pale}"/>
          ${grown(`<circle r="11" fill="${green}"/>${tick(0, 0, 5, white, 4)}`, 92, y, shown(t, 0.08 + i * 0.24, 0.24 + i * 0.24))}`
      })}`
  },
  function coinsStack(t) {
    // At the end the coins shrink together, each around its own place. Each coin takes 0.2 of the
    // loop to fall and starts 0.15 after the one before, so two are in the air for a while; coin i
    // lands at 166 - 19 × i.
    const leave = 1 - between(t, 0.88, 1)
    return `${pen('M66 182h108', mist)}${times(5, (i) => {
      const fall = between(t, i * 0.15, i * 0.15 + 0.2)
      const y = 166 - i * 19 - 70 * (1 - fall)
      return fall > 0
        ? place(
            `<rect x="-38" y="-8" width="76" height="18" rx="9" fill="${yellow}" stroke="${ink}" stroke-width="5"/>${pen('M-14-2v6M0-2v6M14-2v6', ink, 3)}`,
            120,
            y,
            leave || 0.01,
          )
        : ''
    })}`
  },
]

// ---- Products, each on a canvas of 400 ----

const steel = '#c9d3db'
/**
 * The keys become the names of the files and are also what posters, banners and showcases ask for,
 * so rename them in those places too. The values are bare bodies without a background. They are
 * put together once, when the script loads, so the helpers they use must be defined above.
 */
const products = {
  'hvac-filter': `${shadow(205, 338, 150, 20)}${box(82, 92, 216, 240, 36, steel)}
    <rect x="98" y="108" width="184" height="208" fill="#e9f3f7"/>
    ${times(12, (i) => `<path d="M${98 + i * 15.33} 108h15.33v208h-15.33z" fill="${fade('x', '#b7cfdb', '#ffffff', '#d4e4ec')}"/>`)}
    <path d="M98 178h184m-184 68h184" stroke="#8ea2b0" stroke-width="4"/>
    <rect x="150" y="276" width="80" height="26" rx="4" fill="${teal}"/>${words('F7 滤网', 190, 295, 16, white, 'text-anchor="middle"')}`,
  'led-panel': `<path d="M72 196l-32 150h320l-32-150z" fill="${fade('y', '#fff3c8', '#fff3c800')}"/>
    <path d="M120 40v74m160-74v74" stroke="#8997a3" stroke-width="4"/><path d="M104 40h192" stroke="#b5c0c9" stroke-width="10" stroke-linecap="round"/>
    <path d="M96 112h208l64 84H32z" fill="${fade('y', '#dfe6eb', '#aab7c1')}"/><path d="M32 196h336v14H32z" fill="#8f9ea9"/>
    <path d="M106 120h188l50 68H56z" fill="${fade('y', '#fff7da', '#ffffff')}"/>
    <path d="M169 120l-16 68m78-68 16 68M84 152h232" stroke="#f1e4b4" stroke-width="2"/>`,
  'access-controller': `${shadow(200, 352, 92, 14)}<rect x="120" y="46" width="168" height="304" rx="26" fill="#1c252e"/>
    <rect x="112" y="42" width="168" height="304" rx="26" fill="${fade('d', '#4a5967', '#27323d')}"/>
    <rect x="126" y="58" width="140" height="190" rx="12" fill="${fade('d', '#0f6c80', '#123947')}"/>
    <circle cx="196" cy="140" r="27" fill="#8fdcea"/><path d="M150 214c2-26 18-38 46-38s44 12 46 38z" fill="#8fdcea"/>
    <path d="M142 104V88a10 10 0 0 1 10-10h14m60 0h14a10 10 0 0 1 10 10v16m0 98v16a10 10 0 0 1-10 10h-14m-60 0h-14a10 10 0 0 1-10-10v-16" fill="none" stroke="${white}" stroke-width="5" stroke-linecap="round"/>
    <circle cx="196" cy="296" r="27" fill="#1d2731" stroke="${green}" stroke-width="6"/>${tick(196, 297, 10, green, 6)}`,
  pump: `${shadow(205, 330, 160, 18)}<rect x="64" y="306" width="276" height="20" rx="4" fill="${fade('y', '#6d7c89', '#46525d')}"/>
    <path d="M190 240h110l14 66H176z" fill="#34707f"/>
    <rect x="182" y="146" width="140" height="110" rx="14" fill="${round('y', teal)}"/>
    ${times(7, (i) => `<path d="M${200 + i * 16} 152v98" stroke="#1f6b7e" stroke-width="4" opacity=".6"/>`)}
    <rect x="318" y="156" width="26" height="90" rx="10" fill="${round('y', '#4c5b68')}"/><rect x="222" y="118" width="56" height="32" rx="5" fill="${fade('y', '#5b6b78', '#3b4853')}"/>
    <rect x="160" y="174" width="28" height="54" fill="${round('y', '#9fadb8')}"/>
    <rect x="92" y="70" width="50" height="100" fill="${round('x', '#8fa0ad')}"/><rect x="78" y="62" width="78" height="18" rx="4" fill="${round('x', '#6d7f8c')}"/>
    <circle cx="117" cy="208" r="62" fill="${fade('d', '#59c4da', '#1f7f96')}"/><circle cx="117" cy="208" r="36" fill="${fade('d', '#2b8ca2', '#5cc3d8')}"/>
    ${times(6, (i) => turned(`<circle cx="117" cy="159" r="5" fill="#d8eef3"/>`, i * 60 + 30, 117, 208))}<path d="M92 264h50l12 42H80z" fill="#2b7f94"/>
    <circle cx="117" cy="208" r="12" fill="${yellow}"/>`,
  camera: `<rect x="52" y="92" width="26" height="146" rx="8" fill="${round('x', '#a9b6c0')}"/>
    <path d="M78 152h62v26H78z" fill="${round('y', '#8797a4')}"/><circle cx="146" cy="165" r="23" fill="${fade('d', '#d5dde3', '#8e9daa')}"/>
    ${turned(
      `<rect x="112" y="180" width="196" height="100" rx="24" fill="${round('y', '#e7edf1')}"/>
      <path d="M100 172h232a10 10 0 0 1 10 10v12H92v-14a8 8 0 0 1 8-8z" fill="${fade('y', '#ffffff', '#cfd8df')}"/>
      <ellipse cx="306" cy="232" rx="34" ry="50" fill="#2b3742"/><ellipse cx="310" cy="232" rx="25" ry="38" fill="${fade('d', '#566b7c', '#101820')}"/>
      <ellipse cx="313" cy="232" rx="14" ry="22" fill="${fade('d', '#58c4dc', '#123b49')}"/><ellipse cx="308" cy="221" rx="4" ry="7" fill="${white}"/>
      <circle cx="142" cy="250" r="6" fill="${green}"/>`,
      14,
      200,
      220,
    )}<path d="M346 270l46 10m-52 14 36 34" stroke="${teal}" stroke-width="6" stroke-linecap="round" opacity=".5"/>`,
  switchboard: `${shadow(210, 350, 140, 16)}${box(88, 64, 204, 280, 40, '#b9c6cf')}<rect x="102" y="78" width="176" height="252" rx="4" fill="#eef3f6"/>
    ${[104, 176].map((y) => `<rect x="116" y="${y + 24}" width="148" height="8" fill="#9fb0bc"/>${times(6, (i) => `<rect x="${117 + i * 25}" y="${y}" width="21" height="56" rx="3" fill="${fade('y', '#4f5f6d', '#303c47')}"/><rect x="${123 + i * 25}" y="${y + 15}" width="9" height="20" rx="2" fill="${i === 4 ? yellow : green}"/>`)}`).join('')}
    <path d="M128 160v16m25-16v16m25-16v16m25-16v16m25-16v16m25-16v16" stroke="${teal}" stroke-width="4"/>
    <path d="M190 252l30 52h-60z" fill="${yellow}" stroke="#3a2c00" stroke-width="5" stroke-linejoin="round"/><path d="M194 264l-10 18h12l-6 14" fill="none" stroke="#3a2c00" stroke-width="5"/>`,
  scrubber: `${shadow(200, 340, 160, 18)}<path d="M92 92l52 112" stroke="#4a5967" stroke-width="14" stroke-linecap="round"/><path d="M66 92h46" stroke="#27323d" stroke-width="18" stroke-linecap="round"/>
    <path d="M126 178h104l30-38h48a20 20 0 0 1 20 20v116H118z" fill="${fade('y', '#3fd09c', '#128a61')}"/>
    <path d="M230 178l30-38h48a20 20 0 0 1 20 20v18z" fill="${fade('y', '#ffffff', '#d5dee5')}"/><rect x="112" y="262" width="222" height="32" rx="10" fill="${fade('y', '#4f5f6d', '#2b3742')}"/>
    <circle cx="154" cy="304" r="34" fill="#27323d"/><circle cx="154" cy="304" r="15" fill="${steel}"/>
    <path d="M236 296h110l10 36H226z" fill="${teal}"/><path d="M226 332h130" stroke="#d7eef3" stroke-width="8" stroke-dasharray="5 4"/>
    <rect x="146" y="200" width="70" height="36" rx="6" fill="#0d6f4e"/><path d="M158 218h28" stroke="${yellow}" stroke-width="7" stroke-linecap="round"/>`,
  extinguisher: `${shadow(200, 354, 82, 14)}<path d="M232 92c70 0 66 60 58 150" fill="none" stroke="#27323d" stroke-width="13" stroke-linecap="round"/>
    <path d="M276 236h28l8 58h-42z" fill="#27323d"/>
    <path d="M134 168c0-36 24-50 66-50s66 14 66 50v164a18 18 0 0 1-18 18h-96a18 18 0 0 1-18-18z" fill="${fade('x', '#b32c24', '#f4796c', '#dd3f33', '#c4332a', '#8d1f19')}"/>
    <rect x="180" y="84" width="40" height="38" fill="${round('x', '#aab7c1')}"/><path d="M150 66l104-20 4 16-62 14v14h-46z" fill="#27323d"/>
    <circle cx="170" cy="104" r="17" fill="${white}" stroke="#6f7f8b" stroke-width="5"/><path d="M170 104l7-8" stroke="${green}" stroke-width="4"/>
    <rect x="134" y="206" width="132" height="84" fill="#fff6e6"/>${words('灭火器', 200, 244, 28, '#b32c24', 'text-anchor="middle" font-weight="700"')}
    <path d="M156 262h88m-88 14h60" stroke="#d9a79d" stroke-width="5"/>`,
}
/**
 * Adds the grey background for the picture of the product itself. Banners and posters take the
 * body straight from products, so that their own colours show behind it.
 */
const product = (name) =>
  svg(400, 400, `<rect width="400" height="400" fill="${fade('y', '#fbfcfd', '#e3eaef')}"/>${products[name]}`)

// ---- Rooms: everything on a wall, floor or ceiling runs towards one point ----

/**
 * A room whose back wall lies at `depth` (0 at the viewer, 1 at the vanishing point). Its planes take the two ends
 * along the way in, then the two ends across, as they would be measured at the viewer.
 */
function room(width, height, [vx, vy], depth) {
  // Moves a point towards the vanishing point by the part f. In a room of 400 by 500 with the
  // point (200, 230), the upper left corner at f 0.5 comes to (100, 115) and the lower right one
  // to (300, 365). Equal steps of f thus give equal steps on the picture.
  const at = (x, y, f) => `${x + (vx - x) * f} ${y + (vy - y) * f}`
  // Joins the corners in the order given, so they have to go round the shape; two swapped ones
  // would make it cross itself.
  const plane = (fill, ...corners) =>
    `<path d="M${corners.map((corner) => at(...corner)).join('L')}z" fill="${fill}"/>`
  const planes = {
    // A strip on a side wall: x is 0 for the left or the width for the right, f1 and f2 are its
    // near and far ends, y1 and y2 its top and bottom. Windows, doors and panels are strips of
    // this sort.
    wall: (x, f1, f2, y1, y2, fill) => plane(fill, [x, y1, f1], [x, y1, f2], [x, y2, f2], [x, y2, f1]),
    // A strip on the floor or ceiling: y is the height for the floor and 0 for the ceiling. Lamps,
    // carpets and floor markings are made of it.
    level: (y, f1, f2, x1, x2, fill) => plane(fill, [x1, y, f1], [x2, y, f1], [x2, y, f2], [x1, y, f2]),
    // A surface that faces the viewer at one depth, so it stays a rectangle and just gets smaller.
    // The back wall is such a one, as are things that hang on it.
    front: (f, x1, x2, y1, y2, fill) => plane(fill, [x1, y1, f], [x2, y1, f], [x2, y2, f], [x1, y2, f]),
  }
  // Draws the five sides of the room and covers the whole canvas, so it has to come before the
  // furnishings. Without a colour of its own the ceiling is the wall's mixed half with white.
  const shell = (wall, floor, ceiling = shade(wall, 0.5)) =>
    planes.level(0, 0, depth, 0, width, fade('y', shade(ceiling, -0.06), ceiling)) +
    planes.level(height, 0, depth, 0, width, fade('y', shade(floor, -0.08), shade(floor, 0.12))) +
    planes.wall(0, 0, depth, 0, height, fade('x', shade(wall, -0.04), shade(wall, -0.14))) +
    planes.wall(width, 0, depth, 0, height, fade('x', shade(wall, -0.1), shade(wall, 0.05))) +
    planes.front(depth, 0, width, 0, height, fade('y', shade(wall, 0.15), wall))
  return { ...planes, shell }
}

const plant = (x, y, size) =>
  place(
    `${times(7, (i) => turned(`<path d="M0-18c-13-20-10-48 0-64 10 16 13 44 0 64z" fill="${i % 2 ? '#2f9e75' : '#1f7f5c'}"/>`, (i - 3) * 22, 0, -18))}
    <path d="M-16-24h32L11 0h-22z" fill="${fade('x', '#ffffff', '#cdd6dd')}"/>`,
    x,
    y,
    size,
  )

/**
 * The inner svg keeps the proportions of 200 by 100, fills its window and cuts off what is left
 * over, while the bottom edge stays in view. The houses therefore stand on the lower edge in a
 * wide window as in a tall one. colours is the sky from top to bottom.
 */
const skyline = (x, y, width, height, colours) =>
  `<svg x="${x}" y="${y}" width="${width}" height="${height}" viewBox="0 0 200 100" preserveAspectRatio="xMidYMax slice">
  <path d="M0 0h200v100H0z" fill="${fade('y', ...colours)}"/>
  <path d="M0 100V58h22V40h26v26h16V28h22v38h18V48h28v18h14V34h24v30h30v36z" fill="${white}" opacity=".35"/>
  <path d="M0 100V74h34V62h22v18h30V56h20v24h36V66h26v12h32v22z" fill="${white}" opacity=".45"/></svg>`

/**
 * The origin is on the floor between the feet and the chair rises above it, so x and y say where
 * it stands, whatever its size.
 */
const chair = (x, y, size, colour) =>
  place(
    `<path d="M0-30V-6m-16 6 16-8 16 8" fill="none" stroke="#55636f" stroke-width="4" stroke-linecap="round"/>
    <rect x="-20" y="-38" width="40" height="10" rx="5" fill="${shade(colour, -0.2)}"/><rect x="-18" y="-82" width="36" height="42" rx="9" fill="${fade('y', shade(colour, 0.15), colour)}"/>`,
    x,
    y,
    size,
  )

/**
 * A desk with two screens, its origin on the floor beneath the middle. At size 1 it is 144 wide
 * and 96 high, and chairs put at the same x stand centred before or behind it.
 */
const workplace = (x, y, size) =>
  place(
    `<path d="M-62 0v-44m124 44v-44" stroke="#8a98a4" stroke-width="5"/><rect x="-72" y="-52" width="144" height="9" rx="2" fill="${fade('y', '#f0d9b5', '#d3b588')}"/>
    <path d="M-26-56h-4v-4h12v4zM30-56h-4v-4h12v4z" fill="#55636f"/><rect x="-52" y="-96" width="48" height="34" rx="3" fill="#2f3b46"/><rect x="-48" y="-92" width="40" height="26" fill="${fade('d', '#8fd6e6', teal)}"/>
    <rect x="4" y="-96" width="48" height="34" rx="3" fill="#2f3b46"/><rect x="8" y="-92" width="40" height="26" fill="${fade('d', '#8fe0c1', green)}"/>`,
    x,
    y,
    size,
  )

/**
 * Each entry returns the height of its picture and its body, on a width of 400. casePicture uses
 * both; framed and scene take the body alone and cut it to their own window.
 */
const cases = {
  'open-office'() {
    // The parts follow each other from far to near, as later shapes cover earlier ones: view and
    // window first, then the small desks at scale 0.62 with their chairs behind them, and at last
    // the large desks at 1.25 with the chairs in front.
    const r = room(400, 500, [200, 230], 0.5)
    return [
      500,
      `${r.shell('#e6ecef', '#9fb4bd')}${times(5, (i) => r.level(500, i * 0.1, i * 0.1 + 0.05, 0, 400, '#ffffff22'))}
      ${skyline(112, 138, 176, 150, ['#9fd4e6', '#e6f5f8'])}<path d="M156 138v150m44-150v150m44-150v150M112 176h176" stroke="${white}" stroke-width="4"/>
      ${times(3, (i) => r.level(0, 0.06 + i * 0.15, 0.14 + i * 0.15, 60, 150, '#ffffff') + r.level(0, 0.06 + i * 0.15, 0.14 + i * 0.15, 250, 340, '#ffffff'))}
      ${times(7, (i) => r.wall(0, 0.06 + i * 0.05, 0.1 + i * 0.05, 110, 350, i % 3 ? '#bfe3d6' : green))}${r.wall(400, 0.1, 0.4, 110, 340, '#ffffff88')}${r.wall(400, 0.24, 0.255, 110, 340, white)}
      ${chair(150, 336, 0.7, teal)}${chair(250, 336, 0.7, teal)}${workplace(150, 352, 0.62)}${workplace(250, 352, 0.62)}
      ${plant(366, 404, 0.85)}${shadow(200, 462, 180, 22)}${workplace(104, 462, 1.25)}${workplace(300, 462, 1.25)}${chair(108, 484, 1.35, yellow)}${chair(296, 484, 1.35, yellow)}
      `,
    ]
  },
  'plant-room'() {
    // Just the room and the strips on its floor and ceiling follow the perspective. Pipes, tanks
    // and cabinet are placed in plain coordinates of the canvas, so they do not move along if the
    // vanishing point or depth changes.
    const r = room(400, 360, [210, 150], 0.45)
    // A tank centred on x, with a shadow, legs, body and gauge. The height is fixed, so the tanks
    // stand in one row.
    const tank = (
      x,
      colour,
    ) => `${shadow(x, 300, 52, 10)}<path d="M${x - 24} 268v30m48-30v30" stroke="#55636f" stroke-width="8"/>
      <rect x="${x - 38}" y="130" width="76" height="146" rx="30" fill="${round('x', colour)}"/><path d="M${x - 38} 176h76m-76 54h76" stroke="${shade(colour, -0.25)}" stroke-width="3"/>
      <circle cx="${x}" cy="203" r="13" fill="${white}" stroke="#55636f" stroke-width="4"/><path d="M${x} 203l6-7" stroke="#d8483c" stroke-width="3"/>`
    // Draws the same path three times, each narrower: a dark stroke of 17, the colour at 12 and a
    // light one of 3. The dark rim and the light in the middle make the flat line look round.
    const pipe = (d, colour) =>
      `<g fill="none" stroke-linejoin="round"><path d="${d}" stroke="${shade(colour, -0.25)}" stroke-width="17"/><path d="${d}" stroke="${colour}" stroke-width="12"/><path d="${d}" stroke="${shade(colour, 0.5)}" stroke-width="3"/></g>`
    return [
      360,
      `${r.shell('#dfe6ea', '#5fae93')}${r.level(360, 0, 0.45, 20, 32, yellow)}${r.level(360, 0, 0.45, 368, 380, yellow)}
      ${times(2, (i) => r.level(0, 0.1 + i * 0.18, 0.2 + i * 0.18, 150, 260, white))}
      ${pipe('M0 66h112v76M400 50H236v92', teal)}${pipe('M0 98h86v50M400 84H268v60', '#e98b3a')}${pipe('M112 100h124', green)}
      ${tank(100, '#b8c6d0')}${tank(250, '#8fc7d6')}${box(318, 150, 52, 146, 16, '#8b9aa6')}
      <rect x="326" y="162" width="36" height="24" rx="3" fill="#1f2b35"/><path d="M330 178l7-7 6 4 10-8" fill="none" stroke="${green}" stroke-width="3"/>
      <circle cx="334" cy="202" r="5" fill="${green}"/><circle cx="350" cy="202" r="5" fill="${yellow}"/>
      <circle cx="174" cy="100" r="14" fill="none" stroke="#d8483c" stroke-width="5"/><path d="M174 86v28m-14-14h28" stroke="#d8483c" stroke-width="4"/>`,
    ]
  },
  corridor() {
    // The back wall lies at 0.78, much deeper than in the other rooms, which makes the corridor
    // long.
    const r = room(400, 540, [200, 230], 0.78)
    // Where the doors on the left and the windows on the right begin. Each is 0.16 long, so they
    // cover 0.08 to 0.24, 0.36 to 0.52 and 0.56 to 0.72. New values must keep that distance and
    // end before the back wall at 0.78.
    const doors = [0.08, 0.36, 0.56]
    return [
      540,
      `${r.shell('#eceff1', '#c9b79c')}${r.level(540, 0, 0.78, 120, 280, fade('y', '#2f8f72', '#4fb898'))}
      ${times(6, (i) => r.level(0, 0.05 + i * 0.12, 0.11 + i * 0.12, 150, 250, white))}
      ${doors.map((f) => r.wall(0, f, f + 0.16, 110, 540, '#a97f55') + r.wall(0, f + 0.012, f + 0.148, 122, 540, fade('x', '#d9b184', '#c0925f')) + r.wall(0, f + 0.05, f + 0.11, 170, 300, '#ffffff77') + r.wall(0, f + 0.125, f + 0.138, 330, 352, '#5c4630')).join('')}
      ${doors.map((f) => r.wall(400, f, f + 0.16, 130, 400, white) + r.wall(400, f + 0.01, f + 0.15, 140, 390, fade('y', '#a9dbe9', '#e9f6f9'))).join('')}
      ${r.wall(400, 0, 0.78, 440, 456, teal)}${r.front(0.78, 60, 340, 120, 540, fade('y', '#bfe6f0', '#ffffff'))}${r.front(0.78, 194, 206, 120, 540, '#8fa1ad')}
      <rect x="166" y="150" width="68" height="24" rx="4" fill="${green}"/>${words('安全出口', 200, 167, 13, white, 'text-anchor="middle" font-weight="700"')}
      ${plant(318, 480, 1.2)}`,
    ]
  },
  'meeting-room'() {
    const r = room(400, 420, [200, 170], 0.42)
    // A row of three chairs along one side of the table, the farthest first so that nearer ones
    // cover it. From x 52 the chair at 0.36 comes to about (105, 328) at size 0.82, and the one at
    // 0.12 to about (70, 376) at 1.27.
    const seats = (x, colour) =>
      [0.36, 0.26, 0.12].map((f) => chair(x + (200 - x) * f, 400 - 200 * f, 1.5 - 1.9 * f, colour)).join('')
    return [
      420,
      `${r.shell('#d9e2e7', '#7f8f9b')}${r.wall(0, 0.02, 0.4, 0, 420, fade('x', '#2c7f92', '#3aa7bd'))}${times(8, (i) => r.wall(0, 0.04 + i * 0.046, 0.05 + i * 0.046, 0, 420, '#ffffff33'))}
      ${r.wall(400, 0.05, 0.38, 60, 330, fade('y', '#bfe6f0', '#ffffff'))}${r.wall(400, 0.2, 0.212, 60, 330, white)}
      <path d="M116 62h168l-14 18H130z" fill="#fffbe8" stroke="${yellow}" stroke-width="3"/>
      <rect x="118" y="98" width="164" height="94" rx="5" fill="#1f2b35"/><rect x="124" y="104" width="152" height="82" rx="2" fill="${fade('d', '#14495a', '#0f2d3a')}"/>
      ${times(5, (i) => `<rect x="${138 + i * 13}" y="${164 - i * 8}" width="8" height="${12 + i * 8}" fill="${i === 4 ? yellow : teal}"/>`)}
      <circle cx="238" cy="142" r="20" fill="none" stroke="${green}" stroke-width="9" stroke-dasharray="84 42"/><circle cx="200" cy="92" r="3" fill="${green}"/>
      ${seats(52, '#465665')}${seats(348, '#465665')}${shadow(200, 392, 150, 24)}
      <path d="M142 226h116l58 122H84z" fill="${fade('y', '#e2c59a', '#f5e3c6')}"/><path d="M84 348h232v14H84z" fill="#b9986a"/><path d="M176 362h48v30h-48z" fill="#55636f"/>
      <path d="M186 240h28l4 14h-36zM118 306l10-26h30l-6 26zM248 306l-6-26h30l10 26z" fill="#3b4853"/>`,
    ]
  },
  reception() {
    // The back wall carries the sign, so the green surface and its 14 slats are drawn at the depth
    // of the wall, 0.36. Mark and lettering follow in plain coordinates and have to be moved by
    // hand if that depth changes.
    const r = room(400, 460, [200, 200], 0.36)
    return [
      460,
      `${r.shell('#ece7df', '#d8d2c8')}${r.level(460, 0, 0.36, 90, 310, '#ffffff55')}
      ${r.front(0.36, 20, 380, 30, 460, fade('y', '#1b7f5f', '#0f5f46'))}${times(14, (i) => r.front(0.36, 30 + i * 26, 33 + i * 26, 30, 460, '#ffffff18'))}
      ${place(mark(white, '#9fe0c8', yellow), 170, 104, 0.9)}${words('服务中心', 200, 202, 22, white, 'text-anchor="middle" letter-spacing="6"')}
      ${[110, 200, 290].map((x) => `<path d="M${x} 0v44" stroke="#55636f" stroke-width="3"/><path d="M${x - 20} 64c0-26 40-26 40 0z" fill="${yellow}"/><ellipse cx="${x}" cy="64" rx="20" ry="4" fill="#fff7dc"/>`).join('')}
      ${shadow(200, 392, 170, 22)}<path d="M62 268h276l22 18H40z" fill="#f7efe2"/><path d="M40 286h320v14H40z" fill="#d3b588"/>
      <path d="M50 300h300v88H50z" fill="${fade('y', '#ffffff', '#e2dcd2')}"/>${times(19, (i) => `<path d="M${64 + i * 15} 306v76" stroke="#d8cfc0" stroke-width="3"/>`)}<path d="M50 384h300" stroke="${yellow}" stroke-width="5"/>
      <rect x="232" y="232" width="62" height="40" rx="4" fill="#2f3b46"/><path d="M258 272h10v8h-10z" fill="#2f3b46"/>${plant(96, 284, 0.6)}${plant(346, 436, 1.2)}`,
    ]
  },
  pantry() {
    // At a depth of 0.3 the back wall reaches from (60, 51) to (340, 317). Cupboards and window
    // are placed by these bounds in plain coordinates, and the stools come last because they stand
    // in front of the counter.
    const r = room(400, 380, [200, 170], 0.3)
    return [
      380,
      `${r.shell('#f3ede2', '#c99f6c')}${times(7, (i) => r.level(380, 0, 0.3, i * 62, i * 62 + 2, '#8a623a44'))}
      <rect x="66" y="70" width="150" height="62" rx="3" fill="${fade('y', '#3fb9a0', '#2a9a83')}"/><path d="M141 70v62" stroke="#1f7d6a" stroke-width="3"/><path d="M130 118v8m22-8v8" stroke="${white}" stroke-width="3"/>
      ${skyline(240, 66, 92, 100, ['#a9dbe9', '#eaf6f9'])}<path d="M240 66h92v100h-92zM286 66v100" fill="none" stroke="${white}" stroke-width="5"/>
      <path d="M58 204h284l16 14H42z" fill="${white}"/><path d="M42 218h316v10H42z" fill="#d5dde3"/><path d="M50 228h300v80H50z" fill="${fade('y', '#3fb9a0', '#23836f')}"/><path d="M125 232v72m75-72v72m75-72v72" stroke="#1f7d6a" stroke-width="3"/>
      <rect x="86" y="150" width="58" height="58" rx="6" fill="${fade('x', '#55636f', '#2f3b46')}"/><rect x="96" y="176" width="38" height="26" fill="#1a232b"/><path d="M108 190h14v12h-14z" fill="${white}"/><circle cx="98" cy="162" r="4" fill="${green}"/><circle cx="112" cy="162" r="4" fill="${yellow}"/>
      <path d="M168 192h18v16h-18zM192 192h18v16h-18z" fill="${yellow}"/>${plant(308, 212, 0.6)}
      ${[96, 200, 304].map((x) => `${shadow(x, 362, 32, 7)}<path d="M${x - 14} 360l6-58m22 58-6-58m-18 34h20" stroke="#55636f" stroke-width="5"/><rect x="${x - 24}" y="290" width="48" height="14" rx="7" fill="${yellow}"/>`).join('')}`,
    ]
  },
  rooftop() {
    // One cooling unit with its origin at the upper left corner of the front. The five blades are
    // one shape turned by 72 degrees each around the hub.
    const unit = (x, y, size) =>
      place(
        `${shadow(54, 96, 66, 8)}${box(0, 0, 100, 92, 30, '#cfd8df')}<circle cx="50" cy="46" r="35" fill="#7f8f9b"/><circle cx="50" cy="46" r="30" fill="#34424e"/>
        ${times(5, (i) => turned(`<path d="M50 46c4-14 16-18 22-12-2 10-12 14-22 12z" fill="#a9b8c3"/>`, i * 72, 50, 46))}<circle cx="50" cy="46" r="6" fill="${teal}"/>`,
        x,
        y,
        size,
      )
    // A leaning panel whose lower edge lies 22 to the left of its upper one. The grid lines are
    // slanted alike, so change both together.
    const solar = (
      x,
      y,
    ) => `<path d="M${x + 26} ${y + 42}v22m66-22v22" stroke="#7f8f9b" stroke-width="5"/><path d="M${x + 22} ${y}h92L${x + 96} ${y + 50}H${x}z" fill="${fade('d', '#3f7fb5', '#1c3f66')}"/>
      <path d="M${x + 15} ${y + 17}h94M${x + 8} ${y + 34}h94M${x + 52} ${y}l-20 50M${x + 84} ${y}L${x + 64} ${y + 50}" stroke="#a9cbe6" stroke-width="2"/>`
    return [
      320,
      `${skyline(0, 0, 400, 200, ['#7cc4dd', '#d9eff5'])}<circle cx="330" cy="46" r="22" fill="#ffe6a1"/>
      <path d="M0 176h400v144H0z" fill="${fade('y', '#c3ccd2', '#98a6b0')}"/><path d="M0 160h400v18H0z" fill="#e4eaee"/>
      ${solar(26, 150)}${solar(140, 150)}${solar(254, 150)}${unit(34, 222, 0.8)}${unit(158, 222, 0.8)}${unit(282, 222, 0.8)}
      <path d="M0 308h400" stroke="${teal}" stroke-width="8"/>`,
    ]
  },
  storefront() {
    // A street front seen straight on, so no room is needed. The light on the pavement comes last
    // and fades to nothing, which lets the ground show through.
    return [
      480,
      `${skyline(0, 0, 400, 404, ['#2c4a6e', '#f2a97f'])}<path d="M0 404h400v76H0z" fill="${fade('y', '#5b6874', '#3c4853')}"/><path d="M0 404h400v10H0z" fill="#97a5b0"/>
      <path d="M36 96h328v312H36z" fill="${fade('y', '#44525f', '#2e3a45')}"/><path d="M22 84h356v16H22z" fill="#5d6d7a"/>
      ${[0, 1, 2, 3].map((i) => `<rect x="${56 + i * 76}" y="118" width="60" height="52" rx="2" fill="${i === 2 ? '#4a5f70' : fade('y', '#ffe7ab', '#ffca66')}"/>`).join('')}
      <path d="M28 190h344v58H28z" fill="${fade('y', '#1fbf86', '#128a61')}"/><path d="M28 248h344v5H28z" fill="${yellow}"/>
      ${place(mark(white, '#c4f0df', yellow), 58, 198, 0.54)}${words('城市服务中心', 220, 229, 30, white, 'text-anchor="middle" font-weight="700" letter-spacing="4"')}
      <path d="M50 262h300v146H50z" fill="${fade('y', '#fff0c9', '#ffd98a')}"/>
      ${chair(104, 404, 0.9, teal)}${plant(316, 406, 0.9)}<path d="M72 292h60v36H72z" fill="${white}" opacity=".7"/><path d="M268 292h60v36h-60z" fill="${white}" opacity=".7"/>
      <path d="M150 262v146m100-146v146M200 262v146" stroke="#44525f" stroke-width="7"/><path d="M190 330v26m20-26v26" stroke="#44525f" stroke-width="5" stroke-linecap="round"/>
      <path d="M50 408h300l30 44H20z" fill="${fade('y', '#ffd98a66', '#ffd98a00')}"/>`,
    ]
  },
}
/**
 * The method returns the pair of height and body, and the height becomes that of the file, so
 * pictures of cases differ in height but share the width of 400.
 */
const casePicture = (name) => {
  const [height, body] = cases[name]()
  return svg(400, height, body)
}

// ---- Banners and other content of the server ----

const banner = (colours, title, line, button, buttonColours, picture) =>
  svg(
    750,
    360,
    `<rect width="750" height="360" fill="${fade('d', ...colours)}"/><circle cx="590" cy="170" r="230" fill="${white}" opacity=".1"/><circle cx="590" cy="170" r="160" fill="${white}" opacity=".1"/>
    ${picture}${words(title, 48, 140, 50, buttonColours[0], 'font-weight="700"')}${words(line, 50, 190, 25, buttonColours[0], 'opacity=".85"')}
    <rect x="48" y="226" width="168" height="54" rx="27" fill="${buttonColours[0]}"/>${words(button, 132, 262, 24, buttonColours[1], 'text-anchor="middle" font-weight="700"')}`,
  )

/**
 * Shows part of a case in a white frame 8 wide with round corners. The clip path has a fixed id,
 * so a drawing can hold one such frame. The scaled case has to cover the window: at 0.66 the
 * meeting room is 264 by 277, enough for 262 by 256.
 */
const framed = (
  name,
  x,
  y,
  width,
  height,
  scale,
) => `<clipPath id="frame"><rect x="${x}" y="${y}" width="${width}" height="${height}" rx="22"/></clipPath>
  <rect x="${x - 8}" y="${y - 8}" width="${width + 16}" height="${height + 16}" rx="30" fill="${white}"/><g clip-path="url(#frame)">${place(cases[name]()[1], x, y, scale)}</g>`

/**
 * These are functions, called once each when the pictures are listed below; the key becomes part
 * of the file's name. The first colour of the fourth pair paints title, line and button, the
 * second the button's label.
 */
const banners = {
  maintenance: () =>
    banner(
      ['#27b98a', '#0c7a5c'],
      '企业场地维护',
      '报修 · 巡检 · 保养，一站完成',
      '立即咨询',
      [white, '#0c7a5c'],
      `${shadow(585, 318, 150, 16)}${box(470, 92, 130, 224, 46, '#e8f0f3')}${times(15, (i) => `<rect x="${484 + (i % 3) * 38}" y="${108 + Math.floor(i / 3) * 34}" width="28" height="22" rx="2" fill="${i % 4 === 1 ? yellow : '#7cc4d6'}"/>`)}
      <rect x="519" y="282" width="32" height="34" fill="#2f3b46"/>${box(614, 178, 70, 138, 28, teal)}${times(6, (i) => `<rect x="${624 + (i % 2) * 28}" y="${192 + Math.floor(i / 2) * 32}" width="20" height="20" rx="2" fill="#d8f0f5"/>`)}
      ${place(glyph('toolbox', { fill: yellow, stroke: '#d9980f', detail: '#8a5c00', weight: 1.2 }), 630, 226, 4.8)}`,
    ),
  // The two products and the box overlap on purpose and are drawn from back to front, with the box
  // last. The products come without their background, so the yellow shows between them.
  framework: () =>
    banner(
      ['#ffdc82', '#ffbf2e'],
      '年框定制产品',
      '常用耗材，按约定价稳定供货',
      '查看产品',
      ['#4a3300', '#ffdf90'],
      `${shadow(580, 322, 160, 16)}${place(products['hvac-filter'], 400, 60, 0.62)}${place(products.extinguisher, 538, 118, 0.52)}${box(494, 236, 92, 82, 26, '#d9a55f')}<path d="M530 236h20v30h-20z" fill="#f4d7a6"/>`,
    ),
  'smart-office': () =>
    banner(
      ['#2d8fa8', '#123f55'],
      '智能会议室升级',
      '灯光、投屏与预约，一键就绪',
      '了解方案',
      [white, '#123f55'],
      framed('meeting-room', 436, 52, 262, 256, 0.66),
    ),
  renewal: () =>
    banner(
      ['#f08a66', '#b9472f'],
      '新年设施焕新礼',
      '新年换新灯，办公更明亮',
      '查看活动',
      [white, '#b9472f'],
      place(products['led-panel'], 424, 30, 0.78),
    ),
}

/**
 * The product is enlarged by 1.05 to 420, starting at 96, and so stands near the middle of the
 * 600. Whatever is passed as more is drawn last and lies on top.
 */
const poster = (colours, title, line, goods, more = '') =>
  svg(
    600,
    800,
    `<rect width="600" height="800" fill="${fade('y', ...colours)}"/><circle cx="300" cy="470" r="270" fill="${white}" opacity=".1"/><circle cx="300" cy="470" r="200" fill="${white}" opacity=".12"/>
    ${words(title, 300, 132, 72, white, 'text-anchor="middle" font-weight="700"')}${words(line, 300, 190, 32, white, 'text-anchor="middle" opacity=".85"')}
    ${place(products[goods], 96, 226, 1.05)}${more}`,
  )

/**
 * Adds a turned seal and a button to the plain poster. The button here is just drawn; it is part
 * of the picture and no control.
 */
const advert = () =>
  poster(
    ['#2ec18f', '#0a6f53'],
    '空调换季保养',
    '清洗 · 换滤网 · 全面检测',
    'hvac-filter',
    `${turned(`<circle cx="474" cy="300" r="68" fill="${yellow}"/>${words('首单', 474, 290, 30, '#4a3300', 'text-anchor="middle"')}${words('8.5折', 474, 332, 40, '#4a3300', 'text-anchor="middle" font-weight="700"')}`, 12, 474, 300)}
    <rect x="130" y="666" width="340" height="82" rx="41" fill="${yellow}"/>${words('立即预约', 300, 720, 38, '#4a3300', 'text-anchor="middle" font-weight="700"')}`,
  )

/**
 * Used for two files, a PNG and an SVG, both of 750 by 400, so a change here alters both.
 */
const workbench = `<circle cx="375" cy="210" r="190" fill="#f0f5f7"/><path d="M60 352h630" stroke="#d5dee5" stroke-width="6" stroke-linecap="round"/>
  <path d="M232 270V150h70v120M312 270V86h84v184M406 270V130h60v140" fill="#dde7ec"/>
  <path d="M250 174h34m44-62h52m-52 28h52m42 12h28" stroke="${white}" stroke-width="10"/>
  <rect x="120" y="270" width="510" height="14" rx="4" fill="#e6c999"/><path d="M150 284v68m450-68v68" stroke="#b9c5ce" stroke-width="12"/>
  <path d="M196 192h150v78H196z" fill="${ink}"/><path d="M206 202h130v58H206z" fill="#dff2f6"/><path d="M220 246l28-22 24 12 46-28" fill="none" stroke="${teal}" stroke-width="7" stroke-linejoin="round" stroke-linecap="round"/>
  ${place(glyph('toolbox', { fill: green, stroke: '#0f7a54', detail: white, weight: 1 }), 382, 166, 5.2)}
  <path d="M542 270v-40h44v40z" fill="${yellow}"/><path d="M586 240c16-2 16 20 0 18" fill="none" stroke="${yellow}" stroke-width="7"/>
  <path d="M556 216c-6-10 6-12 0-22m18 22c-6-10 6-12 0-22" fill="none" stroke="${mist}" stroke-width="4" stroke-linecap="round"/>
  ${place(`${times(5, (i) => turned(`<path d="M0-18c-13-20-10-48 0-64 10 16 13 44 0 64z" fill="${i % 2 ? '#2f9e75' : '#54b892'}"/>`, (i - 2) * 26, 0, -18))}<path d="M-16-24h32L11 0h-22z" fill="#c3cdd6"/>`, 664, 350, 1.2)}`

/**
 * Fills a strip of 750 by 260 with the lettering on the left and a checklist on the right. The
 * middle line of the list is shorter, 36 instead of 54, so that the lines look written.
 */
const inquiryTop = `<rect width="750" height="260" fill="#e6f5f0"/><circle cx="600" cy="140" r="150" fill="#d3eee4"/>
  ${words('说出您的需求', 48, 116, 46, '#0f6b4e', 'font-weight="700"')}${words('服务与产品，专人跟进', 50, 166, 25, '#3f7d69')}
  <rect x="516" y="52" width="132" height="164" rx="12" fill="${white}" stroke="${ink}" stroke-width="5"/><rect x="552" y="38" width="60" height="28" rx="8" fill="${yellow}" stroke="${ink}" stroke-width="5"/>
  ${times(3, (i) => `<circle cx="544" cy="${100 + i * 36}" r="11" fill="${green}"/>${tick(544, 100 + i * 36, 5, white, 3.5)}${pen(`M568 ${100 + i * 36}h${i === 1 ? 36 : 54}`, mist, 7)}`)}
  ${turned(`<path d="M640 120h22v74l-11 20-11-20z" fill="${teal}" stroke="${ink}" stroke-width="5" stroke-linejoin="round"/>`, 24, 651, 160)}`

/**
 * Stars at steps of 26, each on its grid of 24: the fifth starts at 104 and ends at 128, which is
 * the width of the file it is drawn in.
 */
const starRow = times(5, (i) => place(glyph('star', { fill: yellow, stroke: yellow }), i * 26, 1))

const rulesFoot = `<circle cx="375" cy="128" r="112" fill="#f0f5f7"/><path d="M60 226h630" stroke="#d5dee5" stroke-width="6" stroke-linecap="round"/>
  ${box(206, 176, 120, 48, 22, '#8fb4d9')}${box(216, 132, 100, 44, 22, yellow)}
  ${place(glyph('rules', { fill: white, stroke: ink, detail: teal, weight: 1 }), 318, 50, 7.6)}
  ${place(glyph('shield', { fill: green, stroke: '#0f7a54', detail: white, weight: 1.2 }), 470, 116, 4.8)}`

/**
 * The glyph is enlarged six times to 144, so a start at (168, 78) centres it on (240, 150), the
 * middle of the cover and of the pale disc behind it.
 */
const ruleCover = (name, colour) =>
  svg(
    480,
    300,
    `<rect width="480" height="300" fill="${fade('d', shade(colour, 0.3), colour)}"/><circle cx="350" cy="150" r="190" fill="${white}" opacity=".1"/>
    <circle cx="240" cy="150" r="92" fill="${white}" opacity=".2"/>${place(glyph(name, { fill: white, stroke: white, detail: shade(colour, -0.15), weight: 1.3 }), 168, 78, 6)}`,
  )

// ---- The college ----

const lessonBanner = (colours, title, line, picture) =>
  svg(
    750,
    300,
    `<rect width="750" height="300" fill="${fade('d', ...colours)}"/><circle cx="590" cy="150" r="210" fill="${white}" opacity=".1"/><circle cx="590" cy="150" r="140" fill="${white}" opacity=".12"/>
    ${picture}${words(title, 48, 146, 52, white, 'font-weight="700"')}${words(line, 50, 198, 26, white, 'opacity=".88"')}`,
  )

/**
 * Finished drawings, unlike the entries of banners, as they are built right here; the loop below
 * just files them under their keys.
 */
const college = {
  newcomers: lessonBanner(
    ['#35b6a0', '#12795f'],
    '新手专区',
    '从第一单开始，轻松上手',
    `${shadow(592, 262, 130, 14)}${box(502, 216, 160, 40, 26, '#ef7b5a')}${box(516, 180, 140, 36, 26, '#e8f0f3')}
    ${place(glyph('cap', { fill: yellow, stroke: '#8a5c00', weight: 0.9 }), 498, 22, 7.8)}`,
  ),
  cases: lessonBanner(
    ['#f2a65a', '#cf5f3c'],
    '精品案例',
    '看看同行怎么做',
    framed('open-office', 456, 48, 236, 204, 0.6),
  ),
  standards: lessonBanner(
    ['#6f8fc9', '#33508c'],
    '标准化管理',
    '统一流程，交付更安心',
    `${shadow(592, 266, 110, 12)}<rect x="508" y="48" width="168" height="212" rx="14" fill="${white}"/><rect x="554" y="34" width="76" height="32" rx="9" fill="${yellow}"/>
    ${times(3, (i) => `<circle cx="542" cy="${108 + i * 50}" r="15" fill="${green}"/>${tick(542, 108 + i * 50, 7, white, 4.5)}${pen(`M574 ${108 + i * 50}h${i === 1 ? 48 : 74}`, mist, 9)}`)}`,
  ),
  lessons: svg(
    750,
    300,
    `<rect width="750" height="300" fill="${fade('d', '#ffffff', '#e3f2f3')}"/><circle cx="70" cy="290" r="130" fill="${teal}" opacity=".08"/><circle cx="690" cy="20" r="150" fill="${yellow}" opacity=".16"/>
    <path d="M375 80v140" stroke="#d5dee5" stroke-width="3"/>`,
  ),
  minute: tile('clock', '#ef7b5a', 128),
  growth: tile('growth', green, 128),
}

// ---- Every picture by its file ----

const tabIcons = {
  home: ['home', 1, 2, 3],
  project: ['roller', 1],
  maintain: ['toolbox', 1, 2, 3],
  service: ['headset', 2],
  order: ['rules', 1, 2, 3],
  report: ['report', 3],
  ship: ['truck', 1],
  check: ['receipt', 1],
  college: ['cap', 1, 3],
  car: ['cart', 1, 2],
  my: ['person', 1, 2, 3],
}
/**
 * The key is the file's name; the pair is glyph and colour and is spread into the arguments of
 * tile, with 96 as the size.
 */
const shortcuts = {
  promotion: ['tag', '#ef7b5a'],
  popular: ['flame', '#f2a03d'],
  praised: ['thumb', green],
  followed: ['heart', '#e8728c'],
  framework: ['contract', teal],
  products: ['box', '#f2a03d'],
  services: ['toolbox', green],
  college: ['cap', teal],
  points: ['gift', '#ef7b5a'],
  rules: ['rules', '#6f8fc9'],
}
const serviceLines = {
  'on-site-team': ['headset', green],
  repair: ['wrench', '#f2a03d'],
  renovation: ['roller', teal],
  electrical: ['bolt', '#ef7b5a'],
  'low-voltage': ['network', '#6f8fc9'],
  'smart-office': ['screen', '#2f9fa8'],
  cleaning: ['sparkle', '#5cb85c'],
  'fire-safety': ['shield', '#e06666'],
}

/** What people hand in to register: a licence, a power of attorney, and the two sides of an identity card. */
const writing = (x, y, widths) =>
  widths
    .map(
      (width, i) => `<rect x="${x}" y="${y + 28 * i}" width="${width}" height="10" rx="5" fill="${mist}"/>`,
    )
    .join('')
/**
 * The bars of writing lie 28 apart, so the four here stand at 84, 112, 140 and 168. Their widths
 * are the only content: the paper is a sample without any legible text.
 */
const licence = `<rect width="320" height="240" fill="${pale}"/>
  <rect x="14" y="14" width="292" height="212" rx="6" fill="${white}" stroke="${yellow}" stroke-width="6"/>
  <rect x="100" y="40" width="120" height="18" rx="9" fill="${ink}"/>${writing(48, 84, [224, 190, 206, 120])}
  <circle cx="250" cy="180" r="26" fill="none" stroke="#d9534f" stroke-width="5"/>`
const powerOfAttorney = `<rect width="240" height="320" fill="${white}"/>
  <rect x="70" y="34" width="100" height="16" rx="8" fill="${ink}"/>${writing(28, 82, [184, 170, 184, 150, 90])}
  <circle cx="178" cy="258" r="30" fill="none" stroke="#d9534f" stroke-width="5"/>`
/**
 * The ground that both sides of the identity card share, so that they match in size, corners and
 * colour.
 */
const card = `<rect width="320" height="200" rx="14" fill="${fade('d', '#e3f0f4', '#f7fafb')}"/>`
const identityCard = `${card}${writing(28, 40, [90, 130, 150])}${writing(28, 156, [220])}
  <rect x="212" y="32" width="80" height="100" rx="6" fill="${white}"/>
  <circle cx="252" cy="68" r="18" fill="${mist}"/><path d="M222 132c0-50 60-50 60 0z" fill="${mist}"/>`
const identityCardBack = `${card}<circle cx="60" cy="58" r="30" fill="#d9534f"/>
  <circle cx="60" cy="58" r="18" fill="${yellow}"/>${writing(116, 40, [160, 120])}${writing(90, 140, [190])}`

const ruleCovers = {
  safety: ['shield', '#d96459'],
  service: ['headset', green],
  settlement: ['receipt', '#e39a35'],
  partners: ['person', '#6f8fc9'],
  materials: ['box', teal],
  credit: ['star', '#8a78c2'],
}

/**
 * Maps each file, seen from the project's root, to its drawing. A text is the markup of an SVG or
 * PNG file and an array holds the frames of a GIF; the ending of the name decides how it is
 * written. The statements below add to it, and a key used twice would keep the later drawing.
 */
const pictures = {
  'public/favicon.svg': svg(80, 80, place(mark(green, teal, yellow), 5, 0)),
  'public/static/logo.png': logo(ink, green, teal, yellow),
  'public/static/logo2.png': logo(white, white, white, white),
  'public/static/search.png': svg(64, 64, search),
  'public/static/images/avatar.png': svg(192, 192, avatar),
  'public/static/images/prompt.png': svg(192, 192, prompt),
  'public/static/images/register.png': svg(192, 192, register),
  'public/static/images/success.png': svg(360, 230, success),
  'public/static/images/empty.png': svg(300, 220, empty),
  'public/static/images/home/failed.svg': svg(216, 136, failed),
  'public/static/images/home/play.svg': svg(96, 96, play),
  'public/static/images/home/notice.svg': svg(48, 48, notice),
  'public/static/images/home/consultant.svg': svg(320, 220, consultant),
  'sandbox/assets/about/gztbottom.png': svg(750, 400, workbench),
  'sandbox/assets/about/zxdtop.png': svg(750, 260, inquiryTop),
  'sandbox/assets/about/jt.png': svg(48, 48, pen('M18 10l14 14-14 14', '#81878f', 5)),
  'sandbox/assets/about/loading.svg': svg(
    24,
    24,
    `<path d="M12 3a9 9 0 1 1-9 9" fill="none" stroke="#81878f" stroke-width="3" stroke-linecap="round">
    <animateTransform attributeName="transform" type="rotate" from="0 12 12" to="360 12 12" dur="0.9s" repeatCount="indefinite"/></path>`,
  ),
  'sandbox/assets/about/kf.png': svg(
    144,
    144,
    `<circle cx="72" cy="72" r="68" fill="${green}"/>${place(glyph('headset', { fill: white, stroke: white }), 30, 28, 3.5)}`,
  ),
  'sandbox/assets/about/ptgzbottom.png': svg(750, 260, rulesFoot),
  'sandbox/assets/about/5xing.png': svg(128, 26, starRow),
  'sandbox/assets/pictures/advert.svg': advert(),
  // The screen of an activity has a button of its own.
  'sandbox/assets/pictures/activity-inspection.svg': poster(
    ['#3c9fc0', '#1b5273'],
    '免费设施巡检',
    '配电 · 照明 · 给排水，逐项检查',
    'switchboard',
  ),
  'sandbox/assets/pictures/activity-renewal.svg': poster(
    ['#f08a66', '#b9472f'],
    '新年设施焕新礼',
    '新年换新灯，办公更明亮',
    'led-panel',
  ),
  'sandbox/assets/pictures/licence.svg': svg(320, 240, licence),
  'sandbox/assets/pictures/power-of-attorney.svg': svg(240, 320, powerOfAttorney),
  'sandbox/assets/pictures/identity-card.svg': svg(320, 200, identityCard),
  'sandbox/assets/pictures/identity-card-back.svg': svg(320, 200, identityCardBack),
}
for (const [name, drawing] of Object.entries(college))
  pictures[`public/static/images/college/${name}.svg`] = drawing
for (const [name, look] of Object.entries(ruleCovers))
  pictures[`sandbox/assets/pictures/rule-${name}.svg`] = ruleCover(...look)
// The empty suffix is the grey icon, and each number adds a coloured one from tabStyles. service
// thus yields service.png and service2.png, home yields four files. The glyph is scaled from 24 to
// 81, that is by 3.375.
for (const [file, [name, ...sets]] of Object.entries(tabIcons))
  for (const set of ['', ...sets])
    pictures[`public/static/images/tabbar/${file}${set}.png`] = svg(
      81,
      81,
      place(glyph(name, tabStyles[set]), 0, 0, 81 / 24),
    )
for (const [file, look] of Object.entries(shortcuts))
  pictures[`public/static/images/home/${file}.svg`] = tile(...look, 96)
for (const [file, look] of Object.entries(serviceLines))
  pictures[`sandbox/assets/pictures/service-${file}.svg`] = tile(...look, 160)
// Both this loop and the next take the names from the tables above, so a new product or case gets
// its file without a further entry here.
for (const name of Object.keys(products))
  pictures[`sandbox/assets/pictures/product-${name}.svg`] = product(name)
for (const name of Object.keys(cases))
  pictures[`sandbox/assets/pictures/case-${name}.svg`] = casePicture(name)
// Here the banners are drawn, at the time they are filed.
for (const [name, draw] of Object.entries(banners))
  pictures[`sandbox/assets/pictures/banner-${name}.svg`] = draw()

// ---- The pages about the firm and its service lines ----

const scene = (name, top) => place(cases[name]()[1], 0, -top, 750 / 400)
/**
 * Two light mixtures of one colour, 82 % and 45 % white, with pale discs in the middle; the body
 * lies on top. It returns a body of 750 by 400 and no file, so svg has still to wrap it.
 */
const stage = (colour, body) =>
  `<rect width="750" height="400" fill="${fade('d', shade(colour, 0.82), shade(colour, 0.45))}"/>
  <circle cx="375" cy="200" r="240" fill="${white}" opacity=".25"/><circle cx="375" cy="200" r="170" fill="${white}" opacity=".35"/>${body}`
/**
 * The product stands on a stage in the accent colour and the glyph in a disc of that colour at the
 * upper right. The glyph's detail takes the same colour, so it looks cut out of the white.
 */
const showcase = (colour, name, icon) =>
  stage(
    colour,
    `${place(products[name], 185, 6, 0.95)}<circle cx="622" cy="104" r="54" fill="${colour}"/>
    ${place(glyph(icon, { fill: white, stroke: white, detail: colour }), 586, 68, 3)}
    <circle cx="112" cy="300" r="30" fill="${colour}" opacity=".35"/><circle cx="164" cy="344" r="12" fill="${colour}" opacity=".5"/>`,
  )

/**
 * Four cabinets at steps of 150. Each takes 142 with the depth of its side, so they do not touch.
 * The lamp is yellow where row and cabinet add up to a multiple of 3, which shifts the pattern
 * from one cabinet to the next.
 */
const racks = times(4, (i) =>
  place(
    `${box(0, 0, 120, 290, 22, '#3d4f5e')}${times(
      7,
      (row) => `<rect x="12" y="${16 + row * 38}" width="96" height="27" rx="4" fill="#1c2933"/>
    <circle cx="26" cy="${30 + row * 38}" r="4" fill="${(row + i) % 3 ? green : yellow}"/>${pen(`M44 ${30 + row * 38}h50`, '#6f8796', 5)}`,
    )}`,
    80 + i * 150,
    70,
  ),
)
/**
 * Twelve doors in four columns and three rows. The test for yellow comes first: door 1 gives 5 % 7
 * = 5 and is yellow although 1 % 3 is 1, door 7 gives 0 and is green, door 0 is white. As this
 * depends on i alone, each run draws the same wall.
 */
const lockers = times(
  12,
  (i) => `<rect x="${135 + (i % 4) * 122}" y="${62 + Math.floor(i / 4) * 98}" width="114" height="90" rx="8"
    fill="${[fade('y', '#ffffff', '#e2eaef'), fade('y', '#3fb9a0', '#23836f'), fade('y', '#ffd978', yellow)][(i * 5) % 7 > 4 ? 2 : i % 3 === 1 ? 1 : 0]}"/>
    <circle cx="${228 + (i % 4) * 122}" cy="${107 + Math.floor(i / 4) * 98}" r="6" fill="${ink}"/>`,
)
/**
 * The heights of the bars are spread by arithmetic, so they stay the same in each run: bar 1 gives
 * 37 + 30 = 67, bar 3 gives 21 + 30 = 51. Subtracting them from 240 lets the bars stand on one
 * line. The ring is about 352 around, so the dash of 240 fills some 68 % of it.
 */
const controlRoom = `<rect x="96" y="48" width="558" height="250" rx="16" fill="#1f2b35"/><rect x="110" y="62" width="530" height="222" rx="8" fill="${fade('d', '#14495a', '#0f2d3a')}"/>
  ${times(7, (i) => `<rect x="${140 + i * 26}" y="${240 - ((i * 37) % 90) - 30}" width="15" height="${((i * 37) % 90) + 30}" rx="3" fill="${i === 4 ? yellow : teal}"/>`)}
  <circle cx="418" cy="172" r="56" fill="none" stroke="#2b6475" stroke-width="22"/><circle cx="418" cy="172" r="56" fill="none" stroke="${green}" stroke-width="22" stroke-dasharray="240 112"/>
  ${times(4, (i) => `<circle cx="524" cy="${110 + i * 42}" r="9" fill="${i === 2 ? yellow : green}"/>${pen(`M546 ${110 + i * 42}h${i % 2 ? 44 : 64}`, '#7ba3b3', 8)}`)}
  <path d="M350 298h50l16 50h-82z" fill="#55636f"/>`
/**
 * A building with three windows to a floor and as many floors of 34 as fit. A height of 170 gives
 * 4 floors and 12 windows, and each fifth one, starting with the third, is lit.
 */
const block = (x, y, width, height, colour) =>
  `${box(x, y, width, height, 36, colour)}${times(
    Math.floor((height - 20) / 34) * 3,
    (i) =>
      `<rect x="${x + 14 + ((i % 3) * (width - 20)) / 3}" y="${y + 16 + Math.floor(i / 3) * 34}" width="${(width - 20) / 3 - 8}" height="20" rx="2" fill="${i % 5 === 2 ? yellow : '#d8f0f5'}"/>`,
  )}`
/**
 * The four blocks differ in height, yet y and height add up to 340 in each, so they share one
 * ground line a little below the edge of the sky. Keep that sum when changing one.
 */
const town = `${skyline(0, 0, 750, 340, ['#9fd4e6', '#eaf6f9'])}<path d="M0 330h750v70H0z" fill="#b9d8c4"/>
  ${block(80, 170, 130, 170, '#8fb4d9')}${block(260, 70, 150, 270, green)}${block(462, 130, 120, 210, teal)}${block(628, 220, 90, 120, '#ef9a6a')}`

/**
 * The tip is the origin, so x and y name the place the pin points at, and a larger pin grows
 * upwards from it.
 */
const pin = (x, y, size, colour) =>
  place(
    `<ellipse rx="16" ry="5" fill="#2a394833"/><path d="M0 0c-14-20-24-28-24-44a24 24 0 0 1 48 0c0 16-10 24-24 44z" fill="${colour}"/><circle cy="-44" r="10" fill="${white}"/>`,
    x,
    y,
    size,
  )
/** Where the teams are: a net of towns, not a map of any country. */
const net = [
  [110, 250],
  [230, 130],
  [330, 290],
  [440, 170],
  [560, 290],
  [640, 120],
]
/**
 * The 420 dots make 15 rows of 28, with opacities between 0.08 and 0.38 from two waves, so the
 * ground looks uneven without chance. The extra connections repeat the coordinates of towns from
 * net and must be changed with them. The fourth town gets the larger yellow pin.
 */
const townNet = `<rect width="750" height="400" fill="${fade('d', '#e6f5f0', '#d5ebf1')}"/>
  ${times(15 * 28, (i) => `<circle cx="${16 + (i % 28) * 26.6}" cy="${16 + Math.floor(i / 28) * 26.4}" r="3" fill="${teal}" opacity="${(0.08 + 0.3 * Math.abs(Math.sin(i * 0.37) * Math.cos(Math.floor(i / 28) * 0.5))).toFixed(2)}"/>`)}
  ${pen(`M${net.map((at) => at.join(' ')).join('L')}M230 130L440 170L640 120M330 290L560 290`, green, 3, 'stroke-dasharray="2 9"')}
  ${net.map(([x, y], i) => pin(x, y, i === 3 ? 1.5 : 1, i === 3 ? yellow : green)).join('')}`

/**
 * The order of the entries is the order on the road: the index sets the place of disc, glyph and
 * word, at steps of 180.
 */
const steps = [
  ['headset', '咨询', green],
  ['receipt', '报价', teal],
  ['toolbox', '施工', '#ef7b5a'],
  ['shield', '验收', '#6f8fc9'],
]
/**
 * The discs are centred at 106, 286, 466 and 646. The glyph is 68.4 wide at 2.85, so it starts 34
 * to the left of the centre. A fifth step would not fit in the 750.
 */
const roadOfAnOrder = `<rect width="750" height="220" rx="24" fill="${pale}"/>${pen('M110 86h530', mist, 5, 'stroke-dasharray="2 14"')}
  ${steps.map(([icon, name, colour], i) => `<circle cx="${106 + i * 180}" cy="86" r="50" fill="${colour}"/>${place(glyph(icon, { fill: white, stroke: white, detail: colour }), 72 + i * 180, 52, 2.85)}${words(name, 106 + i * 180, 180, 28, ink, 'text-anchor="middle" font-weight="600"')}`).join('')}`

/**
 * The figure comes after the lettering and reaches beyond the strip's lower edge, where the file's
 * bounds cut it off.
 */
const contact = `<rect width="750" height="300" rx="24" fill="${fade('d', '#27b98a', '#0c7a5c')}"/><circle cx="570" cy="170" r="190" fill="${white}" opacity=".1"/>
  ${words('说说您的想法', 48, 132, 50, white, 'font-weight="700"')}${words('专属顾问 8 小时内与您联系', 50, 186, 26, '#d5f5e8')}${place(consultant, 400, 30, 1.06)}`

/**
 * The keys are the names of the files as they stand, blanks and brackets included. The bodies are
 * for a canvas of 750 by 400. scene enlarges a case by 1.875 and starts at the given height, so
 * that height plus 400 must not exceed the enlarged case: the corridor is 1012.5 high, and 590 +
 * 400 still fits.
 */
const aboutPictures = {
  u214: showcase(green, 'led-panel', 'wrench'),
  u224: showcase('#ef7b5a', 'switchboard', 'bolt'),
  sbwx: showcase(teal, 'pump', 'toolbox'),
  'Image (4)': scene('open-office', 500),
  'Image (5)': scene('storefront', 240),
  'Image (6)': stage(green, place(consultant, 100, 10, 1.75)),
  kjgz1: scene('open-office', 200),
  kjgz2: scene('pantry', 130),
  kjgz3: scene('reception', 330),
  jdsj1: showcase('#6f8fc9', 'switchboard', 'bolt'),
  jdsj2: showcase(yellow, 'led-panel', 'bulb'),
  jdsj3: showcase('#e06666', 'extinguisher', 'shield'),
  jdsj4: scene('plant-room', 110),
  rdgz1: scene('meeting-room', 110),
  rdgz2: showcase('#6f8fc9', 'camera', 'shield'),
  rdgz3: stage('#6f8fc9', racks),
  zn1: showcase('#2f9fa8', 'led-panel', 'bulb'),
  zn2: scene('corridor', 590),
  zn3: showcase(teal, 'hvac-filter', 'fan'),
  zn4: scene('rooftop', 150),
  zn5: scene('meeting-room', 300),
  zn6: stage(yellow, `${shadow(375, 350, 240, 22)}${workplace(375, 350, 2.7)}${chair(375, 384, 2.2, teal)}`),
  zn7: stage(green, lockers),
  zn8: showcase('#6f8fc9', 'access-controller', 'lock'),
  zn9: stage(teal, controlRoom),
  dwjs1: scene('meeting-room', 200),
  dwjs2: town,
  ditu: townNet,
  ptbzh: `<rect width="750" height="400" fill="${fade('d', '#e9f7f2', '#cfe9e2')}"/><circle cx="700" cy="40" r="190" fill="${white}" opacity=".5"/><circle cx="40" cy="390" r="150" fill="${white}" opacity=".45"/>`,
  gzt: workbench,
}
for (const [name, body] of Object.entries(aboutPictures))
  pictures[`sandbox/assets/about/${name}.svg`] = svg(750, 400, body)
// These have sizes of their own and so cannot go through the loop above, which gives each body 750
// by 400.
Object.assign(pictures, {
  'sandbox/assets/about/lxwm.svg': svg(750, 300, contact),
  'sandbox/assets/about/applct.svg': svg(750, 220, roadOfAnOrder),
  'sandbox/assets/about/line.svg': svg(
    750,
    20,
    `<rect y="8" width="750" height="4" fill="${fade('x', '#18ab7500', green, yellow, '#ffc84400')}"/>`,
  ),
  'sandbox/assets/about/5xing.svg': svg(
    200,
    40,
    times(
      5,
      (i) =>
        `<path d="M${20 + i * 40} 4l5 10.6 11.6 1.5-8.5 8 2.2 11.5-10.3-5.6-10.3 5.6 2.2-11.5-8.5-8 11.6-1.5z" fill="${yellow}"/>`,
    ),
  ),
})
/**
 * The colours are dealt out by position and start again after five: bolt is green, cap the fifth
 * colour, cart green again. A name put in the middle of the list recolours those behind it.
 */
const featureColours = [green, teal, '#ef7b5a', '#6f8fc9', '#e0a526']
/**
 * Each word has to be a key of glyphs and also names the file, after icon-. An unknown one would
 * stop the script when glyph takes it apart.
 */
const features =
  'bolt box bulb camera cap cart contract drop fan flame headset heart home lock network person receipt report roller rules screen seat shield sparkle tag thumb truck wrench'
features.split(' ').forEach((name, i) => {
  pictures[`sandbox/assets/about/icon-${name}.svg`] = tile(
    name,
    featureColours[i % featureColours.length],
    96,
  )
})

/**
 * With 70 milliseconds a frame the 24 frames make a loop of 1.68 seconds. More frames make the
 * movement finer but also longer, unless the time is shortened as well.
 */
const frames = 24
const frameTime = 70
/**
 * Draws one frame on the shared ground. The white rectangle fills the corners, so a frame has no
 * transparent pixels of its own.
 */
const moment = (draw, t) =>
  svg(
    240,
    240,
    `<rect width="240" height="240" fill="${white}"/><circle cx="120" cy="120" r="104" fill="${pale}"/>${draw(t)}`,
  )
// The frames show t from 0 to 23/24. The moment 1 is left out because it equals 0, and showing
// both would make the loop halt for a frame. The array marks the picture as a GIF for the writing
// below.
animations.forEach((draw, i) => {
  pictures[`public/static/loading/${i + 1}.gif`] = Array.from({ length: frames }, (_, frame) =>
    moment(draw, frame / frames),
  )
})

// ---- Rendering ----

/** Runs in the browser: the drawing as the data URL of a PNG file, or of its bare pixels. */
async function paint({ markup, bare }) {
  // Playwright sends the text of this function to the page, so it can use its argument and the
  // browser's own objects but nothing else from this script.
  const image = new Image()
  // The markup has to be encoded, as the # of a colour would otherwise end the address and cut the
  // drawing off.
  image.src = `data:image/svg+xml,${encodeURIComponent(markup)}`
  // Drawing before the picture is decoded would leave the canvas blank.
  await image.decode()
  const canvas = new OffscreenCanvas(image.width, image.height)
  const context = canvas.getContext('2d')
  context.drawImage(image, 0, 0)
  // Bare pixels are four bytes each, red, green, blue and opacity, row by row, which is what the
  // encoder of the GIF files takes.
  const blob = bare
    ? new Blob([context.getImageData(0, 0, image.width, image.height).data])
    : await canvas.convertToBlob()
  // The result has to travel from the page to Node, and a data URL is plain text that survives the
  // way; render turns it back into bytes.
  return new Promise((resolve) => {
    const reader = new FileReader()
    reader.onload = () => resolve(reader.result)
    reader.readAsDataURL(blob)
  })
}

/** Every frame but the first holds only the pixels that changed; the others are left transparent. */
function encodeGif(images, size) {
  const { GIFEncoder, quantize, applyPalette } = gifenc
  // One palette for the frames together, of at most 15 colours. A colour thus keeps its number
  // from frame to frame, which the comparison below needs, and the transparent entry makes 16 at
  // most, the number that four bits can tell apart.
  const colours = quantize(Buffer.concat(images), 15)
  // The transparent entry takes the number after the last real colour; the black put there in the
  // palette is a filler that is not shown.
  const transparentIndex = colours.length
  const palette = [...colours, [0, 0, 0]]
  const gif = GIFEncoder()
  let before
  for (const image of images) {
    const now = applyPalette(image, colours)
    // Replaces each pixel that has not changed. With 15 colours, [2, 2, 7] followed by [2, 5, 7]
    // is written as [15, 5, 15]. Long runs of one number pack well, which keeps the files small.
    const changes = before
      ? now.map((colour, at) => (colour === before[at] ? transparentIndex : colour))
      : now
    // Just the first frame brings the palette, which then holds for the whole file. Disposal 1
    // leaves each frame standing, so the transparent pixels of the next one show what was there
    // before.
    gif.writeFrame(changes, size, size, {
      palette: before ? undefined : palette,
      delay: frameTime,
      transparent: Boolean(before),
      transparentIndex,
      dispose: 1,
    })
    // Keep the full frame and not the changes: the next comparison needs the colours that are on
    // the screen, not the transparent marks.
    before = now
  }
  gif.finish()
  return gif.bytes()
}

/**
 * The drawings are complete by now, as text in memory; the filter saves the work of rendering and
 * writing the others.
 */
const wanted = Object.entries(pictures).filter(([file]) => file.includes(process.argv[2] ?? ''))
const browser = await playwright.launch({ executablePath: chromium() })
const page = await browser.newPage()
/**
 * The data URL holds a short head, a comma and the content in base64, so the part after the comma
 * is what gets decoded.
 */
const render = async (markup, bare) =>
  Buffer.from((await page.evaluate(paint, { markup, bare })).split(',')[1], 'base64')

for (const [file, drawing] of wanted) {
  // The path is taken from the place of this script, so the files land in the right folders
  // wherever the command is started.
  const path = fileURLToPath(new URL(`../${file}`, import.meta.url))
  mkdirSync(dirname(path), { recursive: true })
  // SVG files are the markup itself and need no rendering. For a GIF the frames are rendered at
  // once, and Promise.all returns them in their order. The 240 must equal the size that moment
  // draws.
  if (file.endsWith('.svg')) writeFileSync(path, drawing)
  else if (file.endsWith('.png')) writeFileSync(path, await render(drawing, false))
  else writeFileSync(path, encodeGif(await Promise.all(drawing.map((markup) => render(markup, true))), 240))
}
// An open browser would keep the script from ending.
await browser.close()
