/*
 * Checks relative imports against an ordered list of folders. The options name a parent folder and
 * the order; for each file below it, the importing and the imported path are cut down to their
 * first folder under that parent, and the two places in the list are compared. Absolute and
 * package names are passed over.
 */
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
        const getPath = (file) => relative(root, file).split(sep);
        const [folder] = getPath(place);
        const findFault = (name) => {
          const path = getPath(resolve(place, name));
          const [known] = path;
          // Within its own folder a file may import freely, and ".." means that the target lies
          // outside the parent.
          if (known === folder || known === '..') return null;
          if (!order.includes(folder)) return `Give ${parent}/${folder} its place in the order of folders.`;
          // A single part is a file directly in the parent: "../main" gives "main", and ".." gives
          // an empty name, reported as "index".
          if (!order.includes(known)) {
            return path.length > 1
              ? `Give ${parent}/${known} its place in the order of folders.`
              : `${parent}/${known || 'index'} puts the folders together: none of them knows it.`;
          }
          if (order.indexOf(known) < order.indexOf(folder)) return null;
          return `"${folder}" comes before "${known}": what it needs from there is a property or a port.`;
        };
        const check = (node) => {
          // `export { a }` has no source, and a computed `import()` has no text to check.
          const name = node.source?.value;
          const message = typeof name === 'string' && name.startsWith('.') ? findFault(name) : null;
          if (message) context.report({ node, message });
        };
        return {
          ImportDeclaration: check,
          ImportExpression: check,
          ExportAllDeclaration: check,
          ExportNamedDeclaration: check,
          TSImportType: check,
        };
      },
    },
  },
};
