import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { TournamentOperations } from '../../core/controller/operations';
import { AppSection } from '../../core/model/AppSection';
import { changeRoom, findRoom } from '../../core/rooms/changeRoom';
import type { TournamentNames } from '../../core/names/KnownNames';
import { endElimination, hasChips, isElimination, isPlaceUnread } from '../../core/rooms/presence';
import { getTournamentId } from '../../core/rooms/tournamentMarks';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import type { TournamentEndedInfo } from '../../protocol/room';
import {
  isRecord,
  toAmount,
  toFiniteNumber,
  toIdentifier,
  toList,
  toRecord,
  toText,
  type JsonRecord,
} from '../../protocol/values';

const CLOSING_SECONDS = 20;
const CLOSING_MARGIN_MS = 1000;
const STARTED_NOTICE_MS = 5000;
const WINNER_NOTICE_MS = 6000;
const ENDED_NOTICE_MS = 7000;
const ELIMINATED = 'TOURNAMENT_ELIMINATED';
/** A player's place is told once, and he may be elsewhere. The next tournament of that name may give him the same one. */
const untilClosed = { persist: true, urgency: 'important', preventDuplicate: false } as const;

const iconUrl = (name: string): string => `images/notification/tournament-${name}.svg`;

interface KnownPlace {
  readonly position: number | null;
  /** He hasn't read it at a table. The server's own notices are shown as often as they come. */
  readonly isFromNotice?: true;
}

/** What the server tells of tournaments under way: their start, their end, and who is out. */
export class TournamentNews implements Partial<TournamentOperations> {
  /**
   * The place that he was told last in each tournament, where it stays until he has read it. Servers say it again and
   * again, also when he has closed the table.
   */
  private readonly knownPlaces = new Map<string, KnownPlace>();

  constructor(private readonly context: ControllerContext) {
    const { account, table } = context.lifetimes;
    account.atEnd(() => this.knownPlaces.clear());
    table.atEnd((_, lastRecord) => lastRecord && this.keepPlace(lastRecord));
  }

  readonly notifyTournamentStarted = (data: unknown): void => {
    const { operations, texts } = this.context;
    const message = texts.t('Notifications:tournament.started', { name: this.getName(toRecord(data)) });
    operations.tell({ message, variant: 'success', autoHideDuration: STARTED_NOTICE_MS });
  };

  readonly notifyTournamentEnded = (data: unknown): void => {
    const { model, names } = this.context;
    const news = toRecord(data);
    const lastTable = findRoom(model, toText(news.roomId) ?? '');
    // Said again after a lost link, it may find the next tournament's table under that id.
    const isOver = lastTable && !names.isOfOtherTournament(lastTable, names.nameTournamentOfTable(news));
    if (isOver) this.celebrate(lastTable, news);
    else this.leaveTournament(news);
  };

  readonly handleTournamentEliminationStatus = (data: unknown): void => {
    const { model, names, operations } = this.context;
    const { user } = model.getState();
    const status = toRecord(data);
    if (typeof status.userId === 'string' && status.userId !== user.id) return;
    const roomId = toIdentifier(status.roomId);
    const tournament = names.nameTournamentOfTable(status);
    const gameId = getTournamentId(tournament);
    if (!roomId && !gameId) return;
    const ownTable = names.findOwnTable(tournament);
    // What the table says next tells whether he has lost his chips, or has bought back in since.
    if (status.eliminated && ownTable && hasChips(ownTable, user.id)) {
      changeRoom(model, ownTable.roomId, (room) => ({ ...room, earlyElimination: status }));
      operations.requestRoomState(ownTable.roomId);
      return;
    }
    if (!status.eliminated) this.forgetTournamentPlace(gameId ?? roomId!);
    const isNews = Boolean(status.eliminated) && this.learnPlace(gameId ?? roomId!, findPosition(status));
    if (roomId) operations.invalidateTournamentAccessUiIntents(roomId);
    else operations.invalidateTournamentAccessUiIntents(undefined, gameId!);

    /** All of the player's tables in the tournament, not only the one that is named. */
    const tables = names.listTables(tournament);
    const isConcerned = (room: IJoinedRoomState): boolean =>
      (room.roomId === roomId && !names.isOfOtherTournament(room, tournament)) ||
      (tables.length > 0 ? tables.includes(room) : this.mayBeOf(room, tournament));
    // His table was gone before the word came.
    const isTableGone = !model.getState().joinedRooms.some(isConcerned);
    if (isTableGone && isNews) this.tellPlace(this.describeElimination(status), 'eliminated');
    model.setState(({ joinedRooms }) => {
      const changed = joinedRooms.map((room) =>
        isConcerned(room) ? this.applyEliminationStatusToRoom(room, status, isNews) : room,
      );
      return changed.some((room, index) => room !== joinedRooms[index]) ? { joinedRooms: changed } : null;
    });
  };

  readonly noteTournamentPlace = (tournament: string, position: number | null): boolean => {
    const known = this.knownPlaces.get(tournament);
    if (position !== null && known?.position === position && !known.isFromNotice) return false;
    this.knownPlaces.set(tournament, { position, isFromNotice: true });
    return true;
  };

  readonly forgetTournamentPlace = (tournament: string): void => {
    this.knownPlaces.delete(tournament);
  };

  readonly setGameId = (data: unknown): void => {
    const { gameId, roomId } = toRecord(data);
    if (typeof roomId === 'string' && typeof gameId === 'string') {
      changeRoom(this.context.model, roomId, (room) => ({ ...room, gameId_: gameId }));
    }
  };

  /** The player is at the table where it was decided. Its dialog shows the winner, and then closes the table. */
  private celebrate({ roomId, tournamentEndedInfo: formerInfo }: IJoinedRoomState, news: JsonRecord): void {
    const { model, operations, serverClock, texts, timers } = this.context;
    const seconds = toFiniteNumber(news.closeLastTableUponWinSeconds) ?? CLOSING_SECONDS;
    const winnerInformation = readWinner(toRecord(news.winnerInformation));
    const rankingData = toList(news.rankingData).filter(isRecord).map(readRanking);
    const result = !formerInfo && { resultNotice: this.describeResult(news, rankingData) };
    changeRoom(model, roomId, (room) => ({
      ...room,
      showTournamentWinModal: true,
      tournamentEndedInfo: {
        tournamentId: news.tournamentId,
        roomId,
        winnerInformation,
        rankingData,
        closeLastTableUponWinSeconds: seconds,
      },
      tournamentCloseAt: serverClock.now() + seconds * 1000,
      ...result,
    }));
    timers.setTimeout(() => this.closeUnseen(roomId), seconds * 1000 + CLOSING_MARGIN_MS);
    // The server says it again to who comes back after a lost link.
    if (formerInfo) return;
    const winnerName = winnerInformation.username ?? texts.t('WinTournamentModal:winner');
    operations.tell({
      message: texts.t('Notifications:tournament.endedWinner', { winnerName, seconds }),
      variant: 'info',
      autoHideDuration: WINNER_NOTICE_MS,
      vlmIcon: iconUrl('trophy'),
    });
  }

  /** Undefined: it is no news to him. He may have been out, and have been told his place, long before. */
  private describeResult(news: JsonRecord, ranking: readonly Ranking[]): string | undefined {
    const { username } = this.context.model.getState().user;
    const position = toFiniteNumber(news.position) ?? ranking.find((row) => row.username === username)?.position;
    const isNews = position !== undefined && this.learnPlace(this.findEnded(news), position);
    return isNews ? this.describeEnd(news, position) : undefined;
  }

  /** Its dialog closes the table only where it is shown: the player may look at another one, or at a lobby. */
  private closeUnseen(roomId: string): void {
    const { model, operations, serverClock } = this.context;
    const { showTournamentWinModal, tournamentCloseAt } = findRoom(model, roomId) ?? {};
    if (showTournamentWinModal && tournamentCloseAt! <= serverClock.now()) operations.requestLeaveRoom(roomId);
  }

  private leaveTournament(news: JsonRecord): void {
    const { model, names, operations } = this.context;
    // The one that shows the winner closes by itself.
    const tables = names.listTables(names.findTournament(news)).filter((room) => !room.showTournamentWinModal);
    const position = toFiniteNumber(news.position);
    const isPlaceNews =
      position !== null && (this.learnPlace(this.findEnded(news), position) || tables.some(isPlaceUnread));
    const message = this.describeEnd(news, isPlaceNews ? position : null);
    for (const { roomId } of tables) {
      // Its window may be the only one that he sees.
      operations.tell({ message, roomId, scope: 'room', isLastWord: true });
      // He reads his place below.
      if (isPlaceNews) changeRoom(model, roomId, endElimination);
      operations.removeLeftRoom(roomId);
    }
    operations.tell({
      message,
      variant: 'info',
      autoHideDuration: ENDED_NOTICE_MS,
      vlmIcon: iconUrl('eliminated'),
      ...(isPlaceNews && untilClosed),
    });
    const isInLobby = operations.isUserInSection(AppSection.LOBBY_AOF_FIAT) && !operations.getSingleViewRoomId();
    if (isInLobby) operations.joinLobbyType('normal');
  }

  /** The table is gone, and with it what he hasn't read there. Unless he plays on, or can read it at another one. */
  private keepPlace(room: IJoinedRoomState): void {
    const { model, names } = this.context;
    const { id } = model.getState().user;
    const others = names.listTables(names.nameTournamentOfTable(room));
    if (others.some((other) => hasChips(other, id) || isPlaceUnread(other))) return;
    const { resultNotice = this.takeUnreadPlace(room), tournamentEndedInfo } = room;
    if (resultNotice) this.tellPlace(resultNotice, tournamentEndedInfo ? 'trophy' : 'eliminated');
  }

  private takeUnreadPlace(room: IJoinedRoomState): string | null | undefined {
    const { earlyElimination, eliminationNotice, pendingNotification } = room;
    if (isElimination(pendingNotification)) return pendingNotification.message;
    const tournament = this.context.names.findTournamentOfTable(room) ?? room.roomId;
    const isNews = earlyElimination && this.learnPlace(tournament, findPosition(earlyElimination));
    return isNews ? this.describeElimination(earlyElimination, room) : eliminationNotice;
  }

  /** False when he has been told it before. */
  private learnPlace(tournament: string, position: number | null): boolean {
    if (this.knownPlaces.get(tournament)?.position === position) return false;
    this.knownPlaces.set(tournament, { position });
    return true;
  }

  private tellPlace(message: string, icon: string): void {
    this.context.operations.tell({ message, variant: 'info', vlmIcon: iconUrl(icon), ...untilClosed });
  }

  /** The table doesn't say it, but may have been told its game id. */
  private mayBeOf(room: IJoinedRoomState, tournament: TournamentNames): boolean {
    const said = Object.values(tournament);
    const isOther = this.context.names.isOfOtherTournament(room, tournament);
    return !isOther && [room.gameId, room.gameId_].some((id) => said.includes(id));
  }

  private applyEliminationStatusToRoom(room: IJoinedRoomState, status: JsonRecord, isNews: boolean): IJoinedRoomState {
    const position = toFiniteNumber(status.position);
    const isOut = Boolean(status.eliminated);
    const timestamp = this.context.serverClock.now();
    return {
      ...room,
      isTournamentTable: true,
      ...this.context.names.nameTournamentOfTable({ ...status, roomId: room.roomId }),
      tournamentEliminated: isOut,
      tournamentEliminationTime: toText(status.eliminationTime),
      ...(position !== null && { tournamentPosition: position }),
      ...(!isOut && { earlyElimination: null, eliminationNotice: null }),
      ...(isNews && {
        pendingNotification: { message: this.describeElimination(status, room), type: ELIMINATED, timestamp },
      }),
    };
  }

  private describeElimination(status: JsonRecord, room?: IJoinedRoomState): string {
    const { texts } = this.context;
    const params = toRecord(status.params);
    const position = findPosition(status);
    const name =
      toText(status.tournamentName) ??
      this.findListedName(status) ??
      toText(params.name) ??
      toText(status.name) ??
      (room?.tournamentName || room?.name || texts.t('Notifications:tournament.defaultName'));
    const key = position === null ? 'eliminatedNoPosition' : 'eliminated';
    return toText(status.message) ?? texts.t(`Notifications:tournament.${key}`, { name, position });
  }

  private findListedName(status: JsonRecord): string | undefined {
    const { model, names } = this.context;
    const gameId = names.findTournamentOfTable(status);
    const { tournaments } = model.getState().lobbyTournament;
    const listed = tournaments.find((record) => gameId && names.findTournament(record) === gameId);
    return listed?.name || undefined;
  }

  private findEnded(news: JsonRecord): string {
    return this.context.names.findTournament(news) ?? toText(news.roomId) ?? '';
  }

  private describeEnd(news: JsonRecord, position: number | null): string {
    const key = position === null ? 'ended' : 'endedWithPosition';
    return this.context.texts.t(`Notifications:tournament.${key}`, { name: this.getName(news), position });
  }

  private getName({ name }: JsonRecord): string {
    return toText(name) ?? this.context.texts.t('Notifications:tournament.defaultName');
  }
}

function findPosition({ params, position }: JsonRecord): number | null {
  return toFiniteNumber(position) ?? toFiniteNumber(toRecord(params).position);
}

type Winner = NonNullable<TournamentEndedInfo['winnerInformation']>;
type Ranking = NonNullable<TournamentEndedInfo['rankingData']>[number];

/** What can't be read is left out: the table that celebrates must not break. */
function readWinner({ chips, country, prize, username }: JsonRecord): Winner {
  return {
    ...readPerson({ country, username }),
    prize: toAmount(prize) ?? undefined,
    chips: toAmount(chips) ?? undefined,
  };
}

function readRanking({ balance, country, id, position, prize, username }: JsonRecord): Ranking {
  return {
    ...readPerson({ country, username }),
    id: toText(id) ?? undefined,
    position: toFiniteNumber(position) ?? undefined,
    balance: toAmount(balance) ?? 0,
    prize: toAmount(prize) ?? 0,
  };
}

function readPerson({ country, username }: JsonRecord): Pick<Winner, 'country' | 'username'> {
  return { country: toText(country) ?? undefined, username: toText(username) ?? undefined };
}
