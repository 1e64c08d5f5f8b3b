import { readFileSync } from 'node:fs';
import { TextLibrary, type TextLookUp } from '../TextLibrary';

/** For tests of what a player reads: looks texts up as the client does that has loaded these namespaces. */
export function readEnglishTexts(...namespaces: string[]): TextLookUp {
  const library = new TextLibrary();
  for (const name of namespaces) {
    library.add('en', name, JSON.parse(readFileSync(`public/locales/en/${name}.json`, 'utf8')));
  }
  return library.t;
}
