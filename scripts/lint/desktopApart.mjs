import { dirname, relative, resolve, sep } from 'node:path';

const root = resolve(import.meta.dirname, '../..');
const getPart = (file) => relative(root, file).split(sep)[0];

/** The desktop program opens the client's pages as a browser does: neither is built into the other. */
export default {
  meta: { name: 'desktop' },
  rules: {
    'no-mixing': {
      create: (context) => ({
        ImportDeclaration(node) {
          const name = node.source.value;
          if (!name.startsWith('.')) return;
          const parts = [context.filename, resolve(dirname(context.filename), name)].map(getPart);
          if (!parts.includes('desktop') || !parts.includes('src')) return;
          context.report({ node, message: 'The desktop program and the client know each other by the bridge only.' });
        },
      }),
    },
  },
};
