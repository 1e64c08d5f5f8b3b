/*
 * Holds the text files of each supported language against the English ones, and the client's
 * sources against both rules for texts: keys exist, and markup has no words of its own. The files
 * are read from disk and flattened to whole keys. English and the list of sources are read once,
 * at the start, while each other language is read just before its own tests.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { beforeAll, describe, expect, it } from 'vitest';
import { FALLBACK_LANGUAGE, supportedLanguages } from './languages';
import { componentNamespaces, coreNamespaces, desktopProgramNamespace } from './namespaces';

interface TextFile {
  [key: string]: string | TextFile;
}

/**
 * Exclusive: the counts tried run from 0 to 199.
 */
const HIGHEST_COUNT = 200;
const PLURAL_FORM = /_(zero|one|two|few|many|other)$/;

/** All texts of a language by their whole key: "GameRoom:pots.main". */
function readTexts(language: string): Map<string, string> {
  const texts = new Map<string, string>();
  const collect = (path: string, file: TextFile): void => {
    for (const [key, value] of Object.entries(file)) {
      if (typeof value === 'string') texts.set(path + key, value);
      else collect(`${path}${key}.`, value);
    }
  };
  for (const namespace of [...coreNamespaces, ...componentNamespaces, desktopProgramNamespace]) {
    const address = new URL(`../../public/locales/${language}/${namespace}.json`, import.meta.url);
    collect(`${namespace}:`, JSON.parse(readFileSync(address, 'utf8')) as TextFile);
  }
  return texts;
}

/**
 * "left_one" and "left_few" both become "left", which lets languages with different numbers of
 * forms be compared.
 */
const withoutForm = (key: string): string => key.replace(PLURAL_FORM, '');
/** Placeholders and markup, which a text must keep; a plural form may write its number out. */
const marksOf = (text = ''): string[] =>
  (text.match(/\{\{?\w+\}\}?|<[^>]+>/g) ?? []).filter((mark) => mark !== '{{count}}').sort();

const english = readTexts(FALLBACK_LANGUAGE);
/**
 * Where English has several forms of a key, the last one read stays and speaks for all of them.
 */
const englishByPlainKey = new Map([...english].map(([key, text]) => [withoutForm(key), text]));

const client = new URL('../', import.meta.url);
const sources = readdirSync(client, { recursive: true, encoding: 'utf8' }).filter((file) =>
  /(?<!\.test)\.tsx?$/.test(file),
);

it('has an English text for every key that the client names in full', () => {
  // Finds only keys in single quotes with their namespace before the colon. Keys that are put
  // together, or that leave the namespace out, aren't seen.
  const wholeKey = new RegExp(`'((?:${[...coreNamespaces, ...componentNamespaces].join('|')}):[\\w.]+)'`, 'g');
  const keys = sources.flatMap((file) =>
    [...readFileSync(new URL(file, client), 'utf8').matchAll(wholeKey)].map((match) => match[1]!),
  );
  expect(keys.filter((key) => !englishByPlainKey.has(key))).toEqual([]);
  // A pattern that matched nothing would pass the check above with an empty list.
  expect(keys.length).toBeGreaterThan(100);
});

it.each(['account', 'cash', 'lobbies', 'shell', 'table', 'tournaments', 'ui'])(
  'finds no text in the markup of %s',
  (folder) => {
    // Matches quoted attributes only, so title={...} passes. Two letters in a row make a text; a
    // sign or a single letter doesn't.
    const spoken = /\s(?:alt|aria-label|label|placeholder|title)="(?!Velmora")[^"]*\p{L}{2}[^"]*"/gu;
    const views = sources.filter((file) => file.startsWith(`${folder}/`) && /(?<!gallery\/\w+)\.tsx$/.test(file));
    expect(views.flatMap((file) => readFileSync(new URL(file, client), 'utf8').match(spoken) ?? [])).toEqual([]);
    expect(views.length).toBeGreaterThan(10);
  },
);

describe.each(supportedLanguages.map(({ code }) => code))('The texts in %s', (language) => {
  let texts = new Map<string, string>();
  // Read here and not in the body of `describe`, which runs for all languages while the tests are
  // still being collected.
  beforeAll(() => {
    texts = readTexts(language);
  });

  it('say all that the English ones say, and nothing else', () => {
    expect([...new Set([...texts.keys()].map(withoutForm))].sort()).toEqual([...englishByPlainKey.keys()].sort());
    expect([...texts].filter(([, text]) => text.trim() === '')).toEqual([]);
  });

  it('keep the placeholders and the markup', () => {
    // The marks are sorted, so a translation may put its placeholders in another order, but may
    // not drop, add or repeat one.
    const changed = [...texts].filter(
      ([key, text]) => marksOf(text).join() !== marksOf(englishByPlainKey.get(withoutForm(key))).join(),
    );
    expect(changed).toEqual([]);
  });

  it('have each plural form of the language', () => {
    const rules = new Intl.PluralRules(language);
    // Only forms that whole numbers ask for are required. Polish has "one", "few" and "many" for
    // them and needs no "other", which it keeps for fractions.
    const forms = new Set(Array.from({ length: HIGHEST_COUNT }, (_, count) => rules.select(count)));
    const counted = new Set([...texts.keys()].filter((key) => PLURAL_FORM.test(key)).map(withoutForm));
    const missing = [...counted].flatMap((key) =>
      [...forms].map((form) => `${key}_${form}`).filter((formKey) => !texts.has(formKey)),
    );
    expect(missing).toEqual([]);
  });
});
