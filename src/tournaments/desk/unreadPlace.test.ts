import { QueryClient } from '@tanstack/react-query';
import { beforeEach, describe, expect, it } from 'vitest';
import { createTableFrame, createTestHandler, type TestHandler } from '../../core/testing/createTestHandler';
import { createTournamentDesk } from '../createTournamentDesk';

let client: TestHandler;
const receive = (type: string, event: string, data: unknown): void =>
  client.environment.socket.receive(type, event, data);

describe('on a telephone the place that a player has not read yet, when his table says something else,', () => {
  beforeEach(() => {
    client = createTestHandler({
      createTournaments: (context) => createTournamentDesk(context, new QueryClient()),
      isMobileLayout: true,
    });
    client.signIn();
    const roomState = { name: 'Oak', type: 'texas', isTournamentTable: true, tournamentGameId: 'g', players: [] };
    receive('room', 'joinInClient', createTableFrame('r1', { roomState }));
    client.handler.setSection('lobby_home');
    const status = { roomId: 'r1', tournamentGameId: 'g', eliminated: true, position: 7, message: 'You are 7th' };
    receive('room', 'tournamentEliminationStatus', status);
    receive('app', 'serverMessage', { message: 'This table is closed.', scope: 'room', roomId: 'r1' });
  });

  it('waits for him at his table', () => {
    const { eliminationNotice, pendingNotification } = client.handler.getRoomState('r1')!;
    expect([eliminationNotice, pendingNotification?.message]).toContain('You are 7th');
  });

  it('stays in sight until he closes it when the tournament ends, and its tables go', () => {
    receive('tournament', 'tournamentEnded', { tournamentGameId: 'g', name: 'Sunday', position: 7 });
    expect(client.notices.at(-1)).toMatchObject({
      message: expect.stringContaining('"position":7'),
      options: { persist: true },
    });
  });
});
