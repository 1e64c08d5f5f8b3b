/*
 * Keeps the list of lobbies shown in windows and decides when one may be added. Opening a lobby
 * first reserves an empty window where one is needed, then asks the controller's guard, and at its
 * answer either fills the window or releases it. Two maps hold what is under way: openings by
 * game, and guards by request id so that closing can cancel them. The desk does the work on real
 * windows, while this class changes its state by putting in new lists.
 */
import type { ControllerOperations } from '../../../core/controller/operations';
import { t } from '../../../i18n/textFiles';
import { Store } from '../../../store/Store';
import { isKnownTournamentLocked } from '../../access/knowledge/accessDenial';
import { redactProtectedTournamentData } from '../../access/redaction/redactTournament';
import {
  removeTournamentLobbyWindow,
  tournamentLobbyWindowFeatures,
  tournamentLobbyWindowName,
  upsertTournamentLobbyWindow,
  type TournamentLobbyWindowEntry,
} from './lobbyWindows';
import type { TournamentLobbyRequest, TournamentLobbyWindows } from './useTournamentLobbyWindows';

/** What the page can do with its popup windows. */
export interface LobbyWindowDesk {
  /** Opens an empty one, in the player's click itself. False when the browser lets none open. */
  reserve(windowId: string, title: string, opener: Window, features: string): boolean;
  /**
   * Read while a guard is waiting: once the reservation is gone, the opening no longer counts as
   * current.
   */
  isReserved(windowId: string): boolean;
  /** Closes the empty window again. */
  release(windowId: string): void;
  /** Brings a window to the front that shows a lobby. */
  focus(windowId: string, opener: Window): void;
}

type Controller = Pick<
  ControllerOperations,
  'tournamentAccess' | 'guardTournamentIntent' | 'cancelTournamentAccessUiIntent'
>;

/** The lobbies that are shown in windows of their own: one for each tournament, none of a locked one. */
export class LobbyWindowList extends Store<TournamentLobbyWindowEntry[]> implements TournamentLobbyWindows {
  /** Lobbies that are being opened, by game id, each with a token of its own. */
  private readonly pendingOpens = new Map<string, object>();
  /** Guards that haven't answered, by request id, with their game. */
  private readonly guardRequests = new Map<string, string>();

  constructor(
    private readonly controller: Controller,
    private readonly desk: LobbyWindowDesk,
    private readonly page: Window,
  ) {
    super([]);
  }

  /**
   * Returns whether the controller took up the request, not whether access was granted; that is
   * told through the two callbacks.
   */
  readonly guardTournamentDetails = (
    request: TournamentLobbyRequest,
    onAllowed: () => void,
    onCancelled: () => void = () => {},
  ): boolean => {
    const { initialTournament, sourceRoomId, sourceWindow, tournamentGameId: gameId } = request;
    let requestId: string | null = null;
    // The guard may answer before guardTournamentIntent returns, when requestId is still null and
    // nothing can be deleted. This flag then keeps the finished request from being stored
    // afterwards and staying in the map.
    let hasEnded = false;
    const end = (tell: () => void) => (): void => {
      hasEnded = true;
      if (requestId) this.guardRequests.delete(requestId);
      tell();
    };
    requestId = this.controller.guardTournamentIntent(
      {
        kind: 'details',
        gameId,
        roomId: sourceRoomId,
        ...(initialTournament && {
          tournamentName: initialTournament.name,
          isPasswordProtected: initialTournament.isPasswordProtected,
          hasPasswordAccess: initialTournament.hasPasswordAccess,
        }),
        // A request without an isCurrent of its own counts as current, since undefined is not
        // false.
        isCurrent: () => !sourceWindow?.closed && request.isCurrent?.() !== false,
      },
      end(onAllowed),
      end(onCancelled),
    );
    if (requestId && !hasEnded) this.guardRequests.set(requestId, gameId);
    return requestId !== null;
  };

  /** For a page that shows lobbies over itself. A password that is still missing only delays it. */
  readonly openInPage = (request: TournamentLobbyRequest): boolean => {
    const gameId = request.tournamentGameId;
    // Puts in a list of one, so a lobby shown before in the page gives way to the new one.
    const show = (): void => this.replace([listLobby(request, tournamentLobbyWindowName(gameId))]);
    return gameId !== '' && this.guardTournamentDetails(request, show);
  };

  readonly openTournamentLobby = (request: TournamentLobbyRequest): boolean => {
    const { initialTournament, tournamentGameId: gameId } = request;
    if (!gameId) return false;
    const windowId = tournamentLobbyWindowName(gameId);
    // A second click while the guard is still waiting starts no second opening; it just brings the
    // reserved window forward.
    if (this.pendingOpens.has(gameId)) {
      this.desk.focus(windowId, this.openerOf(request));
      return true;
    }
    const isShown = this.state.some((entry) => entry.tournamentGameId === gameId);
    const knownAccess = this.controller.tournamentAccess?.getKnownAccess(gameId);
    const isLocked = isKnownTournamentLocked({ ...initialTournament, knownAccess });
    // The player may take his time with the password, so its window opens with his next click.
    const needsWindow = !isShown && !isLocked;
    // Comes before the guard, because a browser may refuse a window that isn't opened in the click
    // itself. Nothing is pending yet, so a refusal leaves nothing to undo.
    if (needsWindow && !this.reserve(request, windowId)) return false;

    // Compared by identity, so that a late answer to an earlier opening can't settle a newer one
    // for the same game.
    const token = {};
    const isCurrent = (): boolean =>
      this.pendingOpens.get(gameId) === token &&
      request.isCurrent?.() !== false &&
      (!needsWindow || this.desk.isReserved(windowId));
    const settle = (isAllowed: boolean): void => {
      // Makes a second call harmless: the first one has deleted the token.
      if (this.pendingOpens.get(gameId) !== token) return;
      this.pendingOpens.delete(gameId);
      // For a locked lobby that isn't shown yet, neither branch runs: no window was reserved, so
      // the granted access just ends the opening and the next click starts afresh.
      if (isAllowed && (isShown || needsWindow)) this.show(request, windowId);
      else if (needsWindow) this.desk.release(windowId);
    };
    // Must be set before the guard is asked, as an answer given during that call would find no
    // token and be ignored.
    this.pendingOpens.set(gameId, token);
    const hasStarted = this.guardTournamentDetails(
      { ...request, isCurrent },
      () => settle(true),
      () => settle(false),
    );
    // When the guard never started, no callback need come, so the reserved window is released
    // here.
    if (!hasStarted) settle(false);
    return hasStarted;
  };

  readonly closeTournamentLobby = (gameId: string): void => {
    // Cancelling may run the callback that deletes this entry from the map during the loop, which
    // a Map allows.
    for (const [requestId, guardedGameId] of this.guardRequests) {
      if (guardedGameId === gameId) this.controller.cancelTournamentAccessUiIntent(requestId, gameId);
    }
    this.replace(removeTournamentLobbyWindow(this.state, gameId));
  };

  /** Another player, or none. */
  readonly closeAll = (): void => {
    for (const [requestId, gameId] of this.guardRequests)
      this.controller.cancelTournamentAccessUiIntent(requestId, gameId);
    this.replace([]);
  };

  /** Access may have ended while a lobby is open. */
  readonly redact = (): void => {
    const access = this.controller.tournamentAccess;
    // Only a plain false denies; a lobby whose access isn't known stays as it is.
    const isDenied = (entry: TournamentLobbyWindowEntry): boolean =>
      access?.getKnownAccess(entry.tournamentGameId) === false;
    // Without a denied lobby the list is left alone, so no new one is put in for nothing.
    if (!this.state.some(isDenied)) return;
    this.replace(
      this.state.map((entry) => {
        const { initialTournament, tournamentGameId, windowId } = entry;
        if (!isDenied(entry)) return entry;
        const isProtected = access?.getKnownProtection(tournamentGameId) === true;
        const redacted = redactProtectedTournamentData(initialTournament, tournamentGameId, isProtected);
        // Built anew and not spread from the entry, so that sourceRoomId and roomTournamentData
        // are dropped along with the redacted details. The window id stays, and with it the
        // window.
        return { tournamentGameId, windowId, initialTournament: redacted };
      }),
    );
  };

  private show(request: TournamentLobbyRequest, windowId: string): void {
    // Read before the entry goes in, as afterwards the answer would be yes in either case. A lobby
    // shown already is updated and brought to the front.
    const isShown = this.state.some((entry) => entry.tournamentGameId === request.tournamentGameId);
    this.replace(upsertTournamentLobbyWindow(this.state, listLobby(request, windowId)));
    if (isShown) this.desk.focus(windowId, this.openerOf(request));
  }

  private reserve(request: TournamentLobbyRequest, windowId: string): boolean {
    const opener = this.openerOf(request);
    const title = request.initialTournament?.name || t('Notifications:tournament.defaultName');
    // The number of lobbies now shown goes into the window's features, so this has to be read
    // before the new one is added.
    return this.desk.reserve(windowId, title, opener, tournamentLobbyWindowFeatures(this.state.length, opener));
  }

  private openerOf({ sourceWindow }: TournamentLobbyRequest): Window {
    // A source window may have been closed since the click; the page then stands in as opener.
    return sourceWindow && !sourceWindow.closed ? sourceWindow : this.page;
  }
}

/**
 * Copies the fields by name, which keeps the request's sourceWindow and isCurrent out of the
 * stored state.
 */
function listLobby(request: TournamentLobbyRequest, windowId: string): TournamentLobbyWindowEntry {
  const { initialTournament, roomTournamentData, sourceRoomId, tournamentGameId } = request;
  return { tournamentGameId, windowId, initialTournament, sourceRoomId, roomTournamentData };
}
