/** Lint rules for what Hermes, the phone's script engine, lacks. Such code passes in Node and in a browser, and throws on a phone. */

const MISSING_MEMBERS = {
  Array: ['fromAsync'],
  Intl: ['RelativeTimeFormat', 'PluralRules', 'ListFormat', 'DisplayNames', 'Segmenter'],
  Iterator: ['from'],
  Map: ['groupBy'],
  Object: ['groupBy'],
  RegExp: ['escape'],
};
const ITERATOR_SOURCES = ['entries', 'keys', 'matchAll', 'values'];
const ITERATOR_HELPERS = 'drop every filter find flatMap forEach map reduce some take toArray'.split(' ');

const noMissingBuiltins = {
  create: (context) => ({
    MemberExpression(node) {
      const name = node.property.name;
      if (name === 'toSorted') {
        context.report({ node, message: 'Hermes has no toSorted: sort a copy.' });
      } else if (Object.hasOwn(MISSING_MEMBERS, node.object.name) && MISSING_MEMBERS[node.object.name].includes(name)) {
        context.report({ node, message: `Hermes has no ${node.object.name}.${name}.` });
      } else if (ITERATOR_HELPERS.includes(name) && returnsIterator(node.object)) {
        context.report({ node, message: 'Hermes has no iterator helpers: spread the iterator into an array first.' });
      }
    },
  }),
};

export default { meta: { name: 'hermes' }, rules: { 'no-missing-builtins': noMissingBuiltins } };

/** `map.values()` returns an iterator; `Object.values(record)` returns an array. */
function returnsIterator({ type, callee }) {
  return (
    type === 'CallExpression' && ITERATOR_SOURCES.includes(callee.property?.name) && callee.object.name !== 'Object'
  );
}
