import { dirname, relative, resolve, sep } from 'node:path';

const projectRoot = resolve(import.meta.dirname, '../..');

/** Each folder knows only those that come before it in the given order, so that none know each other in a circle. */
export default {
  meta: { name: 'folders' },
  rules: {
    'one-way': {
      meta: { schema: [{ type: 'string' }, { type: 'array', items: { type: 'string' } }] },
      create(context) {
        const [parent, order] = context.options;
        const root = resolve(projectRoot, parent);
        const place = dirname(context.filename);
        // What lies beside the folders puts them together.
        if (place === root) return {};
        const getFolder = (path) => relative(root, path).split(sep)[0];
        const folder = getFolder(place);
        const check = (node) => {
          const name = node.source?.value;
          if (typeof name !== 'string' || !name.startsWith('.')) return;
          const known = getFolder(resolve(place, name));
          if (known === folder || known === '..') return;
          const unplaced = [folder, known].find((each) => !order.includes(each));
          if (unplaced) {
            context.report({ node, message: `Give ${parent}/${unplaced} its place in the order of folders.` });
          } else if (order.indexOf(known) > order.indexOf(folder)) {
            const message = `"${folder}" comes before "${known}": what it needs from there is a property or a port.`;
            context.report({ node, message });
          }
        };
        return {
          ImportDeclaration: check,
          ImportExpression: check,
          ExportAllDeclaration: check,
          ExportNamedDeclaration: check,
        };
      },
    },
  },
};
