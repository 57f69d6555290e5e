/** A Babel plugin: Jest runs CommonJS, where `import()` throws. */
module.exports = ({ template }) => ({
  visitor: {
    CallExpression(call) {
      if (!call.get('callee').isImport()) return;
      const [source] = call.node.arguments;
      call.replaceWith(template.expression.ast`Promise.resolve().then(() => require(${source}))`);
    },
  },
});
