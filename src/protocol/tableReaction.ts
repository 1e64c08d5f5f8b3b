/** Throwables: small pictures that players throw at each other across the table. */

export const tableReactionIds = [
  'banana',
  'beer',
  'bomb',
  'bottle',
  'coin',
  'confused',
  'crown',
  'eyes',
  'faceInClouds',
  'fish',
  'ghost',
  'heartFingers',
  'heartHands',
  'heart',
  'horns',
  'lyingFace',
  'moneyFace',
  'monkeyFace',
  'monkeyHands',
  'penguin',
  'poop',
  'rofl',
  'skull',
  'starStruck',
  'turtle',
  'worm',
  'zanyFace',
  'zzz',
] as const;
export type TableReactionId = (typeof tableReactionIds)[number];

export const tableReactionRejectionReasons = [
  'invalid_reaction',
  'source_not_seated',
  'source_not_active',
  'target_not_seated',
  'self_target_not_allowed',
  'rate_limited',
  'room_not_available',
] as const;
export type TableReactionRejectionReason = (typeof tableReactionRejectionReasons)[number];

export interface TableReactionEvent {
  reactionEventId: string;
  roomId: string;
  sequence: number;
  serverTime: string;
  reactionId: TableReactionId;
  sourceUserId: string;
  sourceUsername: string;
  targetUserId: string;
  targetUsername: string;
  sourceAvatarUrl?: string;
  targetAvatarUrl?: string;
  sourceSeatIndex?: number;
  targetSeatIndex?: number;
}
