/*
 * Tests the list of lobby windows against a fake desk, then the pure functions beside it. The desk
 * keeps window ids in a set and in arrays instead of opening anything, so a test can tell a
 * reserved window from a lobby that is listed. AccessClient supplies the handler through which the
 * list asks for access, and lets a test settle, answer or cancel the password prompt.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { IJoinedRoomState } from '../../../core/model/IJoinedRoomState';
import type { TournamentRecord } from '../../../protocol/tournament';
import { AccessClient } from '../../testing/AccessClient';
import { LobbyWindowList } from './LobbyWindowList';
import {
  findLobbyTable,
  keepLastingTerms,
  tournamentLobbyWindowFeatures,
  tournamentLobbyWindowName,
} from './lobbyWindows';

const page = { screenX: 10, screenY: 20, closed: false } as Window;

let client: AccessClient;
let lobbies: LobbyWindowList;
/** Windows that are open and still empty. */
let reserved: Set<string>;
let features: string[];
let focused: string[];
let isBlocked: boolean;

beforeEach(() => {
  client = new AccessClient();
  reserved = new Set();
  features = [];
  focused = [];
  isBlocked = false;
  // Each test gets a new desk. Its functions read the variables when called, so a test can set
  // isBlocked after the list has been built.
  const desk = {
    reserve: (windowId: string, _title: string, _opener: Window, wanted: string) => {
      if (isBlocked) return false;
      features.push(wanted);
      reserved.add(windowId);
      return true;
    },
    isReserved: (windowId: string) => reserved.has(windowId),
    release: (windowId: string) => void reserved.delete(windowId),
    focus: (windowId: string) => void focused.push(windowId),
  };
  lobbies = new LobbyWindowList(client.handler, desk, page);
});
afterEach(() => vi.unstubAllGlobals());

const shown = (): string[] => lobbies.getState().map(({ tournamentGameId }) => tournamentGameId);
/**
 * The flags are spread last and decide what is known of the password. By default the tournament is
 * known to be open; an empty object leaves that unknown.
 */
const openLobby = (gameId: string, flags: Partial<TournamentRecord> = { isPasswordProtected: false }): boolean =>
  lobbies.openTournamentLobby({
    tournamentGameId: gameId,
    initialTournament: { gameId, name: 'Night Vault', playerList: [{ userId: 'u9' }], ...flags } as TournamentRecord,
  });

describe('the lobby of a tournament', () => {
  it('has one window, which is raised by the next click', () => {
    expect(openLobby('g/1')).toBe(true);
    expect(openLobby('g/1')).toBe(true);
    expect(shown()).toEqual(['g/1']);
    // The slash of the id has become a hyphen in the window's name.
    expect(reserved).toEqual(new Set(['tournament-lobby-g-1']));
    // One entry after two clicks: the first reserves the window, and only the second raises it.
    expect(focused).toEqual(['tournament-lobby-g-1']);
  });

  it('opens no window while the player must still find the password', async () => {
    expect(openLobby('g1', { isPasswordProtected: true, hasPasswordAccess: false })).toBe(true);
    await client.settle();
    expect(client.prompt).not.toBeNull();
    expect(reserved.size).toBe(0);
    await client.givePassword();
    // Giving the password doesn't open the lobby by itself. The player has to click again.
    expect(shown()).toEqual([]);
    // The record still says that there is no access, yet the lobby opens: what the client has
    // learned since outweighs it.
    expect(openLobby('g1', { isPasswordProtected: true, hasPasswordAccess: false })).toBe(true);
    expect(shown()).toEqual(['g1']);
  });

  it('closes the empty window again when the tournament turns out to be locked', async () => {
    // Without flags the window is reserved at once, before it is known whether a password is
    // needed.
    openLobby('g1', {});
    openLobby('g1', {});
    expect(reserved.size).toBe(1);
    await client.settle();
    client.access.cancelPrompt();
    expect(reserved.size).toBe(0);
    expect(shown()).toEqual([]);
  });

  it('stays away when the browser lets no window open', () => {
    isBlocked = true;
    expect(openLobby('g1')).toBe(false);
    expect(shown()).toEqual([]);
  });

  it('shows nothing private any more once access has ended', () => {
    openLobby('g1', { isPasswordProtected: true, hasPasswordAccess: true });
    // The denial comes after the lobby was opened with access. The entry stays, with its name but
    // without its players.
    client.access.observeTournament({ gameId: 'g1', accessRequired: true });
    lobbies.redact();
    expect(lobbies.getState()[0]!.initialTournament).toMatchObject({ name: 'Night Vault', playerList: [] });
  });
});

it('shifts each window a little, and begins anew after eight', () => {
  // The third part of the feature string is the left edge, after width and height.
  const lefts = Array.from({ length: 9 }, (_, index) => tournamentLobbyWindowFeatures(index, page).split(',')[2]);
  // The page is at 10, so the first window is at 10 + 80 = 90 and each further one 24 to the
  // right. Index 8 gives 8 % 8 = 0 and is at 90 again.
  expect(lefts).toEqual([90, 114, 138, 162, 186, 210, 234, 258, 90].map((left) => `left=${left}`));
  // -500 + 80 is below zero and becomes 0. NaN counts as 0, which leaves the top distance of 60.
  expect(tournamentLobbyWindowFeatures(0, { screenX: -500, screenY: NaN })).toContain('left=0,top=60,');
  expect(tournamentLobbyWindowName(' a b/c ')).toBe('tournament-lobby-a-b-c');
});

it('a lobby opened from a table follows the player to his next one, and keeps no old figures when he has left', () => {
  const entry = { tournamentGameId: 'g1', windowId: 'w', sourceRoomId: 'r1' };
  const table = (roomId: string, tournamentGameId: string) =>
    ({ roomId, tournamentGameId, isTournamentTable: true }) as IJoinedRoomState;
  const [own, other, next] = [table('r1', 'g1'), table('r2', 'g2'), table('r3', 'g1')];
  // The source table is last in the list and still wins over r3, which has the same tournament,
  // because its room id is tried first.
  expect(findLobbyTable(entry, [other, next, own])).toBe(own);
  // With r1 gone the tournament decides: r2 belongs to g2 and is passed over.
  expect(findLobbyTable(entry, [other, next])).toBe(next);
  expect(findLobbyTable(entry, [other])).toBeUndefined();

  const tournamentStartTime = '2026-03-10T11:00:00Z';
  const tournamentExtraInformation = { tournamentStartTime, blindLevel: { currentLevel: 1 } };
  const kept = keepLastingTerms({ ...own, prizePool: 10, maxPlayers: 60, tournamentExtraInformation });
  // The prize pool and the blind level are gone. The currency fields are undefined, which toEqual
  // ignores.
  expect(kept).toEqual({ maxPlayers: 60, tournamentExtraInformation: { tournamentStartTime } });
});
