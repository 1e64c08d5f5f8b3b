import type { HandReplayDocument } from '../document/HandReplayDocument';
import type { HandReplayFrameSet } from './HandReplayFrameSet';

const MOST_ID_CHARACTERS = 96;

/** The table, game and hand that a replay plays. */
export type ReplayIdentity = Pick<HandReplayFrameSet, 'roomId' | 'gameId' | 'handId'>;

function sanitizeReplayIdForRoom(replayId: string): string {
  return replayId.replace(/[^A-Za-z0-9._~-]/g, '-').slice(0, MOST_ID_CHARACTERS);
}

export function getReplayIdentity({ replayId }: HandReplayDocument): ReplayIdentity {
  const roomId = `hand-replay:${sanitizeReplayIdForRoom(replayId)}`;
  return { roomId, gameId: `${roomId}:game`, handId: `${roomId}:hand` };
}

/** The moment of the replay's clock, as server messages write it. */
export function toReplayTime({ createdAt }: HandReplayDocument, atMs: number): string {
  return new Date(Date.parse(createdAt) + atMs).toISOString();
}
