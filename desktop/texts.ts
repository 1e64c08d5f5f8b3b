import { app } from 'electron';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import english from '../public/locales/en/DesktopProgram.json';
import { BUILD_DIR } from './settings';

export type TextKey = keyof typeof english;
type LookUp = (key: TextKey, values?: Partial<Record<string, string>>) => string;

/** None until a page of the client has said it. */
let pageLanguage = '';

export function followPageLanguage(code: string): void {
  pageLanguage = code;
}

/** Of the program's own questions, in the language that the player reads now. */
export function getTexts(): LookUp {
  const texts = readTexts();
  return (key, values = {}) => texts[key].replace(/\{\{(\w+)\}\}/g, (_, name: string) => values[name] ?? '');
}

/** In the language of the client's pages, else in the first of the system's that the client speaks, else in English. */
function readTexts(): typeof english {
  for (const code of [pageLanguage, ...app.getPreferredSystemLanguages()]) {
    // "pt-BR" is Portuguese.
    const [language = ''] = /^[a-z]+/.exec(code) ?? [];
    try {
      const file = join(BUILD_DIR, 'locales', language, 'DesktopProgram.json');
      return { ...english, ...(JSON.parse(readFileSync(file, 'utf8')) as Partial<typeof english>) };
    } catch {
      // The client doesn't speak it.
    }
  }
  return english;
}
