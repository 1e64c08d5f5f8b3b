/*
 * Checks that a player hears exactly one sound for his turn, in whichever order its three messages
 * arrive. The test client takes in the messages, each change of its model runs the view model as a
 * drawing would, and a mocked sound module records file names in a list that the assertions read.
 * A last test leaves out the turnStarted event.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { gameplayEventBus } from '../../core/rooms/gameplayEventBus';
import { gameplayEvent, playerTurn, snapshot } from '../../core/rooms/testing/tableFrames';
import { TestClient, VIEWER_ID } from '../../core/rooms/testing/TestClient';
import { AudioPresetManager } from '../sound/AudioPresetManager';
import type { GameRoomViewProps } from './GameRoomViewProps';
import { TableViewModel } from './TableViewModel';

/**
 * Vitest moves vi.mock above the imports, so the list its factory refers to is made by vi.hoisted,
 * which runs as early.
 */
const sounds = vi.hoisted(() => [] as string[]);
vi.mock('../../sound', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  playSound: (file: string) => void sounds.push(file.split('/').at(-1)!),
}));

let client: TestClient;

const listPlayers = (viewer?: object): object[] => [
  { userId: VIEWER_ID, username: 'north', seatIndex: 0, balance: 1000, isPlayingCurrentGame: true, ...viewer },
  { userId: 'u2', username: 'east', seatIndex: 1, balance: 1000, isPlayingCurrentGame: true },
];

/** The table's screen, drawn with every change. */
async function showTable(): Promise<void> {
  // Reads the client anew at each call, so every drawing gets the room of that moment.
  const getProps = (): GameRoomViewProps =>
    ({
      roomState: client.room(),
      userState: client.model.getState().user,
      updateRoomState: client.handler.updateRoomState,
      isSingleRoomView: true,
    }) as unknown as GameRoomViewProps;
  const { clearTimeout, now, setTimeout } = client.environment.timers;
  const window = { clearTimeout, now, setTimeout, hasFocus: () => true };
  const table = new TableViewModel(getProps(), window, new AudioPresetManager());
  const draw = (): void => {
    table.resolveState(getProps());
    table.follow(getProps());
  };
  client.model.subscribe(draw);
  table.listen(gameplayEventBus);
  table.start();
  await client.draw();
}

beforeEach(() => {
  client = new TestClient();
  // Emptied in place, because the mock keeps writing to this same array.
  sounds.length = 0;
});

const round = { stateName: 'flop', roundName: 'flop' };
/**
 * The player's id doubles as the start time, so the viewer's turn differs from that of 'u2' in
 * both fields.
 */
const turnOf = (activePlayerId: string): object => ({ ...round, activePlayerId, currentTurnStartTime: activePlayerId });

interface Viewer {
  name: string;
  /** What the table says of him before his turn, and with it. */
  before?: object;
  now?: object;
  choose?: () => void;
}

const viewers: Viewer[] = [
  { name: 'plays' },
  { name: 'came back in mid-round', choose: () => client.handler.requestCancelAutoAction('r1') },
  { name: 'once ran out of time', before: { hasTimedOutThisGame: true }, now: { hasTimedOutThisGame: true } },
  { name: 'sits out next hand', before: { willSitOutNextGame: true }, now: { willSitOutNextGame: true } },
  { name: 'sat out until now', before: { isSitOut: true }, now: { isSitOut: false } },
];

const messages = {
  turnStarted: () =>
    client.receive('gameplayEvent', gameplayEvent(11, { kind: 'turnStarted', actorUserId: VIEWER_ID })),
  playerTurn: () => client.receive('playerTurn', playerTurn({ stateVersion: 8 })),
  // Lists the players again with the viewer's marks for his turn; without any, the spread adds
  // nothing.
  snapshot: ({ now }: Viewer) => {
    const state = { ...turnOf(VIEWER_ID), players: listPlayers(now) };
    client.receive('stateUpdate', snapshot({ stateVersion: 8, seq: 13 }, state));
  },
};

const orders = [
  ['turnStarted', 'playerTurn', 'snapshot'],
  ['turnStarted', 'snapshot', 'playerTurn'],
  ['playerTurn', 'turnStarted', 'snapshot'],
  ['playerTurn', 'snapshot', 'turnStarted'],
  ['snapshot', 'turnStarted', 'playerTurn'],
  ['snapshot', 'playerTurn', 'turnStarted'],
] as const;

describe.each(viewers)('a player who $name', (viewer) => {
  it.each(orders)('is called once to his turn by %s, %s, %s', async (...order) => {
    // Opens on the other player's turn, so that the turn passes to the viewer only through the
    // messages below.
    client.receive('joinSuccessful', snapshot({}, { ...turnOf('u2'), players: listPlayers(viewer.before) }));
    await showTable();
    viewer.choose?.();
    await client.draw();
    // Drawing after each message gives every one of them the chance to sound; a second call would
    // show as a second entry.
    for (const message of order) {
      messages[message](viewer);
      await client.draw();
    }
    expect(sounds).toEqual(['your-turn.mp3']);
  });
});

it('a player who once ran out of time is called also when the event of his turn was lost with the link', async () => {
  const viewer = { before: { hasTimedOutThisGame: true }, now: { hasTimedOutThisGame: true }, name: '' };
  client.receive('joinSuccessful', snapshot({}, { ...turnOf('u2'), players: listPlayers(viewer.before) }));
  await showTable();
  for (const message of ['snapshot', 'playerTurn'] as const) {
    messages[message](viewer);
    await client.draw();
  }
  expect(sounds).toEqual(['your-turn.mp3']);
});
