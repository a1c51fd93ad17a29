/** What the DOM of the tests gets wrong, and the cleaner of formatted text relies on; at the end, what Vue would keep. */

/** Read from the prototype, the name of a node is empty there. */
Object.defineProperty(Node.prototype, 'nodeName', {
  configurable: true,
  get(this: Node) {
    if (this instanceof Element) return this.tagName
    return this instanceof Comment ? '#comment' : '#text'
  },
})

/** And an iterator loses its place when the node that it stands on is removed. */
document.createNodeIterator = (root: Node, whatToShow = NodeFilter.SHOW_ALL) => {
  const seen = new Set<Node>()
  const next = (node: Node): Node | undefined => {
    if (!seen.has(node) && whatToShow & (1 << (node.nodeType - 1))) return node
    for (const child of node.childNodes) {
      const found = next(child)
      if (found) return found
    }
  }
  return {
    nextNode() {
      const node = next(root)
      if (node) seen.add(node)
      return node ?? null
    },
  } as NodeIterator
}

// Vue keeps all components that a test has ever drawn for its developer tools, until a real moment has passed.
Object.assign(window, { __VUE_DEVTOOLS_GLOBAL_HOOK__: { emit() {} } })
