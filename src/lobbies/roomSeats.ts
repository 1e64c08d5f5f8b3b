import type { CSSProperties } from 'react';
import type { LobbyRoom } from '../protocol/lobby';

type Spot = Pick<CSSProperties, 'top' | 'right' | 'bottom' | 'left' | 'transform'>;

const upperLeft: Spot = { top: '5%', left: '25%' };
const upperRight: Spot = { top: '5%', right: '25%' };
const middleRight: Spot = { top: '45%', right: '5%', transform: 'translateY(-50%)' };
const middleLeft: Spot = { top: '45%', left: '5%', transform: 'translateY(-50%)' };
const lowerRight: Spot = { bottom: '15%', right: '25%' };
const lowerLeft: Spot = { bottom: '15%', left: '25%' };
const lowerMiddle: Spot = { bottom: '15%', left: '50%', transform: 'translateX(-50%)' };

const allInOrFoldSpots = [upperLeft, upperRight, lowerMiddle];
const otherSpots = [upperLeft, upperRight, middleRight, lowerRight, lowerLeft, middleLeft];

/**
 * Where each of a table's seats lies on its picture, by its index. The table itself draws no more than these, either: who
 * sat elsewhere would play without seeing his cards.
 */
export function getRoomSeatSpots({ type, maxPlayers }: LobbyRoom): readonly Spot[] {
  return (type === 'aof' ? allInOrFoldSpots : otherSpots).slice(0, maxPlayers);
}

/**
 * One entry for each seat that the server counts as free: the index of the seat, in ascending order. Undefined where
 * the listed players hold more seats than it counts.
 */
export function listFreeSeats(room: LobbyRoom): (number | undefined)[] {
  const { players, playerSatCount = 0 } = room;
  const takenSeats = new Set(players.map(({ seatIndex }) => seatIndex));
  const seats = getRoomSeatSpots(room).map((_, seatIndex) => seatIndex);
  const freeSeats = seats.filter((seatIndex) => !takenSeats.has(seatIndex));
  const sittingElsewhere = players.filter(({ seatIndex }) => Number(seatIndex) >= seats.length).length;
  const freeCount = seats.length - (playerSatCount - sittingElsewhere);
  return Array.from({ length: Math.max(0, freeCount) }, (_, line) => freeSeats[line]);
}

/** A hand takes two players who don't sit out. */
export function isPlaying(room: LobbyRoom, { isSitOut }: LobbyRoom['players'][number]): boolean {
  return !isSitOut && room.players.filter((player) => !player.isSitOut).length > 1;
}
