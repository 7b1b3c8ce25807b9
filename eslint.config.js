import js from '@eslint/js'
import prettier from 'eslint-config-prettier'
import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'

// The rooms of the client, from left to right: nothing imports from a room to its left.
const rooms = ['pages', 'design', 'components', 'composables', 'store', 'api', 'utils', 'platform']
const roomsToTheLeft = rooms.slice(2).map((room, i) => ({
  files: [`src/${room}/**`],
  rules: {
    'no-restricted-imports': [
      'error',
      {
        patterns: [{ group: rooms.slice(0, i + 2).map((left) => `@/${left}/*`) }],
      },
    ],
  },
}))

export default ts.config(
  { ignores: ['dist', 'node_modules', '.cache', 'src/*.d.ts'] },
  js.configs.recommended,
  ts.configs.recommended,
  vue.configs['flat/recommended'],
  {
    files: ['**/*.vue'],
    languageOptions: { parserOptions: { parser: ts.parser } },
  },
  {
    rules: {
      // The type checker knows every global and every auto-imported name.
      'no-undef': 'off',
      // A screen's file is named after its route, often one word.
      'vue/multi-word-component-names': 'off',
      'vue/require-default-prop': 'off',
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_' }],
    },
  },
  ...roomsToTheLeft,
  prettier,
)
