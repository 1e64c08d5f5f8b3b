import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';

/** What players get: the build's pages, and those that it writes into its windows. The cashier's leads on at once. */
const pages = readdirSync('.')
  .filter((file) => file.endsWith('.html') && file !== 'ui-gallery.html')
  .concat(['public', 'src'].flatMap(listFiles))
  .filter((file) => /\.(?:html|tsx?)$/.test(file))
  .map((file) => ({ file, text: readFileSync(file, 'utf8') }))
  .filter(({ text }) => /<body(?!><\/body>)/.test(text));

function listFiles(folder: string): string[] {
  return readdirSync(folder, { recursive: true, encoding: 'utf8' }).map((file) => join(folder, file));
}

test.each(pages)('no browser translates $file: it would take the texts away from the views', ({ text }) => {
  // With the first Chrome offers none. Firefox heeds only the second, and not on <html>.
  expect(text).toContain('<meta name="google" content="notranslate"');
  expect(text).toContain('<body translate="no"');
});
