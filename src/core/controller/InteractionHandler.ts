/*
 * Builds the controller as one object out of many concerns. They share one context, whose
 * `operations` is the controller itself, still empty while the concerns are constructed and filled
 * right after. Inert versions of the optional features go in first and are overwritten by the
 * operations of those that are supplied. Last, the connection's events are wired: incoming
 * messages go through the known names to the router, most others straight to an operation.
 */
import type { ServerConnection } from '../connection/ServerConnection';
import type { Environment } from '../environment';
import { createLifetimes } from '../Lifetimes';
import type { AppModel } from '../model/AppModel';
import { KnownNames } from '../names/KnownNames';
import { createRoomConcerns } from '../rooms';
import type { ControllerContext, TableWindows, Texts } from './ControllerContext';
import { createInertDebugCardAccess, type DebugCardAccess } from './debugCardAccess';
import { gatherOperations } from './gatherOperations';
import { createInertAvatars } from './inertAvatars';
import { createInertCash } from './inertCash';
import { createInertCasino } from './inertCasino';
import { createInertTournaments } from './inertTournaments';
import { Lobbies } from './Lobbies';
import { LoginConflicts } from './LoginConflicts';
import { Notices } from './Notices';
import { NotificationThrottle } from './NotificationThrottle';
import { PushedFacts } from './PushedFacts';
import type {
  AvatarOperations,
  CashOperations,
  CasinoOperations,
  ControllerOperations,
  TournamentOperations,
} from './operations';
import { Sections } from './Sections';
import { ServerHandler } from './ServerHandler';
import { Session } from './Session';
import { UserSettings } from './UserSettings';
import { UserSettingsManager, type LanguagePort, type SoundPort } from './UserSettingsManager';

/** What the features contribute. In the place of one that is missing, the client does nothing. */
export interface ControllerFeatures {
  createCash?(context: ControllerContext): CashOperations;
  createTournaments?(context: ControllerContext): TournamentOperations;
  createAvatars?(context: ControllerContext): AvatarOperations;
  createCasino?(context: ControllerContext): CasinoOperations;
  createDebugCardAccess?(context: ControllerContext): DebugCardAccess;
}

export interface InteractionHandlerOptions extends ControllerFeatures {
  model: AppModel;
  connection: ServerConnection;
  environment: Pick<Environment, 'timers' | 'serverClock' | 'sessionStorage' | 'createUuid'>;
  texts: Texts;
  windows: TableWindows;
  sound: SoundPort;
  language: LanguagePort;
  isMobileLayout: boolean;
  alert: ControllerContext['alert'];
}

/** The client's one controller: what screens, other windows and the router of server messages call. */
export interface InteractionHandler extends ControllerOperations {
  readonly model: AppModel;
  readonly connection: ServerConnection;
  readonly userSettingsManager: UserSettingsManager;
  /**
   * Replaced when a feature brings its own, so read it from the handler at each use rather than
   * keeping it.
   */
  debugCardAccessController: DebugCardAccess;
  /** Only before the link opens: a feature must hear of a session from its beginning. */
  addFeatures(features: ControllerFeatures): void;
}

/** Each operation lives in the concern that hands it over here. */
export function createInteractionHandler(options: InteractionHandlerOptions): InteractionHandler {
  const { model, connection, texts, windows, isMobileLayout, alert, sound, language } = options;
  const { timers, serverClock, sessionStorage, createUuid } = options.environment;
  // The concerns call each other through it. None does before all are there.
  const handler = {} as InteractionHandler;
  const lifetimes = createLifetimes(model);
  const names = new KnownNames(model, lifetimes);
  // `operations` and `money` are the same object under two types, so a concern can reach a money
  // operation only by writing `money`.
  const context: ControllerContext = {
    model,
    connection,
    operations: handler,
    money: handler,
    names,
    lifetimes,
    timers,
    serverClock,
    sessionStorage,
    texts,
    windows,
    isMobileLayout,
    createUuid,
    alert,
  };
  const notificationThrottle = new NotificationThrottle(timers);
  const userSettingsManager = new UserSettingsManager({ connection, timers, notificationThrottle, sound, language });

  // A concern may keep the context, but its constructor must not call an operation: `handler` has
  // none until the assignment below.
  const operations: ControllerOperations = gatherOperations(
    [
      new Session(context, handler, userSettingsManager),
      new LoginConflicts(context),
      new UserSettings(context, userSettingsManager),
      new Sections(context),
      new Lobbies(context),
      new Notices(context, notificationThrottle),
      new PushedFacts(context),
    ],
    createRoomConcerns(context),
    createInertCash(),
    createInertTournaments(context),
    createInertAvatars(),
    createInertCasino(),
  );
  // The type demands whatever the interface has beyond the operations; the two objects together
  // make good the cast of the empty `handler`.
  const front: Omit<InteractionHandler, keyof ControllerOperations> = {
    model,
    connection,
    userSettingsManager,
    debugCardAccessController: createInertDebugCardAccess(),
    addFeatures: ({ createAvatars, createCash, createCasino, createDebugCardAccess, createTournaments }) => {
      const creators = [createAvatars, createCash, createCasino, createTournaments];
      // A missing creator gives an empty object, so the operations already there stay; those of a
      // feature overwrite their namesakes on the same `handler`, where the concerns find them at
      // their next call.
      Object.assign(handler, gatherOperations([], ...creators.map((create) => create?.(context) ?? {})));
      if (createDebugCardAccess) handler.debugCardAccessController = createDebugCardAccess(context);
    },
  };
  Object.assign(handler, operations, front);
  // Only after the assignment, which brings `addFeatures` itself and the operations that a feature
  // may call.
  handler.addFeatures(options);

  const router = new ServerHandler(context);
  // Handed over without its object, so it can't rely on `this` being `names.requests`.
  connection.on.sent = names.requests.noteMessage;
  // `complete` comes first, and the router sees only the data it returns.
  connection.on.message = (type, event, data) =>
    router.handleMessage(type, event, names.requests.complete(type, event, data));
  connection.on.maintenance = () => handler.maintainCashRecovery();
  // Read once, here, after the features of `options` are in; the arrow functions around it look
  // their operation up at each call.
  connection.on.confirmed = handler.confirmTables;
  connection.on.disconnected = () => handler.setConnected(false);
  // A sign-in without an answer must not leave the page loading; the refusal is given as a text
  // key, not as finished text.
  connection.on.signInUnanswered = () => {
    model.setState({ isLoading: false });
    handler.setUserLoginCredentialError(true, { textKey: 'Login:refusals.serverFault' });
  };
  return handler;
}
