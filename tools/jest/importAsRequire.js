/** Babel plugin: `import('./x')` loads through `require`, because Jest's CommonJS modules have no `import()`. */
module.exports = ({ template }) => ({
  name: 'import-as-require',
  visitor: {
    CallExpression(call) {
      if (!call.get('callee').isImport()) return;
      const [source] = call.node.arguments;
      call.replaceWith(template.expression.ast`Promise.resolve().then(() => require(${source}))`);
    },
  },
});
