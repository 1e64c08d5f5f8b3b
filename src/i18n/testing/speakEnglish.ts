import { readFileSync } from 'node:fs';
import { componentNamespaces, coreNamespaces } from '../namespaces';
import { library } from '../textFiles';

/** Before every unit test: there is no page that would fetch the texts. */
for (const name of [...coreNamespaces, ...componentNamespaces]) {
  const address = new URL(`../../../public/locales/en/${name}.json`, import.meta.url);
  library.add('en', name, JSON.parse(readFileSync(address, 'utf8')));
}
