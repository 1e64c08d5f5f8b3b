import { hashText } from '../../core/hashText';

const WORD_COUNT = 2_048;
const WORD_BITS = 32;
const DIGITS_PER_WORD = 8;
const HASH_OFFSETS = [2_166_136_261, 2_538_058_380, 668_265_261];
/** The filter's earlier, shorter form. */
const SHORT_WORD_COUNT = 256;
const FILTER_TEXT = /^[0-9a-f]{16384}$/;

/**
 * Remembers, in a fixed space, every request id that the account has ever used on this page or an earlier one.
 * It may take a new id for a used one, never the other way round.
 */
export class SubmittedIds {
  readonly wordCount = WORD_COUNT;
  private readonly words = new Uint32Array(WORD_COUNT);
  private text: string | null = null;

  has(requestId: string): boolean {
    return bitsOf(requestId).every(({ word, mask }) => (this.words[word]! & mask) !== 0);
  }

  add(requestId: string): void {
    for (const { word, mask } of bitsOf(requestId)) this.merge(word, mask);
  }

  /** Adds what an earlier filter has seen. False when that is no filter. */
  addAll(stored: unknown): boolean {
    const words = readWords(stored);
    if (!words) return false;
    for (let index = 0; index < WORD_COUNT; index += 1) this.merge(index, words[index % words.length]!);
    return true;
  }

  toString(): string {
    this.text ??= Array.from(this.words, (word) => word.toString(16).padStart(DIGITS_PER_WORD, '0')).join('');
    return this.text;
  }

  private merge(word: number, bits: number): void {
    const merged = (this.words[word]! | bits) >>> 0;
    if (merged === this.words[word]) return;
    this.words[word] = merged;
    this.text = null;
  }
}

function bitsOf(requestId: string): { word: number; mask: number }[] {
  return HASH_OFFSETS.map((offset) => {
    const bit = hashText(requestId, offset) % (WORD_COUNT * WORD_BITS);
    return { word: Math.floor(bit / WORD_BITS), mask: (1 << (bit % WORD_BITS)) >>> 0 };
  });
}

function readWords(stored: unknown): number[] | null {
  if (typeof stored === 'string' && FILTER_TEXT.test(stored)) {
    return Array.from({ length: WORD_COUNT }, (_, index) =>
      Number.parseInt(stored.slice(index * DIGITS_PER_WORD, (index + 1) * DIGITS_PER_WORD), 16),
    );
  }
  const isShortForm = Array.isArray(stored) && stored.length === SHORT_WORD_COUNT && stored.every(isWord);
  return isShortForm ? stored : null;
}

function isWord(value: unknown): value is number {
  return Number.isInteger(value) && (value as number) >= 0 && (value as number) <= 0xffff_ffff;
}
