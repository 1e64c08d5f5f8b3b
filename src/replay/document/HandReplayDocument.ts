import type { HandCategory } from '../../protocol/gameplay';

/**
 * One recorded hand, as the page that frames the replay hands it over. Amounts are decimal texts, read with
 * `parseScaledAmount`. Only `validateHandReplay` makes one of these: it is frozen, and the rules of a hand hold in it.
 */
export interface HandReplayDocument {
  format: 'velmora.hand-replay';
  schemaVersion: 1;
  replayId: string;
  /** The replay's clock counts from here. */
  createdAt: string;
  playedAt?: string;
  title?: string;
  description?: string;
  /** Where a click on the replay leads. */
  clickUrl?: string;
  source: ReplaySource;
  currency: ReplayCurrency;
  stakes: ReplayStakes;
  table: ReplayTable;
  visibility: ReplayVisibility;
  viewer: ReplayViewer;
  players: readonly ReplayPlayer[];
  initialState: ReplayState;
  timeline: readonly ReplayFrame[];
  result: ReplayResult;
  appearance: ReplayAppearance;
  options: ReplayOptions;
  timing: ReplayTiming;
  integrity?: ReplayIntegrity;
  /** Carried along, never read. */
  extensions?: Readonly<Partial<Record<string, unknown>>>;
}

export type ReplayVariant = 'texas' | 'aof';
export type ReplayMode = 'cash' | 'tournament';
export type ReplayBettingStructure = 'no-limit' | 'pot-limit' | 'fixed-limit';

export interface ReplaySource {
  variant: ReplayVariant;
  mode: ReplayMode;
  rulesVersion: string;
  provenance: ReplayProvenance;
  bettingStructure: ReplayBettingStructure;
  /** Of tournaments only, and of each. */
  tournamentStage?: 'regular' | 'final';
}

export interface ReplayProvenance {
  system: 'velmora' | 'tidewell';
  kind: 'native' | 'imported';
  siteName?: string;
}

export interface ReplayCurrency {
  code: string;
  type: 'fiat' | 'crypto' | 'tournament_chips';
  fractionDigits: number;
}

export interface ReplayStakes {
  smallBlind: string;
  bigBlind: string;
  ante: string;
}

export interface ReplayTable {
  name: string;
  maxSeats: number;
}

/** Which cards that were never shown at the table the document may hold: none, the viewer's, or everybody's. */
export type HoleCardPolicy = 'revealed-only' | 'perspective' | 'all';

export interface ReplayVisibility {
  audience: 'public' | 'private';
  holeCards: HoleCardPolicy;
  identities: 'pseudonymous' | 'display-names';
}

export interface ReplayViewer {
  /** From whose seat the replay is seen. */
  playerId: string | null;
}

export interface ReplayPlayer {
  id: string;
  seat: number;
  displayName: string;
  startingStack: string;
  countryCode?: string;
  avatarPreset?: string;
  avatarUrl?: string;
}

export type ReplayStreet = 'preFlop' | 'flop' | 'turn' | 'river' | 'showdown' | 'complete';

/** The whole table at one moment. */
export interface ReplayState {
  street: ReplayStreet;
  board: readonly string[];
  activePlayerId: string | null;
  dealerPlayerId: string;
  smallBlindPlayerId: string | null;
  bigBlindPlayerId: string | null;
  /** Chips taken out of play so far. */
  deducted: string;
  /** The main pot first. */
  potLayers: readonly ReplayPotLayer[];
  players: readonly ReplayPlayerState[];
}

export interface ReplayPotLayer {
  /** "main", "side-1", "side-2" and so on. */
  id: string;
  kind: 'main' | 'side';
  amount: string;
  eligiblePlayerIds: readonly string[];
}

/** "out" was not dealt into this hand. */
export type ReplayPlayerStatus = 'active' | 'folded' | 'all-in' | 'out';

/** "perspective" cards are known to who watches this replay, but were not shown at the table. */
export type CardsVisibility = 'hidden' | 'perspective' | 'revealed';

export interface ReplayPlayerState {
  playerId: string;
  stack: string;
  /** On this street. */
  bet: string;
  /** In the whole hand. */
  totalCommitted: string;
  status: ReplayPlayerStatus;
  cardsVisibility: CardsVisibility;
  /** Absent when hidden. */
  cards?: readonly string[];
}

export interface ReplayFrame {
  sequence: number;
  atMs: number;
  event: ReplayEvent;
  /** The table after the event. */
  state: ReplayState;
  comment?: string;
}

export type ReplayForcedBetKind = 'ante' | 'smallBlind' | 'bigBlind' | 'straddle' | 'bringIn';
export type ReplayActionName = 'fold' | 'check' | 'call' | 'bet' | 'raise' | 'allIn';
export type ReplayDealtStreet = 'flop' | 'turn' | 'river';

export type ReplayEvent =
  | { kind: 'handStarted' }
  | { kind: 'forcedBetPosted'; playerId: string; betKind: ReplayForcedBetKind; amount: string }
  | { kind: 'holeCardsDealt'; playerIds: readonly string[] }
  | { kind: 'turnStarted'; playerId: string }
  | ReplayPlayerAction
  | { kind: 'streetDealt'; street: ReplayDealtStreet; cards: readonly string[] }
  | { kind: 'showdownStarted' }
  | { kind: 'showdownCardsRevealed'; players: readonly ReplayRevealedPlayer[] }
  | { kind: 'allInEquityUpdated'; street: 'preFlop' | ReplayDealtStreet; pots: readonly ReplayPotEquity[] }
  | { kind: 'winnerDeclared'; winnerIds: readonly string[]; reason: 'showdown' | 'fold' }
  | { kind: 'handEnded' }
  | { kind: 'timerWarning'; playerId: string; remainingMs: number };

export type ReplayEventKind = ReplayEvent['kind'];

export interface ReplayPlayerAction {
  kind: 'playerAction';
  playerId: string;
  action: ReplayActionName;
  /** The chips that this action adds. */
  amount: string;
  /** The player's whole bet on this street. */
  totalBetAfter: string;
  isAuto: boolean;
  isTimeout: boolean;
}

export interface ReplayRevealedPlayer {
  playerId: string;
  cards: readonly string[];
  revealOrder?: number;
  revealGroup?: number;
}

export interface ReplayPotEquity {
  potId: string;
  playerEquities: readonly ReplayPlayerEquity[];
}

export interface ReplayPlayerEquity {
  playerId: string;
  winPercentage: number;
  tiePercentage: number;
  equityPercentage: number;
}

export interface ReplayResult {
  potTotal: string;
  totalAwarded: string;
  winners: readonly ReplayWinner[];
  /** Uncalled bets, given back. */
  returns: readonly ReplayReturn[];
  deductions: readonly ReplayDeduction[];
  showdownHands?: readonly ReplayShowdownHand[];
}

export interface ReplayWinner {
  playerId: string;
  totalAward: string;
  awards: readonly ReplayAward[];
  /** In words, as the room wrote it. */
  handCategory?: string;
  handValue?: number;
  winningCards?: readonly string[];
}

export interface ReplayAward {
  potId: string;
  amount: string;
}

export interface ReplayReturn {
  playerId: string;
  potId: string;
  amount: string;
}

export interface ReplayDeduction {
  kind: 'rake' | 'jackpot' | 'other';
  potId: string;
  amount: string;
}

export interface ReplayShowdownHand {
  playerId: string;
  handValue?: number;
  bestFiveCards: readonly string[];
  tieBreak: ReplayTieBreak;
}

export interface ReplayTieBreak {
  category: HandCategory;
  /** From 2 to 14, the ace. */
  ranks: readonly number[];
}

/** The looks that the replay asks for; whether there are such is found out when it is shown. */
export interface ReplayAppearance {
  profile?: string;
  overrides?: ReplayAppearanceOverrides;
}

export interface ReplayAppearanceOverrides {
  background?: string;
  table?: string;
  overlayEffect?: string;
  potTray?: string;
  cardDeck?: string;
  flopRevealAnimation?: string;
}

export type HandReplayPlaybackRate = 0.5 | 0.75 | 1;

/** How playback begins. */
export interface ReplayOptions {
  autoplay: boolean;
  muted: boolean;
  controls: boolean;
  playbackRate: HandReplayPlaybackRate;
  loop: boolean;
}

export interface ReplayTiming {
  profile: 'poker-v1';
  durationMs: number;
}

export interface ReplayIntegrity {
  algorithm: 'sha-256';
  digest: string;
}
