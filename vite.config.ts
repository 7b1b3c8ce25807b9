import { existsSync, readdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import autoImport from 'unplugin-auto-import/vite'
import components from 'unplugin-vue-components/vite'
import { defineConfig } from 'vitest/config'
import { allowInline } from './scripts/allowInline.ts'
import { iconFontApart } from './scripts/iconFontApart.ts'
import { nameOpened } from './scripts/nameOpened.ts'
import { standIn } from './scripts/standIn.ts'

const folder = (path: string) => fileURLToPath(new URL(path, import.meta.url))

const widgets = folder('node_modules/vant/es')
const widgetStyles = readdirSync(widgets)
  .filter((name) => existsSync(`${widgets}/${name}/style/index.mjs`))
  .map((name) => `vant/es/${name}/style/index`)

/** What the home screen shows after its first screenful, with the pieces of it that other screens use, too. */
const homeParts = new RegExp(
  [
    'home/index/components/(?!CaseWall)',
    'components/(Tipdiv|NoData)[.]',
    'composables/useCertified',
    'vant/es/(button|composables/use-route)',
  ].join('|'),
)

export default defineConfig({
  // Relative addresses: the built client runs from any folder of any static host.
  base: './',
  resolve: { alias: { '@': folder('src'), '~sandbox': folder('sandbox') } },
  plugins: [
    // Shipped pictures are named as they lie beside the page: src="static/logo.png".
    vue({
      template: { transformAssetUrls: false, compilerOptions: { nodeTransforms: [nameOpened] } },
    }),
    // What every screen may use without importing it, in script and template.
    autoImport({
      imports: [
        'vue',
        {
          '@/utils/format': ['rounding', 'selectDictLabel', 'handleTree'],
          '@/utils/time': ['parseTime'],
          '@/utils/json': ['parseJson', 'sameCode'],
          '@/utils/notEmpty': ['notEmpty'],
          '@/utils/tab': ['$tab'],
          '@/utils/openFile': ['openFile'],
          '@/store/modal': ['$showModal'],
          '@/platform/feedback': ['toast'],
        },
      ],
      dirs: ['src/composables'],
      vueTemplate: true,
      dts: 'src/auto-imports.d.ts',
    }),
    components({
      dirs: ['src/components'],
      resolvers: [VantResolver()],
      dts: 'src/components.d.ts',
      syncMode: 'append',
    }),
    allowInline(),
    iconFontApart(),
    standIn(),
  ],
  css: {
    postcss: {
      plugins: [
        {
          postcssPlugin: 'older-units',
          // Phones from before 2022 know neither unit: they take the same length in the one before it.
          Once(style) {
            style.walkDecls((line) => {
              const value = line.value.replace(/(?<=\d)dvh/g, 'vh').replace(/(?<=\d)cqw/g, 'vw')
              if (value !== line.value) line.cloneBefore({ value })
            })
          },
        },
      ],
    },
  },
  // All at the start: a package or widget met later would reload the page that somebody works in.
  optimizeDeps: { entries: ['index.html', 'src/**/*.vue'], include: ['vant/es', ...widgetStyles] },
  build: {
    // The oldest phones that the client runs on. What they lack beside syntax: `src/platform/olderPhones.ts`.
    target: ['chrome88', 'ios14.5'],
    rolldownOptions: {
      output: {
        // The start names every file of every screen: without their words it is 4 kB lighter.
        hashCharacters: 'hex',
        chunkFileNames: 'assets/[hash].js',
        assetFileNames: ({ names }) =>
          names[0]?.endsWith('.css') ? 'assets/[hash][extname]' : 'assets/[name]-[hash][extname]',
        codeSplitting: {
          groups: [
            { name: 'start', tags: ['$initial'], priority: 2 },
            { name: 'home', test: homeParts, priority: 1 },
            // What many screens share comes in one file: on a phone's line each further one costs more than its bytes.
            { name: 'shared', minShareCount: 40 },
          ],
        },
      },
    },
  },
  test: {
    // The editor's package outlives the clients that the tests start, which each tell it their formats.
    onConsoleLog: (log) => !log.startsWith('quill Overwriting'),
    projects: [
      {
        extends: true,
        test: {
          name: 'client',
          environment: 'happy-dom',
          include: ['tests/**/*.test.ts'],
          exclude: ['tests/journeys/**'],
          setupFiles: ['tests/setup.ts'],
          // A test starts the whole client, which takes its time on a busy machine.
          testTimeout: 240_000,
          // All widgets at once and ready to run: read one by one, with their styles, they take seconds for each file.
          alias: [{ find: /^vant\/es(\/.*)?(?<!\.css)$/, replacement: 'vant' }],
          pool: 'threads',
        },
      },
      {
        extends: true,
        test: {
          name: 'journeys',
          environment: 'node',
          include: ['tests/journeys/**/*.test.ts'],
          globalSetup: 'tests/journeys/setup.ts',
          testTimeout: 600_000,
          expect: { poll: { timeout: 60_000 } },
          // Those of a worker share one server and one browser, when the fast tests have ended.
          maxWorkers: 3,
          isolate: false,
          sequence: { groupOrder: 1 },
        },
      },
    ],
  },
})
