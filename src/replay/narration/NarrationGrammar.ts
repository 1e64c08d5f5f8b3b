import { t } from '../../i18n/textFiles';
import { openNarrationLine, sanitizeNarrationText, stopNarrationLine, truncateNarrationText } from './narrationText';

/** The keys of what may stand around a sentence, and how often it does. */
export interface NarrationFrame {
  openers?: readonly string[];
  closers?: readonly string[];
  openerChance?: number;
  closerChance?: number;
}

interface Bag {
  /** The places in the pool that are still to be given, the next one last. */
  left: number[];
  lastGiven: number;
}

const OPENER_CHANCE = 0.18;
const CLOSER_CHANCE = 0.26;

/** Puts sentences together, and sees to it that they don't repeat themselves. */
export class NarrationGrammar {
  private readonly bags = new Map<readonly unknown[], Bag>();
  private lastLine = '';

  constructor(private readonly random: () => number) {}

  /** Every phrase of a pool comes once before any comes again, and none twice in a row. */
  pick<T>(pool: readonly T[]): T {
    if (pool.length === 0) throw new Error('Narration phrase collection must not be empty');
    const bag = this.bags.get(pool) ?? { left: [], lastGiven: -1 };
    this.bags.set(pool, bag);
    if (bag.left.length === 0) bag.left = this.refillBag(pool.length, bag.lastGiven);
    bag.lastGiven = bag.left.pop()!;
    return pool[bag.lastGiven]!;
  }

  refillBag(size: number, avoided: number): number[] {
    const bag = Array.from({ length: size }, (_, index) => index);
    for (let place = size - 1; place > 0; place -= 1) swap(bag, place, Math.floor(this.draw() * (place + 1)));
    if (size > 1 && bag.at(-1) === avoided) swap(bag, 0, size - 1);
    return bag;
  }

  chance(probability: number): boolean {
    return this.draw() < probability;
  }

  compose(body: string, frame: NarrationFrame = {}): string {
    const { openers, closers, openerChance = OPENER_CHANCE, closerChance = CLOSER_CHANCE } = frame;
    let line = this.assemble(body, openers, closers, openerChance, closerChance);
    if (line === this.lastLine && (openers || closers)) line = this.assemble(body, openers, closers, 1, 1);
    this.lastLine = line;
    return line;
  }

  private assemble(
    body: string,
    openers: readonly string[] | undefined,
    closers: readonly string[] | undefined,
    openerChance: number,
    closerChance: number,
  ): string {
    let line = stopNarrationLine(body);
    if (openers && this.chance(openerChance)) line = openNarrationLine(t(this.pick(openers)), line);
    if (closers && this.chance(closerChance)) {
      line = t('Narration:line.beforeCloser', { line, closer: t(this.pick(closers)) });
    }
    return truncateNarrationText(sanitizeNarrationText(line));
  }

  /** Whatever the source says, a number from 0 up to 1. */
  private draw(): number {
    const number = this.random();
    return Number.isFinite(number) ? number - Math.floor(number) : 0;
  }
}

function swap(bag: number[], first: number, second: number): void {
  [bag[first], bag[second]] = [bag[second]!, bag[first]!];
}
