/*
 * Captures the players of a hand, adds folds, shown cards and results as they arrive, and works
 * out whom the table should draw. The functions that change something take a store and return the
 * one to keep from then on. captureHandRoster makes the roster; before that, folds are staged
 * under the hand's key and other events for the hand have no effect. Later facts pass through
 * updateRoster and learn, which change seats but never add or remove any. selectPresentationRoster
 * reads the result for mergeVisualPlayers until releaseHandRoster drops it.
 */
import type { GameplayEvent, HandResult, WinnerDeclaredEvent } from '../../protocol/gameplay';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { hasFolded, isSeatIndex } from '../../core/rooms/presence';
import type { RoomPlayer, ShowdownCards } from '../../protocol/room';
import { buildShowdownHandRanks, type ShowdownHandRank } from './showdownHandRanks';
import { buildWinningCardsSummary, uniqueWinningCardCodes } from './winningCards';

/**
 * While a finished hand is still shown, the server's table moves on: stacks change, cards go, players leave. These
 * records keep the seats as the hand left them. Nothing is changed in place, and whoever asks for a change that
 * changes nothing gets the very same record back.
 */
export interface PresentationRosterStore {
  /** In the order in which the hands were captured. */
  readonly rostersByKey: ReadonlyMap<string, HandRoster>;
  /**
   * The hand that each room shows. The first capture sets it, later captures leave it alone, and
   * only a release moves it on or clears it.
   */
  readonly activeHandKeyByRoomId: ReadonlyMap<string, string>;
  /** Who folded in a hand that has no roster yet. */
  readonly stagedFoldActorIdsByKey: ReadonlyMap<string, readonly string[]>;
}

/**
 * One hand as the table should go on showing it. The key is made of room and hand; gameId is
 * carried along but plays no part in finding the roster.
 */
export interface HandRoster extends Pick<IJoinedRoomState, 'dealerId' | 'smallBlindId' | 'bigBlindId'> {
  readonly key: string;
  readonly roomId: string;
  readonly gameId: string;
  readonly handId: string;
  readonly stateName: string;
  /** By seat. */
  readonly players: readonly RosterSeat[];
}

/**
 * A player as captured, with what was learned since. The two result flags are only ever switched
 * on, and both are false until a result names the player.
 */
export interface RosterSeat {
  readonly userId: string;
  readonly seatIndex: number;
  readonly player: RoomPlayer;
  /** Shown to the whole table. */
  readonly publicCards: string[];
  readonly isWinner: boolean;
  readonly isNonWinner: boolean;
  readonly showdownRank: ShowdownHandRank | null;
  readonly winningCards: readonly string[];
}

/**
 * What a view needs of one roster. Both lists are derived from its seats at the time of the call.
 */
export interface PresentationRosterSelection {
  readonly roster: HandRoster;
  readonly players: readonly RoomPlayer[];
  readonly showdownCards: readonly ShowdownCards[];
}

/**
 * Enough of a record or an event to find the roster it belongs to.
 */
type SnapshotOfHand = Pick<IJoinedRoomState, 'roomId' | 'handId'>;
type ShowdownOfHand = Partial<
  Pick<IJoinedRoomState, 'showdownCards' | 'winners' | 'nonWinners' | 'foldWin' | 'byDefault'>
>;

export interface HandCapture
  extends
    ShowdownOfHand,
    Pick<
      IJoinedRoomState,
      'roomId' | 'gameId' | 'handId' | 'stateName' | 'dealerId' | 'smallBlindId' | 'bigBlindId' | 'players'
    > {
  /**
   * Only this player's own cards are taken over from the record; those of others wait until they
   * are shown.
   */
  viewerUserId: string;
  /** The event that made the hand worth keeping. */
  gameplayEvent?: GameplayEvent;
}

/** What has become known about one player of a hand. */
interface SeatFacts {
  /**
   * A field left undefined means that nothing is known, so learn keeps what the seat has. A false
   * flag doesn't take back a true one either.
   */
  isFolded?: boolean;
  publicCards?: string[];
  username?: string;
  isWinner?: boolean;
  isNonWinner?: boolean;
  showdownRank?: ShowdownHandRank;
  winningCards?: readonly string[];
}

export function createEmptyRosterStore(): PresentationRosterStore {
  return { rostersByKey: new Map(), activeHandKeyByRoomId: new Map(), stagedFoldActorIdsByKey: new Map() };
}

/** Keeps the seats of a hand. The first capture counts; what becomes known later comes in through the others. */
export function captureHandRoster(store: PresentationRosterStore, capture: HandCapture): PresentationRosterStore {
  const { roomId, gameId, handId, dealerId, smallBlindId, bigBlindId } = capture;
  const key = getRosterKey(capture);
  // Without a room or hand id there is nothing to file the roster under. A hand that is already
  // kept is not captured again, so a later record with changed stacks can't overwrite it.
  if (!roomId || !handId || store.rostersByKey.has(key)) return store;

  // Folds that came before the capture; with none staged, the set is empty.
  const stagedFolders = new Set(store.stagedFoldActorIdsByKey.get(key));
  const shownCards = listShownCards(capture);
  // These took part whatever their flags say now: a record that has already been reset may no
  // longer mark a folder or a winner as playing.
  const participants = new Set([...stagedFolders, ...shownCards.keys(), ...listResultUserIds(capture)]);
  const getFacts = readShowdown(capture, shownCards);
  const players = keepOnePlayerPerSeat(capture.players)
    .filter((player) => participants.has(player.userId) || isHandParticipant(player))
    .map((player) => {
      // Cards of other players are dropped here even if the record carries them. They can only
      // come in as public cards.
      const ownCards = player.userId === capture.viewerUserId ? player.cards : null;
      const isFolded = stagedFolders.has(player.userId);
      // The fold is set here because getFacts reports none. Folds marked in the record itself are
      // picked up by learn through hasFolded.
      return learn(createSeat(player, ownCards), { ...getFacts(player.userId), isFolded });
    })
    .sort((seat, other) => seat.seatIndex - other.seatIndex);

  // Shown cards mean showdown, whatever street the record names; a record without a state name
  // counts as showdown too.
  const stateName = shownCards.size > 0 ? 'showdown' : capture.stateName || 'showdown';
  const roster = { key, roomId, gameId, handId, stateName, dealerId, smallBlindId, bigBlindId, players };
  // The staged folds are now in the seats. They are removed from a copy, so the store passed in
  // stays as it was.
  const stagedFoldActorIdsByKey = new Map(store.stagedFoldActorIdsByKey);
  stagedFoldActorIdsByKey.delete(key);
  return {
    rostersByKey: new Map(store.rostersByKey).set(key, roster),
    // An older hand stays on the table until it is released.
    activeHandKeyByRoomId: new Map([[roomId, key], ...store.activeHandKeyByRoomId]),
    stagedFoldActorIdsByKey,
  };
}

/** Brings folds and the showdown of a later snapshot into the roster of its hand. */
export function enrichRosterFoldsFromSnapshot(
  store: PresentationRosterStore,
  snapshot: SnapshotOfHand & ShowdownOfHand & Pick<IJoinedRoomState, 'players'>,
): PresentationRosterStore {
  // Unlike a capture, this only updates: a snapshot of a hand without a roster gives back the
  // store unchanged.
  const shownCards = listShownCards(snapshot);
  const getFacts = readShowdown(snapshot, shownCards);
  const folded = snapshot.players.filter(hasFolded);
  // User and seat must both match, so a fold isn't credited to a player who has since changed
  // seats. Players missing from the snapshot count as not folded here, which leaves a known fold
  // standing.
  return updateRoster(store, snapshot, shownCards.size > 0 ? 'showdown' : null, ({ userId, seatIndex }) => ({
    ...getFacts(userId),
    isFolded: folded.some((player) => player.userId === userId && player.seatIndex === seatIndex),
  }));
}

export function stageRosterWinningCards(
  store: PresentationRosterStore,
  snapshot: SnapshotOfHand & Pick<IJoinedRoomState, 'winners'>,
): PresentationRosterStore {
  // Stages only the cards: nobody is marked as winner and the state name stays, so this can run
  // ahead of the winner event. Seats without winning cards get undefined and keep theirs.
  const { cardsByUserId } = buildWinningCardsSummary(snapshot.winners);
  return updateRoster(store, snapshot, null, ({ userId }) => ({ winningCards: cardsByUserId.get(userId) }));
}

/** Brings a fold, shown cards or the winners into the roster. A fold before there is one is kept for it. */
export function applyGameplayEventToRoster(
  store: PresentationRosterStore,
  event: GameplayEvent,
): PresentationRosterStore {
  switch (event.kind) {
    case 'playerAction': {
      const { action, actorUserId } = event;
      const key = getRosterKey(event);
      if (action !== 'fold') return store;
      // No roster yet: the fold waits under the hand's key until captureHandRoster collects it.
      if (!store.rostersByKey.has(key)) return stageFold(store, key, actorUserId);
      // The other seats get false, which learn doesn't take as undoing an earlier fold.
      return updateRoster(store, event, null, ({ userId }) => ({ isFolded: userId === actorUserId }));
    }
    case 'showdownCardsRevealed': {
      // Indexed by user, so that a seat which the event doesn't name finds no entry and learns
      // nothing.
      const revealed = new Map(event.players.map((player) => [player.userId, player]));
      return updateRoster(store, event, 'showdown', ({ userId }) => readEntry(revealed.get(userId)));
    }
    case 'winnerDeclared':
      return applyWinners(store, event);
    default:
      return store;
  }
}

/** The hand has left the table. A newer one of the room takes its place. */
export function releaseHandRoster(store: PresentationRosterStore, roomId: string): PresentationRosterStore {
  const activeKey = store.activeHandKeyByRoomId.get(roomId);
  // The room shows no hand, so there is nothing to release.
  if (activeKey === undefined) return store;

  const ofRoom = [...store.rostersByKey.values()].filter((roster) => roster.roomId === roomId);
  // A Map keeps the order of first insertion, and updating a roster doesn't move its key, so the
  // last one here is the latest capture. With h1 shown and h2 and h3 waiting, this is h3.
  const newest = ofRoom.filter((roster) => roster.key !== activeKey).at(-1);
  const rostersByKey = new Map(store.rostersByKey);
  // Goes through all hands of the room, so those between the released hand and the newest are
  // dropped too and never shown.
  for (const { key } of ofRoom) if (key !== newest?.key) rostersByKey.delete(key);
  const activeHandKeyByRoomId = new Map(store.activeHandKeyByRoomId);
  if (newest) activeHandKeyByRoomId.set(roomId, newest.key);
  else activeHandKeyByRoomId.delete(roomId);
  const stagedFoldActorIdsByKey = new Map(store.stagedFoldActorIdsByKey);
  stagedFoldActorIdsByKey.delete(activeKey);
  return { rostersByKey, activeHandKeyByRoomId, stagedFoldActorIdsByKey };
}

/** The roster of a hand, or without one that which the room shows. */
export function selectPresentationRoster(
  store: PresentationRosterStore,
  roomId: string,
  handId?: string,
): PresentationRosterSelection | null {
  // A given hand is looked up even if the room shows another one; without a hand id the active
  // hand counts.
  const key = handId ? getRosterKey({ roomId, handId }) : store.activeHandKeyByRoomId.get(roomId);
  const roster = store.rostersByKey.get(key ?? '');
  // The room shows nothing, or the hand was never captured or has been released.
  if (!roster) return null;
  return {
    roster,
    players: roster.players.map((seat) => seat.player),
    showdownCards: roster.players
      .filter((seat) => seat.publicCards.length > 0)
      .map(({ userId, player, publicCards }) => ({
        userId,
        username: player.username,
        show: true,
        cards: publicCards,
      })),
  };
}

/**
 * Who is drawn: the players as the hand left them, newcomers without anything of the hand, and winners who have
 * left the table already.
 */
export function mergeVisualPlayers(
  livePlayers: readonly RoomPlayer[],
  selection: PresentationRosterSelection | null,
): readonly RoomPlayer[] {
  // Without a finished hand the live list itself is handed back, in its own order and with no new
  // array to redraw for.
  if (!selection) return livePlayers;
  const { players: seats } = selection.roster;
  // The live table decides who sits there; the roster only decides how they look. Whoever has
  // changed seats since matches no roster seat and is drawn as a newcomer.
  const live = keepOnePlayerPerSeat(livePlayers).map((player) => {
    const seat = seats.find(({ userId, seatIndex }) => userId === player.userId && seatIndex === player.seatIndex);
    return seat?.player ?? resetPlayerForDisplay(player);
  });
  // Gone means that neither the user nor the seat occurs at the live table. So a winner who moved
  // isn't drawn twice, and one whose seat was taken doesn't cover the new player.
  const isGone = ({ userId, seatIndex }: RosterSeat): boolean =>
    live.every((player) => player.userId !== userId && player.seatIndex !== seatIndex);
  const goneWinners = seats.filter((seat) => seat.isWinner && isGone(seat)).map((seat) => seat.player);
  return [...live, ...goneWinners].sort((player, other) => player.seatIndex - other.seatIndex);
}

/**
 * Strips a player of all traces of a hand, while name, seat and balance stay. Used for live
 * players whom the shown hand doesn't know.
 */
export function resetPlayerForDisplay(player: RoomPlayer): RoomPlayer {
  // The spread has to come first, so that the cleared fields below override those of the player.
  return {
    ...freezeRosterPlayer(player, null),
    position: undefined,
    currentBet: 0,
    totalBet: 0,
    pot: 0,
    betAmount: 0,
    isPlayingCurrentGame: false,
    isActiveInCurrentGame: false,
    hasFolded: false,
    hasFoldedInCurrentGame: false,
    isFolded: false,
    hasTimedOutThisGame: false,
    hasActedThisTurn: false,
    hasActedThisRound: false,
    hasActed: false,
  };
}

/** A finished hand offers nothing to do any more. */
export function freezeRosterPlayer(player: RoomPlayer, cards: string[] | null | undefined): RoomPlayer {
  // Missing cards become null, so a frozen player has either a list or null.
  return { ...player, cards: cards ?? null, availableActions: null, potentialActions: null, autoAction: null };
}

function applyWinners(store: PresentationRosterStore, event: WinnerDeclaredEvent): PresentationRosterStore {
  const { winners, nonWinners = [], foldWin, byDefault } = event;
  const roster = store.rostersByKey.get(getRosterKey(event));
  // Winners are not staged as folds are: without a roster the event has no effect.
  if (!roster) return store;

  // Cards may have become public earlier or may come with this very event. The ranks are built
  // from both groups together.
  const shownSeats = roster.players.filter((seat) => seat.publicCards.length > 0);
  const shownEntries = [...winners, ...nonWinners].filter((entry) => entry.cards?.length);
  const ranks = buildShowdownHandRanks({
    ...event,
    publiclyRevealedPlayerIds: [...shownSeats, ...shownEntries].map(({ userId }) => userId),
  });
  const { cardsByUserId } = buildWinningCardsSummary(winners);
  // A hand decided by folds or by default gets a state name of its own, so that it isn't taken for
  // a showdown of cards.
  return updateRoster(store, event, foldWin || byDefault ? 'showdownFold' : 'showdown', (seat) => {
    const { userId } = seat;
    const winner = winners.find((entry) => entry.userId === userId);
    const nonWinner = nonWinners.find((entry) => entry.userId === userId);
    // Should a user be named in both lists, the cards and name of the winning entry count.
    const { publicCards, username } = readEntry(winner ?? nonWinner);
    // An empty card list becomes undefined, because learn would otherwise take it as news and wipe
    // cards shown before. Winning cards staged earlier stay in front and those of the event are
    // added.
    return {
      publicCards: publicCards?.length ? publicCards : undefined,
      username,
      isWinner: winner !== undefined,
      isNonWinner: nonWinner !== undefined,
      showdownRank: ranks.get(userId),
      winningCards: uniqueWinningCardCodes([...seat.winningCards, ...(cardsByUserId.get(userId) ?? [])]),
    };
  });
}

function readEntry(entry: Pick<HandResult, 'cards' | 'username'> | undefined): SeatFacts {
  // Empty card entries are left out. Without an entry both fields are undefined, and the seat
  // stays as it is.
  return { publicCards: entry?.cards?.filter((card) => card), username: entry?.username };
}

function stageFold(store: PresentationRosterStore, key: string, userId: string): PresentationRosterStore {
  const folders = store.stagedFoldActorIdsByKey.get(key) ?? [];
  // A repeated fold returns the same store, and the list names each user once.
  if (folders.includes(userId)) return store;
  const stagedFoldActorIdsByKey = new Map(store.stagedFoldActorIdsByKey).set(key, [...folders, userId]);
  return { ...store, stagedFoldActorIdsByKey };
}

function getRosterKey({ roomId, handId }: SnapshotOfHand): string {
  // Room 'r' and hand 'h1' give 'r:h1'. Staging, capture and lookup all have to build the key
  // here, or a staged fold would miss its roster.
  return `${roomId}:${handId}`;
}

/**
 * The one way by which later facts reach an existing roster. The callback is asked once for every
 * seat, and null as the state name keeps the present one.
 */
function updateRoster(
  store: PresentationRosterStore,
  hand: SnapshotOfHand,
  newStateName: string | null,
  getFacts: (seat: RosterSeat) => SeatFacts,
): PresentationRosterStore {
  const roster = store.rostersByKey.get(getRosterKey(hand));
  if (!roster) return store;
  const players = roster.players.map((seat) => learn(seat, getFacts(seat)));
  const stateName = newStateName ?? roster.stateName;
  // Comparing by identity is enough, since learn returns the same seat when nothing changed.
  const hasNews = players.some((seat, index) => seat !== roster.players[index]);
  // A new state name alone is news as well, even if no seat has learned anything.
  if (!hasNews && stateName === roster.stateName) return store;
  const rostersByKey = new Map(store.rostersByKey).set(roster.key, { ...roster, stateName, players });
  return { ...store, rostersByKey };
}

/**
 * A seat before any result. What the record or the event says about the showdown is added by learn
 * afterwards.
 */
function createSeat(player: RoomPlayer, ownCards: string[] | null | undefined): RosterSeat {
  return {
    userId: player.userId,
    seatIndex: player.seatIndex,
    player: freezeRosterPlayer(player, ownCards),
    publicCards: [],
    isWinner: false,
    isNonWinner: false,
    showdownRank: null,
    winningCards: [],
  };
}

/** Adds what has become known, and gives back the same seat when that was nothing new. */
function learn(seat: RosterSeat, facts: SeatFacts): RosterSeat {
  const { player } = seat;
  const publicCards = facts.publicCards ?? seat.publicCards;
  // Once true, the flag stays true: a later record that no longer lists the winners can't take it
  // back.
  const isWinner = seat.isWinner || facts.isWinner === true;
  const isNonWinner = seat.isNonWinner || facts.isNonWinner === true;
  const showdownRank = facts.showdownRank ?? seat.showdownRank;
  // A non-empty list replaces the old one and isn't merged with it; an empty or missing one is
  // ignored.
  const winningCards = facts.winningCards?.length ? facts.winningCards : seat.winningCards;
  const isFolded = hasFolded(player) || facts.isFolded === true;
  // An empty name doesn't replace the known one.
  const username = facts.username || player.username;

  const isSame =
    areSameCards(publicCards, seat.publicCards) &&
    areSameCards(winningCards, seat.winningCards) &&
    areSameRanks(showdownRank, seat.showdownRank) &&
    isWinner === seat.isWinner &&
    isNonWinner === seat.isNonWinner &&
    isFolded === hasFolded(player) &&
    username === player.username;
  // Needed for the promise of an unchanged store: updateRoster would take any new object for news.
  if (isSame) return seat;
  // Public cards take the place of the player's own, so the seat is drawn with what the whole
  // table sees.
  const cards = publicCards.length > 0 ? publicCards : player.cards;
  return {
    ...seat,
    player: { ...player, isFolded, username, cards },
    publicCards,
    isWinner,
    isNonWinner,
    showdownRank,
    winningCards,
  };
}

function readShowdown(
  { winners = [], nonWinners = [], foldWin, byDefault }: ShowdownOfHand,
  shownCards: ReadonlyMap<string, string[]>,
): (userId: string) => SeatFacts {
  // keys() gives an iterator that is used up after one pass; a second consumer would need a fresh
  // one.
  const publiclyRevealedPlayerIds = shownCards.keys();
  const ranks = buildShowdownHandRanks({ winners, nonWinners, foldWin, byDefault, publiclyRevealedPlayerIds });
  const { cardsByUserId } = buildWinningCardsSummary(winners);
  // Ranks and winning cards were worked out once above for the whole hand, so asking for each seat
  // is only a lookup.
  return (userId) => ({
    publicCards: shownCards.get(userId),
    isWinner: winners.some((entry) => entry.userId === userId),
    isNonWinner: nonWinners.some((entry) => entry.userId === userId),
    showdownRank: ranks.get(userId),
    winningCards: cardsByUserId.get(userId),
  });
}

function listShownCards({ showdownCards = [] }: ShowdownOfHand): Map<string, string[]> {
  // One unreadable card drops the whole entry, so a hand that is only partly known doesn't count
  // as shown.
  const shown = showdownCards.filter(({ show, cards }) => show && cards?.length && cards.every(Boolean));
  return new Map(shown.map(({ userId, cards }) => [userId, cards]));
}

/** Everybody whom the result of the hand names, in the snapshot or in the event. */
function listResultUserIds({ winners = [], nonWinners = [], gameplayEvent: event }: HandCapture): string[] {
  // Typed by the user id alone, so that entries of a snapshot and of either event fit into one
  // list. A user may occur twice; the caller puts the ids into a set.
  const entries: { userId: string }[] = [...winners, ...nonWinners];
  if (event?.kind === 'showdownCardsRevealed') entries.push(...event.players);
  if (event?.kind === 'winnerDeclared') entries.push(...event.winners, ...(event.nonWinners ?? []));
  return entries.map(({ userId }) => userId);
}

/** Whoever got cards in this hand, folded or not. */
export function isHandParticipant(player: RoomPlayer): boolean {
  // A timeout counts as well, so a player whose time ran out isn't lost when the playing flags are
  // already cleared.
  return Boolean(
    player.isActiveInCurrentGame || player.isPlayingCurrentGame || hasFolded(player) || player.hasTimedOutThisGame,
  );
}

/** Of two players on one seat, or one player on two, the first counts. */
function keepOnePlayerPerSeat(players: readonly RoomPlayer[]): RoomPlayer[] {
  const seats = new Set<number>();
  const userIds = new Set<string>();
  return players.filter(({ userId, seatIndex }) => {
    // Invalid seats are dropped too. A rejected player claims neither seat nor user id: of A on 1,
    // B on 1 and B on 2, A on 1 and B on 2 remain.
    if (!isSeatIndex(seatIndex) || seats.has(seatIndex) || userIds.has(userId)) return false;
    seats.add(seatIndex);
    userIds.add(userId);
    return true;
  });
}

/**
 * Order counts: the same cards in another order are treated as news.
 */
function areSameCards(cards: readonly string[], others: readonly string[]): boolean {
  return cards.length === others.length && cards.every((card, index) => card === others[index]);
}

function areSameRanks(rank: ShowdownHandRank | null, other: ShowdownHandRank | null): boolean {
  // Compares content, since ranks are built anew with each snapshot or event. Only these three
  // fields decide, and two missing ranks are equal.
  return (
    rank?.label === other?.label &&
    rank?.isWinner === other?.isWinner &&
    rank?.resultContext?.label === other?.resultContext?.label
  );
}
