import ts from 'typescript'

const { ExclamationToken, BarBarToken } = ts.SyntaxKind

/** What is asked whether it is true, and TypeScript looks away: it reports `if (promise)`, `promise && ...` itself. */
function asked(node) {
  if (ts.isPrefixUnaryExpression(node)) return node.operator === ExclamationToken && node.operand
  if (ts.isBinaryExpression(node)) return node.operatorToken.kind === BarBarToken && node.left
  if (ts.isForStatement(node)) return node.condition
  return (ts.isWhileStatement(node) || ts.isDoStatement(node)) && node.expression
}

/** Finds promises that are taken for their outcome: `if (!showConfirm('...')) return` never returns. */
export const forgottenAwait = (checker) => (node) => {
  const promise = asked(node)
  if (!promise) return
  const type = checker.getTypeAtLocation(promise)
  const kinds = type.isUnion() ? type.types : [type]
  if (kinds.every((kind) => kind.getProperty('then')))
    return `'${promise.getText()}' is a promise, always true: await it`
}
