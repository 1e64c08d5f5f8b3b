import { baseLanguage, FALLBACK_LANGUAGE } from './languages';
import { defaultNS } from './namespaces';

export type TextValues = Record<string, unknown>;
export type TextLookUp = TextLibrary['t'];

interface Language {
  /** By their whole keys: "GameRoom:pots.main". */
  texts: Map<string, string>;
  /** Which form a number asks for: "one", "few", "other". */
  plurals: Intl.PluralRules;
}

/** Tables ask for the same few texts with every event, and looking one up takes longer than drawing it. */
const MOST_KNOWN_TEXTS = 2000;

/** All texts that have been loaded, and the language in which they are read. */
export class TextLibrary {
  private currentLanguage = FALLBACK_LANGUAGE;
  private readonly languages = new Map<string, Language>();
  private readonly knownTexts = new Map<string, string>();

  /** May name a region: "pt-BR". */
  get language(): string {
    return this.currentLanguage;
  }

  set language(code: string) {
    this.currentLanguage = code;
    this.knownTexts.clear();
  }

  /** Takes over the texts of one file: records of texts, and of further records. */
  add(code: string, namespace: string, file: unknown): void {
    const { texts } = this.getLanguage(code);
    const collect = (path: string, entries: object): void => {
      for (const [name, entry] of Object.entries(entries)) {
        if (typeof entry === 'string') texts.set(path + name, entry);
        else if (entry) collect(`${path}${name}.`, entry as object);
      }
    };
    collect(`${namespace}:`, Object(file));
    this.knownTexts.clear();
  }

  /**
   * The text of a key such as "GameRoom:pots.main". The values only ever replace placeholders (and `count` picks the
   * plural), so they may come from the server.
   */
  readonly t = (key: string, values?: TextValues): string => {
    if (!values) return this.lookUp(key);
    const text = this.lookUp(key, typeof values.count === 'number' ? values.count : undefined);
    return text.replace(/\{\{(\w+)\}\}/g, (_, name: string) => String(values[name] ?? ''));
  };

  readonly hasText = (key: string): boolean => this.find(key) !== undefined;

  /** With its placeholders. */
  private lookUp(key: string, count?: number): string {
    const id = count === undefined ? key : `${key} ${count}`;
    const known = this.knownTexts.get(id);
    if (known !== undefined) return known;
    const text = this.find(key, count) ?? key;
    if (this.knownTexts.size >= MOST_KNOWN_TEXTS) this.knownTexts.clear();
    this.knownTexts.set(id, text);
    return text;
  }

  /** English has what the current language lacks. */
  private find(key: string, count?: number): string | undefined {
    const wholeKey = key.includes(':') ? key : `${defaultNS}:${key}`;
    return this.findIn(this.currentLanguage, wholeKey, count) ?? this.findIn(FALLBACK_LANGUAGE, wholeKey, count);
  }

  private findIn(code: string, key: string, count?: number): string | undefined {
    const { texts, plurals } = this.getLanguage(code);
    if (count === undefined) return texts.get(key);
    const none = count === 0 ? texts.get(`${key}_zero`) : undefined;
    return none ?? texts.get(`${key}_${plurals.select(count)}`) ?? texts.get(key);
  }

  private getLanguage(code: string): Language {
    const name = baseLanguage(code);
    const known = this.languages.get(name);
    if (known) return known;
    const language = { texts: new Map<string, string>(), plurals: new Intl.PluralRules(name) };
    this.languages.set(name, language);
    return language;
  }
}
