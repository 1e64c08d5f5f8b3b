/**
 * A plain record also has what every record inherits: asked for a name that a server chose, "constructor" for example,
 * it answers with a function, and the screen that shows the answer is gone. So no table of ours says that any text may
 * be asked of it. `findByName` asks for a table's own names only, and the type checker refuses every other way.
 */
const message =
  'Leave out this type and read the table with findByName(table, name), or use a Map: ' +
  'a record that takes any text also answers to "constructor".';

/** What comes from outside is read under our own names. */
const typesFromOutside = ['TSUnknownKeyword', 'TSNeverKeyword'];

export default {
  meta: { name: 'tables' },
  rules: {
    'no-open-record': {
      create: (context) => ({
        TSTypeReference(node) {
          // Only checks the values, and leaves the names as they are.
          if (node.parent.type === 'TSSatisfiesExpression') return;
          const [key, value] = node.typeArguments?.params ?? [];
          if (node.typeName.name !== 'Record' || key?.type !== 'TSStringKeyword') return;
          if (!typesFromOutside.includes(value?.type)) context.report({ node, message });
        },
        TSIndexSignature(node) {
          const [key] = node.parameters;
          if (key?.typeAnnotation?.typeAnnotation.type !== 'TSStringKeyword') return;
          if (!typesFromOutside.includes(node.typeAnnotation.typeAnnotation.type)) context.report({ node, message });
        },
      }),
    },
  },
};
