import { readFileSync } from 'node:fs'
import ts from 'typescript'

const [, ...rows] = readFileSync(new URL('../src/shell/sample_pages.tsv', import.meta.url), 'utf8').split('\n')
const pages = rows.map((row) => row.split('\t')[2] ?? '')
/** The pages and their folders: a text may only be the beginning of an address. */
const known = new Set(pages.flatMap((path) => path.split('/').map((_, i, parts) => parts.slice(0, i + 1).join('/'))))

/**
 * Finds addresses of pages that don't exist, also where they are put together from constants: `${FOLDER}/index`,
 * `inWallet('index')`.
 */
export const missingPage = (checker) => (node) => {
  if (ts.isIdentifier(node)) return // what it stands for is judged in its own place
  const text = textOf(node)
  if (text?.startsWith('html/') && !known.has(text.replace(/(\.html|\/)$/, '')))
    return `There is no page '${text}' in src/shell/sample_pages.tsv`

  /** `given`: what the parameters of a function stand for. */
  function textOf(node, given = new Map()) {
    if (!node) return
    if (ts.isStringLiteralLike(node)) return node.text
    if (ts.isTemplateExpression(node)) {
      const parts = node.templateSpans.flatMap(({ expression, literal }) => [textOf(expression, given), literal.text])
      return parts.includes(undefined) ? undefined : node.head.text + parts.join('')
    }
    if (ts.isIdentifier(node)) return given.get(declared(node)) ?? textOf(constant(node))
    if (!ts.isCallExpression(node)) return
    const made = constant(node.expression)
    if (made && ts.isArrowFunction(made))
      return textOf(made.body, new Map(made.parameters.map((it, i) => [it, textOf(node.arguments[i], given)])))
  }
  function declared(name) {
    const symbol = checker.getSymbolAtLocation(name)
    return (symbol?.flags & ts.SymbolFlags.Alias ? checker.getAliasedSymbol(symbol) : symbol)?.valueDeclaration
  }
  function constant(name) {
    const meant = declared(name)
    if (meant && ts.isVariableDeclaration(meant) && meant.parent.flags & ts.NodeFlags.Const) return meant.initializer
  }
}
