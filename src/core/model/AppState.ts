import type { ChatMessage, LobbyRoom } from '../../protocol/lobby';
import type { IJoinedRoomState } from './IJoinedRoomState';
import type { TournamentRecord, TournamentTicket } from '../../protocol/tournament';
import type { TournamentRankingsRecord } from '../../protocol/tournamentRankings';
import type { LoginSession, PokerUserSettings } from '../../protocol/user';
import type { CashQuickJoinAccountState, CashRecoveryState, QuickJoinParticipation } from './cashState';
import { AppSection } from './AppSection';

/** Why nobody was signed in: the key of its text, or the server's own words. */
export type SignInRefusal = { readonly textKey: string } | { readonly message: string };

/** The signed-in player, and what the main view shows. */
export interface UserState {
  id: string;
  authenticated: boolean;
  username: string;
  firstname: string;
  lastname: string;
  balance: number;
  hasCredentialError: boolean;
  /** Null where nothing is known but that the credentials were refused. */
  signInRefusal: SignInRefusal | null;
  avatarUrl: string;
  /** The server ended the session because the account has too many clients. */
  hasFocedLogoutMaxClients: boolean;
  singleViewRoomId: string | null;
  singleViewCasinoGameId: string | null;
  section: string;
  isProfileOpen: boolean;
  tickets: TournamentTicket[];
  pokerUserSettings: PokerUserSettings;
}

/** Take over the account, or leave it to the other session. */
export type TakeoverAnswer = 'confirm' | 'cancel';

export interface LoginConflict {
  authenticated: false;
  reason: string;
  message?: string;
  conflictId: string;
  expiresAt?: string;
  user?: { id?: string; username?: string };
  existingSessions: LoginSession[];
  requestingSession?: LoginSession;
  /** An answer has been sent and is not yet settled. */
  isSubmitting: boolean;
  submitAction?: TakeoverAnswer;
}

export interface CasinoGameSession {
  sessionId: string;
  gameId: string;
  slug?: string;
  title: string;
  url: string;
  demo?: boolean;
  image?: string | null;
  providerId?: string;
  openedAt: number;
  isMobile?: boolean;
}

export interface LobbyState {
  rooms: LobbyRoom[];
  chatMessages: ChatMessage[];
}

export interface LobbyTournamentState {
  tournaments: TournamentRecord[];
  upcomingTournaments?: TournamentRecord[];
  registeredTournaments?: TournamentRecord[];
  chatMessages: ChatMessage[];
}

export interface LobbyTournamentRankingsState {
  type: string;
  tournaments: TournamentRankingsRecord[];
}

/** The one record from which every screen draws. Replaced, never changed in place. */
export interface AppState {
  userConnectedCount: number;
  /** The link is up and the server has answered a sign-in. */
  connected: boolean;
  /** An automatic sign-in runs. */
  isLoading: boolean;
  user: UserState;
  lobby: LobbyState;
  lobbyTournament: LobbyTournamentState;
  lobbyTournamentRankings: LobbyTournamentRankingsState;
  joinedRooms: IJoinedRoomState[];
  casinoSessions: CasinoGameSession[];
  language: string;
  loginConflict: LoginConflict | null;
  /** The latest request, for checks from outside. Screens read the account's. */
  cashQuickJoin: QuickJoinParticipation | null;
  cashQuickJoinAccount: CashQuickJoinAccountState;
  cashQuickJoinPools: LobbyRoom[];
  cashQuickJoinDiscoveryAvailable: boolean;
  cashQuickJoinReloadRooms: string[];
  /** The key of its text. */
  cashQuickJoinReloadError: string | null;
  /** Absent until the recovery store first reports; survives a reset. */
  cashRecovery?: CashRecoveryState;
}

/** Whether what the player asks for now reaches the server, in his name. */
export function isOnline({
  connected,
  user,
}: Pick<AppState, 'connected'> & { user: Pick<UserState, 'authenticated'> }): boolean {
  return connected && user.authenticated;
}

export const defaultUserSettings: Readonly<PokerUserSettings> = Object.freeze({
  clientVolume: 0.7,
  notificationFrequency: 1,
  language: 'en',
});

export function createInitialState(language: string): AppState {
  return {
    userConnectedCount: 0,
    connected: false,
    isLoading: false,
    user: {
      id: '',
      authenticated: false,
      username: '',
      firstname: '',
      lastname: '',
      balance: 0,
      hasCredentialError: false,
      signInRefusal: null,
      avatarUrl: '',
      hasFocedLogoutMaxClients: false,
      singleViewRoomId: null,
      singleViewCasinoGameId: null,
      section: AppSection.LOGIN,
      isProfileOpen: false,
      tickets: [],
      pokerUserSettings: { ...defaultUserSettings },
    },
    lobby: { chatMessages: [], rooms: [] },
    lobbyTournament: { tournaments: [], chatMessages: [] },
    lobbyTournamentRankings: { type: 'tournamentRankings', tournaments: [] },
    joinedRooms: [],
    casinoSessions: [],
    language: language || 'en',
    loginConflict: null,
    cashQuickJoin: null,
    cashQuickJoinAccount: {
      participations: [],
      activeRequestIdsByGroup: {},
      inventoryComplete: false,
      fundingBlocked: true,
    },
    cashQuickJoinPools: [],
    cashQuickJoinDiscoveryAvailable: false,
    cashQuickJoinReloadRooms: [],
    cashQuickJoinReloadError: null,
  };
}
