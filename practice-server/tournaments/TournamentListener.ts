import type { Entrant } from './Entrant';
import type { Standing, Tournament } from './Tournament';

/** Offers are open until `endsAt`, in milliseconds since the epoch. Prices are cents. */
export interface ChipsOffer {
  readonly chips: number;
  readonly price: number;
  readonly endsAt: number;
}

export interface AddOnOffer extends ChipsOffer {
  readonly maxPerPlayer: number;
}

/** Is told what happens in the tournaments. Nothing of it reaches a player but through a listener; only the tables speak for themselves. */
export interface TournamentListener {
  /** Something that lists, lobbies and rankings show is different now. Comes often. */
  onChange?(tournament: Tournament): void;
  onUnregistered?(tournament: Tournament, userId: string): void;
  onStart?(tournament: Tournament): void;
  onRebuyOffer?(tournament: Tournament, userId: string, offer: ChipsOffer): void;
  onAddOnOffer?(tournament: Tournament, userId: string, offer: AddOnOffer): void;
  onElimination?(tournament: Tournament, standing: Standing): void;
  /** The prizes are paid. `lastRoomId`: where the winner was found. */
  onEnd?(tournament: Tournament, winner: Entrant, lastRoomId: string): void;
  /** Somebody looks at the last table when it is decided already, perhaps once more. */
  onLateViewer?(tournament: Tournament, userId: string, lastRoomId: string): void;
  onCancel?(tournament: Tournament): void;
  /** The player has other tickets than before. */
  onTickets?(userId: string): void;
}
