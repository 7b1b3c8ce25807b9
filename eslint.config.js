import js from '@eslint/js'
import prettier from 'eslint-config-prettier'
import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'

const rooms = ['pages', 'design', 'components', 'composables', 'store', 'api', 'utils', 'platform']
const isolate = (files, ...closed) => ({
  files: [files],
  rules: {
    'no-restricted-imports': [
      'error',
      {
        patterns: [
          {
            regex: `^(@/|~|(\\.\\.?/)+)(${['sandbox', ...closed].join('|')})/`,
            message: 'What lies in this folder must not know of that one.',
          },
        ],
      },
    ],
  },
})
// The rooms of the client, from left to right: nothing imports from a room to its left. The first two hold screens,
// which may share. The stand-in server is no part of the client.
const walls = [
  isolate('src/**'),
  ...rooms.slice(2).map((room, i) => isolate(`src/${room}/**`, ...rooms.slice(0, i + 2))),
]

export const typedRules = {
  '@typescript-eslint/no-floating-promises': 'error',
  '@typescript-eslint/no-misused-promises': 'error',
  'vue/no-ref-as-operand': 'error',
}
// For editors and single files. Run with a cache, `scripts/lintTypes.js` checks these rules beside it.
const typed = {
  files: ['src/**', 'sandbox/**', 'tests/**'],
  languageOptions: { parserOptions: { projectService: true, extraFileExtensions: ['.vue'] } },
  rules: typedRules,
}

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
  ...(process.argv.includes('--cache') ? [] : [typed]),
  ...walls,
  prettier,
)
