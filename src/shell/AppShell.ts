import { createBrowserEnvironment } from '../core/browserEnvironment';
import { ServerConnection } from '../core/connection/ServerConnection';
import { SESSION_TOKEN_KEY, setPageSessionToken } from '../core/connection/sessionToken';
import { createInteractionHandler, type InteractionHandler } from '../core/controller/InteractionHandler';
import type { Environment } from '../core/environment';
import { AppModel } from '../core/model/AppModel';
import { AppSection } from '../core/model/AppSection';
import type { ClientSettings } from '../core/settings';
import {
  authenticatedNamespaces,
  changeLanguage,
  getCurrentLanguage,
  hasText,
  loadNamespaces,
  onLanguageChange,
  t,
} from '../i18n';
import { isSupportedLanguage } from '../i18n/languages';
import { setSoundMuted, setSoundVolume } from '../sound';
import { Store } from '../store/Store';
import { isMobileLayout } from '../ui/isMobileLayout';
import { ToastQueue } from '../ui/ToastQueue';
import { detachedIssues, detachedWindows, tableWindows } from './windows/pageWindows';
import type { DetachedRooms, RoomTransfer } from './windows/reconcileDetachedRooms';

declare global {
  interface Window {
    /** For windows and tools that are loaded apart from the client. */
    interactionHandler?: InteractionHandler;
  }
}

export interface ShellState {
  /** From the first failed attempt of an outage until a link stands again. */
  readonly wasDisconnected: boolean;
  /** The tables that are shown in their own windows. */
  readonly detachedRooms: DetachedRooms;
  /** A tournament has just moved the player to another table. */
  readonly roomTransfer: RoomTransfer | null;
}

/** Until a part of the client without which there is no link is fetched again. */
const RETRY_MS = 5_000;
/** So long the room bar may take to move a table's window along. */
const ROOM_TRANSFER_MS = 100;

/** What lives as long as the page: its link, its state, its controller and its notices. */
export class AppShell extends Store<ShellState> {
  readonly connection: ServerConnection;
  readonly model: AppModel;
  readonly interactionHandler: InteractionHandler;
  readonly notices = new ToastQueue();
  readonly environment: Environment;

  /** It has all that it needs to speak with its server. */
  isComplete = false;

  /** From where the player came to the table in the main view. */
  private lastLobbySection: string | null = null;

  constructor({ serverSocketUrl }: ClientSettings) {
    super({ wasDisconnected: false, detachedRooms: new Map(), roomTransfer: null });
    this.environment = createBrowserEnvironment(window);
    this.connection = new ServerConnection(serverSocketUrl, this.environment);
    this.model = new AppModel(getCurrentLanguage);
    this.model.setState({ isLoading: this.connection.credentials.canSignInAutomatically() });
    this.interactionHandler = this.createInteractionHandler();
    window.interactionHandler = this.interactionHandler;
    detachedIssues.installDetachedDiagnostics();
  }

  start(): void {
    const { connection, interactionHandler, model } = this;
    window.addEventListener('pagehide', () => interactionHandler.debugCardAccessController.handlePageExit());
    const { credentials } = connection;
    credentials.onSessionTokenChanged = () => setPageSessionToken(credentials.ownSessionToken);
    window.addEventListener('storage', ({ key }) => {
      // Null: another page has emptied the whole storage.
      if (key === SESSION_TOKEN_KEY || key === null) credentials.restoreSessionToken();
    });
    onLanguageChange((language) => model.setState({ language }));
    this.rememberLobbySections();

    connection.on.connected = () => {
      // Who has pressed "Login" while there was no link goes first.
      const isLoading = !connection.isSigningIn() && credentials.canSignInAutomatically();
      model.setState({ isLoading });
      this.change({ wasDisconnected: false });
      if (isLoading) connection.signInAutomatically();
    };
    connection.on.reconnecting = () => this.change({ wasDisconnected: true });
    connection.on.ended = () => this.change({ wasDisconnected: false });
    void this.openLink();
  }

  /**
   * The server may speak of money as soon as it has accepted a player, so those who answer for it come first, and the
   * texts with which they tell the player.
   */
  private async openLink(): Promise<void> {
    try {
      const [{ controllerFeatures }] = await Promise.all([
        import('./controllerFeatures'),
        loadNamespaces(authenticatedNamespaces),
      ]);
      this.interactionHandler.addFeatures(controllerFeatures);
      this.isComplete = true;
      this.connection.setupWebSocket();
    } catch (error) {
      console.error('The client could not be loaded completely:', error);
      this.change({ wasDisconnected: true });
      this.environment.timers.setTimeout(() => void this.openLink(), RETRY_MS);
    }
  }

  /** The room bar has given tables their own windows, or taken them back. */
  readonly handleDetachedRoomsChange = (detachedRooms: DetachedRooms): void => {
    this.change({ detachedRooms });
    this.interactionHandler.setDetachedRooms(detachedRooms);

    const { section, singleViewRoomId } = this.model.getState().user;
    const isShown = section === AppSection.POKER_SINGLE_ROOM_VIEW && singleViewRoomId !== null;
    if (!isShown || !detachedRooms.get(singleViewRoomId)) return;
    this.interactionHandler.setSection(this.lastLobbySection ?? AppSection.LOBBY_HOME);
  };

  private createInteractionHandler(): InteractionHandler {
    const interactionHandler = createInteractionHandler({
      model: this.model,
      connection: this.connection,
      environment: this.environment,
      texts: { t, hasText },
      windows: {
        ...tableWindows,
        transferWindow: (from, to) => {
          tableWindows.transferWindow(from, to);
          this.transferDetachedRoom(from, to);
        },
      },
      sound: { setSoundVolume, setSoundMuted },
      language: { getCurrentLanguage, changeLanguage, isSupportedLanguage },
      isMobileLayout,
      alert: (message, roomId = '') => (detachedWindows.getActiveWindow(roomId) ?? window).alert(message),
    });
    interactionHandler.setEnqueueSnackbar(this.notices.enqueue);
    interactionHandler.setCloseSnackbar(this.notices.close);
    return interactionHandler;
  }

  private transferDetachedRoom(from: string, to: string): void {
    this.change({ roomTransfer: { from, to } });
    this.environment.timers.setTimeout(() => this.change({ roomTransfer: null }), ROOM_TRANSFER_MS);
  }

  private rememberLobbySections(): void {
    let section = this.model.getState().user.section;
    this.model.subscribe(() => {
      const previous = section;
      section = this.model.getState().user.section;
      const opensTable = section === AppSection.POKER_SINGLE_ROOM_VIEW && previous !== section;
      if (opensTable) this.lastLobbySection = previous;
    });
  }

  private change(changes: Partial<ShellState>): void {
    this.replace({ ...this.state, ...changes });
  }
}
