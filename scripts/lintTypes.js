// What these rules find in a file depends on others, so that no cache can know it: each run reads everything anew. One
// program of all files makes that as quick as a type check.
import vue from 'eslint-plugin-vue'
import typescript from 'typescript'
import ts from 'typescript-eslint'
import { typedRules } from '../eslint.config.js'

/** What of a component is no script, from one script to the next. */
const aroundScripts = /(^|<\/script>)[^]*?(<script("[^"]*"|[^">])*>|$)/g

const { config } = typescript.readConfigFile('tsconfig.json', typescript.sys.readFile)
const component = { extension: '.vue', isMixedContent: true, scriptKind: typescript.ScriptKind.Deferred }
const { fileNames, options } = typescript.parseJsonConfigFileContent(
  config,
  typescript.sys,
  process.cwd(),
  { allowNonTsExtensions: true },
  undefined,
  undefined,
  [component],
)
const host = typescript.createCompilerHost(options, true)
const { getSourceFile } = host
host.getSourceFile = (path, target, ...others) => {
  if (!path.endsWith('.vue')) return getSourceFile(path, target, ...others)
  // The line breaks stay, for the findings to name the right lines.
  const script = host.readFile(path).replace(aroundScripts, (part) => part.replace(/./g, ''))
  return typescript.createSourceFile(path, script, target, true, typescript.ScriptKind.TS)
}
const program = typescript.createProgram(fileNames, options, host)

const parser = {
  parseForESLint: (_, options) =>
    ts.parser.parseForESLint(program.getSourceFile(options.filePath).text, options),
}

export default [
  {
    files: ['src/**/*.{ts,vue}', 'sandbox/**/*.ts', 'tests/**/*.ts'],
    ignores: ['src/*.d.ts'],
    linterOptions: { reportUnusedDisableDirectives: false },
    languageOptions: { parser, parserOptions: { programs: [program] } },
    plugins: { '@typescript-eslint': ts.plugin, vue },
    rules: typedRules,
  },
]
