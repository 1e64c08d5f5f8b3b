import type { Outline } from './shapes';

/** The corners of the room's emblem, for things that wear it in relief. */
export const emblemOutlines = {
  letter: [
    [2, 16],
    [27, 16],
    [50, 70],
    [73, 16],
    [98, 16],
    [61, 98],
    [39, 98],
  ],
  gem: [
    [50, 4],
    [63, 24],
    [50, 48],
    [37, 24],
  ],
} satisfies Record<string, Outline>;
