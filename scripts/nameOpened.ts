import type { Options } from '@vitejs/plugin-vue'

type Transforms = NonNullable<NonNullable<Options['template']>['compilerOptions']>['nodeTransforms']
type Transform = NonNullable<Transforms>[number]

const opening = /^\$tab\.(?:navigateTo|redirectTo|switchTab)\('([^']+)'/
/** The compiler's numbers for the parts of a template. */
const kinds = { text: 2, attribute: 6 }

/** Lets an element tell in `data-opens` which screen a tap on it opens: its files are loaded ahead of the tap. */
export const nameOpened: Transform = (node) => {
  if (!('props' in node) || !node.props) return
  for (const prop of node.props) {
    if (!('exp' in prop) || prop.name !== 'on') continue
    const { loc } = prop
    const [, content] = opening.exec(prop.exp?.loc.source ?? '') ?? []
    if (!content) continue
    const value = { type: kinds.text, content, loc }
    const named = { type: kinds.attribute, name: 'data-opens', nameLoc: loc, value, loc }
    node.props.push(named as (typeof node.props)[number])
    return
  }
}
