import type { GameKind } from '../games';
import type { BlackjackView } from '../GameVisit';
import type { PayTable } from '../rules/slots';

/** What a game's page is told about it. */
export interface GameData {
  readonly visit: string;
  readonly title: string;
  readonly kind: GameKind;
  readonly isForFun: boolean;
  /** Cents. */
  readonly balance: number;
  readonly stakes: readonly number[];
  readonly roundPath: string;
  readonly seenPath: string;
  readonly titlePicture: string;
  readonly cardsPath: string;
  /** Of a machine: pictures, the rarest first, and what they pay. */
  readonly symbols: readonly string[];
  readonly pays: PayTable;
  readonly openHand: BlackjackView | null;
}
