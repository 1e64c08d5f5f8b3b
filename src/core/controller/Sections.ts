/*
 * Keeps the section that the main view shows, together with the ids of the single views, in the
 * user part of the model. Changing the section first closes tournament prompts that no longer
 * belong to the screen, then writes the state, and then joins the lobby that fits the new section.
 * The class holds no state of its own: each question is answered from the model as it is at that
 * moment.
 */
import type { LobbyKind } from '../../protocol/lobby';
import { findByName } from '../../protocol/values';
import { AppSection, readSectionRequest } from '../model/AppSection';
import type { ControllerContext } from './ControllerContext';
import type { SectionOperations } from './operations';

/**
 * Sections not listed here, such as the casino, have no lobby kind of their own. The satisfies
 * clause lets the compiler check each kind while keeping the exact keys.
 */
const lobbyKinds = {
  [AppSection.LOBBY_HOME]: 'normal',
  [AppSection.LOBBY_AOF_CRYPTO]: 'normal',
  [AppSection.LOBBY_AOF_FIAT]: 'normal',
  [AppSection.LOBBY_TEXAS_CASH]: 'normal',
  [AppSection.LOBBY_TOURNAMENT]: 'tournament',
  [AppSection.LOBBY_TOURNAMENT_ROOMS]: 'tournament_rooms',
  [AppSection.LOBBY_TOURNAMENT_RANKINGS]: 'tournament_rankings',
} as const satisfies Record<string, LobbyKind>;

/**
 * Narrower than the table above: the home section also listens to the normal lobby but is not
 * counted here.
 */
const normalLobbySections: readonly string[] = [
  AppSection.LOBBY_AOF_CRYPTO,
  AppSection.LOBBY_AOF_FIAT,
  AppSection.LOBBY_TEXAS_CASH,
];

/** What the main view shows, and the lobby to which the client listens meanwhile. */
export class Sections implements SectionOperations {
  constructor(private readonly context: ControllerContext) {}

  readonly getCurrentSection = (): string => this.user.section;

  readonly getSingleViewRoomId = (): string | null => this.user.singleViewRoomId;

  readonly isUserInSection = (section: string): boolean => this.user.section === section;

  readonly getLobbyTypeFromSection = (section: string): LobbyKind | null => findByName(lobbyKinds, section) ?? null;

  readonly isNormalLobbySection = (section: string): boolean => normalLobbySections.includes(section);

  /**
   * setSection is assigned further down, which is fine because it is looked up only when this is
   * called.
   */
  readonly switchToLobby = (): void => this.setSection(AppSection.LOBBY_HOME);

  /** `value`: a section, or one of the single views with what it shows: "poker_single_room_view:<room id>". */
  readonly setSection = (value: string): void => {
    const { model, operations } = this.context;
    // Has to run before the state is written, since it compares the request with the section and
    // room still shown.
    if (this.leavesTournamentPrompts(value)) operations.invalidateTournamentAccessUiIntents();

    const request = readSectionRequest(value);
    const { section } = request;
    // Tests for the key and not for its value, so a request whose id is null still names its view
    // and clears that id.
    const namesItsView = 'singleViewRoomId' in request || 'singleViewCasinoGameId' in request;
    model.setState(({ user }) => {
      if (namesItsView) return { user: { ...user, ...request } };
      // A bare section keeps the id of its own view and drops the others: "poker_single_room_view"
      // keeps r1 but clears the casino game.
      const plain = { ...user, section };
      if (section !== AppSection.POKER_SINGLE_ROOM_VIEW) plain.singleViewRoomId = null;
      if (section !== AppSection.CASINO_GAME_VIEW) plain.singleViewCasinoGameId = null;
      return { user: plain };
    });
    // Comes after the write, because the lobby is derived from the section now in the model.
    if (this.user.authenticated && section !== AppSection.LOGIN) this.joinLobbyOfSection();
  };

  readonly joinLobbyOfSection = (): void => {
    const kind = this.getLobbyTypeFromSection(this.user.section);
    const isTournamentLobby = kind === 'tournament_rooms' || kind === 'tournament_rankings';
    // Outside the normal lobby nobody says any more which pools are open.
    if (isTournamentLobby) this.context.model.setState({ cashQuickJoinDiscoveryAvailable: false });
    // Sections with no kind, and the kind "tournament", fall back to the normal lobby, so a
    // signed-in client goes on listening to one.
    this.joinLobbyType(isTournamentLobby ? kind : 'normal');
  };

  /** The lobby "tournament" is never joined: what it shows comes with the others. */
  readonly joinLobbyType = (kind: LobbyKind): void => {
    if (kind !== 'tournament') this.context.connection.joinLobby(kind);
  };

  /**
   * The normal lobby is never left through here; null means that there is nothing to leave.
   */
  readonly leaveTransientLobby = (kind: LobbyKind | null): void => {
    if (kind && kind !== 'normal') this.context.connection.leaveLobby(kind);
  };

  /**
   * Changes the id alone: neither the section nor the lobby follows. The callback is handed on to
   * the model's setState.
   */
  readonly setSingleViewRoomId = (singleViewRoomId: string | null, afterwards?: () => void): void => {
    this.context.model.setState(({ user }) => ({ user: { ...user, singleViewRoomId } }), afterwards);
  };

  readonly clearSingleViewRoomId = (): void => this.setSingleViewRoomId(null);

  readonly setSingleViewCasinoGameId = (singleViewCasinoGameId: string | null, afterwards?: () => void): void => {
    this.context.model.setState(({ user }) => ({ user: { ...user, singleViewCasinoGameId } }), afterwards);
  };

  readonly clearSingleViewCasinoGameId = (): void => this.setSingleViewCasinoGameId(null);

  private get user() {
    return this.context.model.getState().user;
  }

  /** Password prompts belong to the screen from which the player opened them. */
  private leavesTournamentPrompts(value: string): boolean {
    const { section, singleViewRoomId } = readSectionRequest(value);
    // For a poker table only the section part is compared, because the stored section has no room
    // id in it. The room is compared separately below.
    const asked = section === AppSection.POKER_SINGLE_ROOM_VIEW ? section : value;
    if (asked !== this.user.section) return true;
    // Without a room id the request stays with the table that is open, so its prompts may remain.
    return Boolean(singleViewRoomId) && singleViewRoomId !== this.user.singleViewRoomId;
  }
}
