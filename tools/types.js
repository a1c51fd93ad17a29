/**
 * Checks all types, and what TypeScript itself lets pass: an option that its family doesn't know, in a record that a
 * function gives (`listPage(() => ({ titel: '...' }))`, `row: (it) => ({ ... })`); a promise whose `await` was forgotten;
 * the address of a page that doesn't exist.
 */
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { relative } from 'node:path'
import { fileURLToPath } from 'node:url'
import ts from 'typescript'
import { forgottenAwait } from './forgotten_await.js'
import { missingPage } from './page_addresses.js'

const require = createRequire(createRequire(import.meta.url).resolve('vue-tsc'))
const { createParsedCommandLine, createVueLanguagePlugin } = require('@vue/language-core')
const { proxyCreateProgram } = require('@volar/typescript/lib/node/proxyCreateProgram')

const root = fileURLToPath(new URL('..', import.meta.url))
const config = `${root}tsconfig.json`
const { vueOptions } = createParsedCommandLine(ts, ts.sys, config)
const vueFiles = [{ extension: 'vue', isMixedContent: true, scriptKind: ts.ScriptKind.Deferred }]
/** Only these folders and files, with all that they import: `node tools/types.js src/wallet`. Default: all. */
const places = process.argv.slice(2).map((place) => `${root}${place}`)
const isAsked = (name) =>
  !places.length || name.endsWith('.d.ts') || places.some((place) => name === place || name.startsWith(`${place}/`))

const { options, fileNames } = ts.parseJsonConfigFileContent(
  ts.readConfigFile(config, ts.sys.readFile).config,
  ts.sys,
  root,
  {},
  config,
  undefined,
  vueFiles,
)

const createProgram = proxyCreateProgram(ts, ts.createProgram, (_ts, { options }) => ({
  languagePlugins: [createVueLanguagePlugin(ts, options, vueOptions)],
}))
const program = createProgram({ rootNames: fileNames.filter(isAsked), options, host: ts.createCompilerHost(options) })
const checker = program.getTypeChecker()
const files = program
  .getSourceFiles()
  .filter(
    ({ fileName, isDeclarationFile }) => !isDeclarationFile && !/\/node_modules\//.test(fileName) && isAsked(fileName),
  )

const found = places.length
  ? files.flatMap((file) => program.getSemanticDiagnostics(file))
  : ts.getPreEmitDiagnostics(program)
const faults = found.map(({ file, start = 0, messageText }) => {
  // The reasons of the reasons are as long as a type is deep.
  const text = ts.flattenDiagnosticMessageText(messageText, '\n').split('\n').slice(0, 3).join('\n')
  return file ? `${placeOf(file, start)} ${text}` : text
})
const checks = [forgottenAwait(checker), missingPage(checker)]
for (const file of files) {
  look(file, file)
  search(file, file, /\btest(ing\w*)?\.ts$/.test(file.fileName) ? checks.slice(0, 1) : checks) // tests try wrong ones
}
if (faults.length) {
  console.log(faults.join('\n'))
  process.exitCode = 1
}

function placeOf(file, start) {
  const { line, character } = file.getLineAndCharacterOfPosition(start)
  return `${relative(root, file.fileName)}:${line + 1}:${character + 1}`
}

/** Finds what nobody can have meant. */
function search(node, file, checks) {
  const fault = checks.map((check) => check(node)).find(Boolean)
  if (fault) faults.push(`${sourceOf(node, file)} ${fault}`)
  else ts.forEachChild(node, (child) => search(child, file, checks))
}

/** Where it stands in a component, too, whose code is made from what somebody wrote. */
function sourceOf(node, file) {
  if (!file.fileName.endsWith('.vue')) return placeOf(file, node.getStart(file))
  const [before, found] = readFileSync(file.fileName, 'utf8').split(node.getText(file), 2)
  return relative(root, file.fileName) + (found === undefined ? '' : `:${before.split('\n').length}`)
}

/** Finds every record but those of a type that somebody insists on (`as`). */
function look(node, file) {
  if (ts.isAsExpression(node)) return
  if (ts.isObjectLiteralExpression(node)) compare(node, file)
  ts.forEachChild(node, (child) => look(child, file))
}

/** Names what the expected type doesn't have. */
function compare(record, file) {
  const expected = checker.getContextualType(record)
  const kinds = (expected?.isUnion() ? expected.types : [expected]).filter((kind) => kind && !isOther(kind))
  if (!kinds.length || !kinds.every(isClosed)) return
  for (const property of record.properties) {
    const name =
      property.name && (ts.isIdentifier(property.name) || ts.isStringLiteral(property.name)) && property.name.text
    // In a template any element can have a key.
    if (!name || name === 'key' || kinds.some((kind) => kind.getProperty(name))) continue
    const place = file.fileName.endsWith('.vue')
      ? relative(root, file.fileName)
      : placeOf(file, property.getStart(file))
    if (!faults.some((fault) => fault.startsWith(place)))
      faults.push(`${place} '${name}' is no option of ${checker.typeToString(expected)}`)
  }
}

/** What no record can be. */
function isOther(type) {
  const { Undefined, Null, Void, Primitive } = ts.TypeFlags
  return !!(type.flags & (Undefined | Null | Void | Primitive)) || type.getCallSignatures().length > 0
}

/** A type with named properties only. */
function isClosed(type) {
  return (
    !!(type.flags & (ts.TypeFlags.Object | ts.TypeFlags.Intersection)) &&
    type.getProperties().length > 0 &&
    !checker.getIndexInfosOfType(type).length
  )
}
