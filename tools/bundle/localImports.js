/**
 * Babel plugin: `import { GRID } from './grid'` also becomes a local constant.
 * The bundler reads an import through a getter at every use, which Hermes, having no JIT, pays for inside every loop.
 * Safe only where no import cycle exists (the linter sees to that) and no export is reassigned.
 */
module.exports = ({ types: t }) => ({
  name: 'local-imports',
  visitor: {
    Program: {
      // On exit: TypeScript has removed the imports of types by then.
      exit(program) {
        const imports = program.get('body').filter((statement) => statement.isImportDeclaration());
        const constants = imports
          .flatMap(({ node }) => node.specifiers)
          .filter((specifier) => t.isImportSpecifier(specifier))
          .map((specifier) => {
            const { name } = specifier.local;
            program.scope.removeBinding(name);
            specifier.local = program.scope.generateUidIdentifier(name);
            return t.variableDeclarator(t.identifier(name), t.cloneNode(specifier.local));
          });
        if (constants.length === 0) return;
        program.unshiftContainer('body', t.variableDeclaration('const', constants));
        program.scope.crawl();
      },
    },
  },
});
