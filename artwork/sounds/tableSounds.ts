/*
 * Composes the sounds of a poker table from cards, chips, knocks and notes. A `TableCharacter`
 * supplies the materials, pitches and instrument, so one recipe sounds different from table to
 * table. `renderTableSound` looks up a recipe by name, runs it and puts the result into the shared
 * room. One random source runs through every step of a recipe, so adding or reordering a layer
 * changes all later draws, even those of untouched layers.
 */
import type { TableCharacter } from './characters';
import { cardFlick, cardLanding, cardSlide, chipClick, chipDrop, knock, tableThump } from './materials';
import { around, arrange, inRoom, mixInto, shape, silence } from './signal';
import type { Random, Signal } from './signal';

type TableSound = (table: TableCharacter, random: Random) => Signal;

/**
 * Twelve half tones double the pitch: with a keynote of 440, 12 gives 880 and 0 gives 440.
 */
const pitchOf = (table: TableCharacter, halfTones: number) => table.keynote * 2 ** (halfTones / 12);

function melody(table: TableCharacter, random: Random, notes: readonly number[], gap: number): Signal {
  return arrange(notes.map((note, index) => [index * gap, table.instrument(random, pitchOf(table, note))]));
}

/** The few quiet notes that tell one action from another in presets that have them. */
function accent(table: TableCharacter, random: Random, notes: readonly number[]): Signal {
  // The fade runs over the whole phrase, not over each note, so later notes start quieter: the
  // fourth one, at 0.21 seconds, begins at about 0.35 of the accent.
  return shape(melody(table, random, notes, 0.07), (seconds) => table.accent * Math.exp(-seconds / 0.2));
}

/** Chips that are set down one after the other, `gap` seconds apart. */
function chipsDown(table: TableCharacter, random: Random, count: number, gap: number): Signal {
  // Leaves room for the slowest case: gaps stray by at most 30 percent, and the last chip rings
  // for 0.32 seconds. `mixInto` would silently drop what reaches beyond the end.
  const sound = silence(count * gap * 1.3 + 0.4);
  let at = 0;
  for (let chip = 0; chip < count; chip++) {
    mixInto(sound, chipDrop(random, table.chip), at, around(random, 0.85, 0.18));
    at += around(random, gap, 0.3);
  }
  return sound;
}

/** Many chips rubbing against each other while they are pushed or raked over the cloth. */
function chipsSliding(table: TableCharacter, random: Random, seconds: number, perSecond: number): Signal {
  const sound = silence(seconds + 0.15);
  // A share below 1 keeps each step positive, here 0.2 to 1.8 times the mean, so the loop is sure
  // to end.
  for (let at = 0; at < seconds; at += around(random, 1 / perSecond, 0.8)) {
    const swelling = Math.sin((Math.PI * at) / seconds) ** 0.7;
    mixInto(sound, chipClick(random, table.chip), at, swelling * around(random, 0.4, 0.6));
  }
  mixInto(sound, cardSlide(random, { snap: 1200, air: 4200 }, seconds), 0, 0.22);
  return sound;
}

/** Two halves of a deck run into each other, the bridge falls shut, and the deck is squared on the table. */
function riffle(table: TableCharacter, random: Random): Signal {
  // Long enough for the slowest run: even if every gap strays to its longest, the landing ends at
  // about 1.3 seconds.
  const sound = silence(1.35);
  const cards = 30;
  let at = 0;
  for (let card = 0; card < cards; card++) {
    // Speed is 0 at the first card and 1 in the middle, so gaps shrink from 21 to 10 milliseconds
    // and widen again while the flicks grow louder and then softer.
    const speed = Math.sin((Math.PI * card) / cards);
    mixInto(sound, cardFlick(random, table.card), at, around(random, 0.34 + 0.4 * speed, 0.3));
    at += around(random, 0.021 - 0.011 * speed, 0.28);
  }
  at += 0.09;
  // The bridge falls faster and evenly, and its flicks fade from about 0.3 to 0.1.
  for (let card = 0; card < 34; card++) {
    mixInto(sound, cardFlick(random, table.card), at, around(random, 0.3 * (1 - card / 50), 0.3));
    at += around(random, 0.0075, 0.25);
  }
  mixInto(sound, cardLanding(random, table.card), at + 0.1, 0.5);
  mixInto(sound, tableThump(random, 150), at + 0.1, 0.4);
  return sound;
}

const card: TableSound = (table, random) => {
  const landing = [table.cardClipStart + 0.012, cardLanding(random, table.card)] as const;
  // A clip that starts at 0 has no room for the approach, so the landing stands alone.
  if (table.cardClipStart === 0) return arrange([landing]);
  // Before a later start the file holds the card's way to the table.
  return arrange([[0.08, cardSlide(random, table.card, 0.3), 0.5], landing]);
};

/** Every sound of a table by its file name. */
export const tableSounds: Record<string, TableSound> = {
  card,
  shuffle: riffle,
  fold: (table, random) =>
    arrange([
      [0, cardSlide(random, table.card, 0.24), 0.8],
      [0.03, cardSlide(random, table.card, 0.25), 0.55],
      [0.215, cardLanding(random, table.card), 0.42],
      [0.02, accent(table, random, [7, 0])],
    ]),
  check: (table, random) =>
    arrange([
      [0, knock(random, table.rail)],
      [0.135, knock(random, table.rail * 0.97), 0.82],
      [0, accent(table, random, [0]), 0.7],
    ]),
  call: (table, random) =>
    arrange([
      [0, chipsDown(table, random, 3, 0.062)],
      [0.01, accent(table, random, [5])],
    ]),
  bet: (table, random) =>
    arrange([
      [0, chipsDown(table, random, 5, 0.052)],
      [0.01, accent(table, random, [0, 5])],
    ]),
  raise: (table, random) =>
    arrange([
      [0, chipsDown(table, random, 4, 0.04)],
      [0.27, chipsDown(table, random, 5, 0.034), 1.1],
      [0.02, accent(table, random, [0, 5, 9])],
    ]),
  'all-in': (table, random) =>
    arrange([
      [0, chipsSliding(table, random, 0.55, 95)],
      [0.5, chipsDown(table, random, 10, 0.028), 1],
      [0.52, tableThump(random, 104), 0.9],
      [0.08, accent(table, random, [0, 5, 9, 12]), 1.1],
    ]),
  'reveal-hole-cards': (table, random) =>
    arrange([
      [0, cardSlide(random, table.card, 0.12), 0.35],
      [0.085, cardLanding(random, table.card), 0.9],
      [0.215, cardLanding(random, table.card)],
    ]),
  showdown: (table, random) =>
    arrange([
      [0, chipsSliding(table, random, 0.62, 70), 0.62],
      [0.5, chipsDown(table, random, 3, 0.05), 0.42],
      [0.06, melody(table, random, table.winNotes, 0.105), 0.42],
    ]),
  'your-turn': (table, random) => melody(table, random, table.turnNotes, 0.135),
  // The note is rendered once and placed twice, so both beeps are identical; `arrange` only reads
  // its sources.
  beep: (table, random) => {
    const note = shape(table.instrument(random, pitchOf(table, 12)), (seconds) => Math.exp(-seconds / 0.07));
    return arrange([
      [0, note],
      [0.15, note],
    ]);
  },
};

/**
 * A name without an entry throws here, because the lookup yields undefined and is then called.
 */
export function renderTableSound(name: string, table: TableCharacter, random: Random): Signal {
  return inRoom(tableSounds[name]!(table, random), table.room);
}
