import { portraits } from './portraits';
import type { SeatedPlayer } from './SeatedPlayer';

/** The pictures that the client brings along. */
const faces = portraits.map(({ address }) => address);

/** People are given the first faces first and bots the last, so that they seldom meet. `number` counts from 0. */
export function getFace(kind: 'person' | 'bot', number: number): string {
  const place = number % faces.length;
  return faces[kind === 'person' ? place : faces.length - 1 - place]!;
}

/** At one table nobody looks like another: a bot gives way, also to somebody who comes later. */
export function keepFacesApart(players: readonly SeatedPlayer[]): void {
  for (const bot of players.filter((player) => player.bot)) {
    const taken = players.filter((player) => player !== bot).map((player) => player.avatarUrl);
    if (taken.includes(bot.avatarUrl)) bot.avatarUrl = faces.findLast((face) => !taken.includes(face)) ?? bot.avatarUrl;
  }
}
