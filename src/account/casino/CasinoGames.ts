import type { ControllerContext } from '../../core/controller/ControllerContext';
import { noReservedWindow } from '../../core/controller/inertCasino';
import type { CasinoOperations, ReservedCasinoWindow } from '../../core/controller/operations';
import { AppSection, casinoGameSection } from '../../core/model/AppSection';
import type { CasinoGameSession } from '../../core/model/AppState';
import { casinoLaunchSettings } from './launch/casinoLaunchSettings';

/** The games' own windows, which the shell opens. */
export interface CasinoGameWindows {
  /** Null when the browser lets none open. */
  openCasinoGameWindow(session: CasinoGameSession): Window | null;
  /** Forgets the window. */
  closeCasinoGameWindow(sessionId: string): void;
  reserveCasinoGameWindow(title: string): ReservedCasinoWindow;
}

/** How soon the client notices that the player has closed a game's window. */
const WINDOW_CHECK_MS = 500;

/** The casino games that are open, in windows of their own or in the main view. */
export class CasinoGames implements CasinoOperations {
  private readonly detachedCasinoWindows = new Map<string, Window>();

  constructor(
    private readonly context: ControllerContext,
    private readonly windows: CasinoGameWindows,
  ) {}

  readonly reserveCasinoGameWindow = (title: string): ReservedCasinoWindow => {
    const isInWindow = casinoLaunchSettings.launchInDetachedWindow;
    const reserved = isInWindow ? this.windows.reserveCasinoGameWindow(title) : noReservedWindow;
    const playerId = this.playerId;
    let hasPlayerLeft = false;
    // A game that is played for one player's money must not open before the next one, nor wait for him to come back.
    const stopWatching = this.context.model.subscribe(() => {
      if (hasPlayerLeft || this.playerId === playerId) return;
      hasPlayerLeft = true;
      reserved.release();
    });
    return {
      ...reserved,
      isTurnedDown: () => hasPlayerLeft || reserved.isTurnedDown(),
      release: () => {
        stopWatching();
        reserved.release();
      },
    };
  };

  readonly openCasinoGameSession = (session: CasinoGameSession): void => {
    if (casinoLaunchSettings.launchInDetachedWindow) this.openInWindow(session);
    else this.openInMainView(session);
  };

  readonly closeCasinoGameSession = (sessionId: string): void => {
    const popup = this.detachedCasinoWindows.get(sessionId);
    if (popup && !popup.closed) popup.close();
    this.detachedCasinoWindows.delete(sessionId);
    this.windows.closeCasinoGameWindow(sessionId);

    const { model, operations } = this.context;
    const { section, singleViewCasinoGameId } = model.getState().user;
    const isShown = section === AppSection.CASINO_GAME_VIEW && singleViewCasinoGameId === sessionId;
    const withoutIt = this.sessions.filter((session) => session.sessionId !== sessionId);
    const showNext = (): void => {
      const [next] = this.sessions;
      operations.setSection(next ? casinoGameSection(next.sessionId) : AppSection.CASINO);
    };
    model.setState({ casinoSessions: withoutIt }, isShown ? showNext : undefined);
  };

  private openInWindow(session: CasinoGameSession): void {
    const { operations, texts } = this.context;
    const popup = this.windows.openCasinoGameWindow(session);
    if (!popup) {
      operations.tell({ message: texts.t('Casino:errors.popupBlocked'), variant: 'error', urgency: 'important' });
      return;
    }
    const isWatched = this.detachedCasinoWindows.get(session.sessionId) === popup;
    this.detachedCasinoWindows.set(session.sessionId, popup);
    if (!isWatched) this.watch(session.sessionId, popup);
    this.keep(session);
  }

  private openInMainView(session: CasinoGameSession): void {
    const { sessionId } = session;
    const isNew = !this.sessions.some((known) => known.sessionId === sessionId);
    const { operations } = this.context;
    // Launching takes a while, and a table may have come meanwhile at which it is the player's turn.
    const show = (): void => {
      if (!operations.isPlayerDeciding()) operations.setSection(casinoGameSection(sessionId));
    };
    this.keep(session, isNew ? show : undefined);
  }

  private keep(session: CasinoGameSession, afterwards?: () => void): void {
    const place = this.sessions.findIndex(({ sessionId }) => sessionId === session.sessionId);
    const casinoSessions = place < 0 ? [...this.sessions, session] : this.sessions.with(place, session);
    this.context.model.setState({ casinoSessions }, afterwards);
  }

  /** No event says reliably that a window of another page has been closed. */
  private watch(sessionId: string, popup: Window): void {
    const check = (): void => {
      if (this.detachedCasinoWindows.get(sessionId) !== popup) return;
      if (popup.closed) this.closeCasinoGameSession(sessionId);
      else this.context.timers.setTimeout(check, WINDOW_CHECK_MS);
    };
    this.context.timers.setTimeout(check, WINDOW_CHECK_MS);
  }

  private get playerId(): string {
    return this.context.model.getState().user.id;
  }

  private get sessions(): CasinoGameSession[] {
    return this.context.model.getState().casinoSessions;
  }
}
