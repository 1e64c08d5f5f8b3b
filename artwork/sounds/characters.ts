import type { CardStock, ChipStock } from './materials';
import { deskBell, glass, marimba, pluck, vibraphone } from './tones';
import type { Instrument } from './tones';

/** What the table of one sound preset is made of, and the instrument that speaks to the player. */
export interface TableCharacter {
  folder: string;
  /** Where the card clip starts in its file. The table plays it from this point. */
  cardClipStart: number;
  chip: ChipStock;
  card: CardStock;
  /** Pitch of the rail under a checking player's knuckles, in hertz. */
  rail: number;
  /** How much of the room is heard, from 0 to 1. */
  room: number;
  instrument: Instrument;
  /** The note, in hertz, to which all of the preset's notes are tuned. */
  keynote: number;
  /** Steps in half tones above the keynote. */
  turnNotes: readonly number[];
  winNotes: readonly number[];
  /** Loudness of the notes that colour the players' actions; 0 leaves chips and cards alone. */
  accent: number;
}

const clay: ChipStock = { pitch: 2700, ring: 0.0042, grit: 0.5 };
const ceramic: ChipStock = { pitch: 3600, ring: 0.0078, grit: 0.3 };
const linen: CardStock = { snap: 1900, air: 6200 };
const plastic: CardStock = { snap: 2700, air: 8600 };

export const characters: readonly TableCharacter[] = [
  {
    folder: '',
    cardClipStart: 0.48,
    chip: clay,
    card: linen,
    rail: 236,
    room: 0.55,
    instrument: deskBell,
    keynote: 880,
    turnNotes: [0],
    winNotes: [0, 7],
    accent: 0,
  },
  {
    folder: 'presets/classic',
    cardClipStart: 0,
    chip: { pitch: 3100, ring: 0.0062, grit: 0.4 },
    card: { snap: 2250, air: 7000 },
    rail: 188,
    room: 0.85,
    instrument: marimba,
    keynote: 392,
    turnNotes: [0, 7],
    winNotes: [0, 4, 7, 12],
    accent: 0,
  },
  {
    folder: 'presets/theme-fx2',
    cardClipStart: 0,
    chip: { pitch: 2900, ring: 0.0055, grit: 0.42 },
    card: linen,
    rail: 214,
    room: 0.7,
    instrument: vibraphone,
    keynote: 440,
    turnNotes: [5, 12],
    winNotes: [0, 5, 9, 12],
    accent: 0.12,
  },
  {
    folder: 'presets/theme-fx1',
    cardClipStart: 0,
    chip: ceramic,
    card: plastic,
    rail: 262,
    room: 0.9,
    instrument: glass,
    keynote: 659.26,
    turnNotes: [0, 5],
    winNotes: [0, 4, 7, 11, 12],
    accent: 0.2,
  },
  {
    folder: 'presets/modern',
    cardClipStart: 0,
    chip: { pitch: 3300, ring: 0.0035, grit: 0.25 },
    card: plastic,
    rail: 294,
    room: 0.25,
    instrument: pluck,
    keynote: 523.25,
    turnNotes: [0, 7],
    winNotes: [0, 7, 12],
    accent: 0.45,
  },
];
