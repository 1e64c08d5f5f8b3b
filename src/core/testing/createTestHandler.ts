import { ServerConnection } from '../connection/ServerConnection';
import type { TableWindows } from '../controller/ControllerContext';
import {
  createInteractionHandler,
  type InteractionHandler,
  type InteractionHandlerOptions,
} from '../controller/InteractionHandler';
import type { NotificationOptions } from '../controller/operations';
import type { TextValues } from '../../i18n/TextLibrary';
import { t } from '../../i18n/textFiles';
import { AppModel } from '../model/AppModel';
import type { FakeSocket } from './FakeSocket';
import { TestEnvironment } from './testEnvironment';

export interface ShownNotice {
  message: string;
  options?: NotificationOptions;
}

/** The whole controller with a server, a clock and a page in the hands of a test. */
export interface TestHandler {
  handler: InteractionHandler;
  connection: ServerConnection;
  model: AppModel;
  environment: TestEnvironment;
  notices: ShownNotice[];
  alerts: string[];
  /** Tables with a window of their own that is open or reserved. */
  windows: Set<string>;
  /** Tables whose window was brought to the front. */
  focused: string[];
  /** Opens the link and lets the server accept the player. */
  signIn(user?: Record<string, unknown>): FakeSocket;
}

export function createTestHandler(
  options: Partial<InteractionHandlerOptions> = {},
  environment = new TestEnvironment(),
): TestHandler {
  const connection = new ServerConnection('wss://poker.example/socket', environment);
  const model = new AppModel();
  const notices: ShownNotice[] = [];
  const alerts: string[] = [];
  const windows = new Set<string>();
  const focused: string[] = [];

  const handler = createInteractionHandler({
    model,
    connection,
    environment,
    texts: { t: readText, hasText: () => true },
    windows: createWindows(windows, focused),
    sound: { setSoundVolume: () => {}, setSoundMuted: () => {} },
    language: {
      getCurrentLanguage: () => 'en',
      changeLanguage: () => Promise.resolve(),
      isSupportedLanguage: (code) => ['en', 'de', 'fr'].includes(code),
    },
    isMobileLayout: false,
    alert: (message) => alerts.push(message),
    ...options,
  });
  handler.setEnqueueSnackbar((message, noticeOptions) => notices.push({ message, options: noticeOptions }));

  return {
    handler,
    connection,
    model,
    environment,
    notices,
    alerts,
    windows,
    focused,
    signIn: (user) => {
      connection.setupWebSocket();
      environment.socket.open();
      environment.socket.receive('authentication', 'loginSuccess', {
        authenticated: true,
        id: 'u1',
        username: 'north',
        balance: 1000,
        sessionToken: 'S1',
        ...user,
      });
      return environment.socket;
    },
  };
}

function createWindows(windows: Set<string>, focused: string[]): TableWindows {
  return {
    hasReservedWindow: (roomId) => windows.has(roomId),
    hasWindow: (roomId) => windows.has(roomId),
    reserveDetachedWindow: (roomId) => void windows.add(roomId),
    labelReservedWindow: () => {},
    releaseReservedWindow: (roomId) => void windows.delete(roomId),
    isReservationTurnedDown: () => false,
    closeWithWord: (roomId) => void windows.delete(roomId),
    focusWindow: (roomId) => {
      if (windows.has(roomId)) focused.push(roomId);
      return windows.has(roomId);
    },
    focusPage: () => void focused.push('page'),
    getPlayersWindowId: () => null,
    reportJoinFailure: () => {},
    transferWindow: () => {},
  };
}

/** A table's snapshot as the server sends it, with the player u1 in seat 0. */
export function createTableFrame(roomId: string, frame: Record<string, unknown> = {}): Record<string, unknown> {
  return {
    roomId,
    gameId: 'g1',
    handId: 'h1',
    stateVersion: 1,
    seq: 1,
    lastAppliedGameplaySequence: 0,
    state: {
      name: 'Oak',
      type: 'texas',
      minBuyIn: 400,
      maxBuyIn: 2000,
      players: [
        { userId: 'u1', username: 'north', seatIndex: 0, balance: 1000, cards: ['AS', 'KD'] },
        { userId: 'u2', username: 'east', seatIndex: 1, balance: 1000, cards: null },
      ],
    },
    ...frame,
  };
}

/** Of a notice the key, with its values behind it; all else in English. */
function readText(key: string, values?: TextValues): string {
  if (!key.startsWith('Notifications:')) return t(key, values);
  return values ? `${key} ${JSON.stringify(values)}` : key;
}
