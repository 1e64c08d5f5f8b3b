/*
 * Plays short runs of events and snapshots against the display of the players' chances. It then
 * checks the view that one seat gets of them, the written percentages, and the rooms that qualify.
 * The order in which a test makes its events matters as well as the order in which it plays them,
 * since an event made earlier counts as older.
 */
import { describe, expect, it } from 'vitest';
import type { AllInEquityUpdate } from '../../protocol/gameplay';
import { supportsAllInEquity } from './allInEquitySupport';
import { EquityPresentation, type EquityDisplayState } from './EquityPresentation';
import { buildPlayerEquityView, formatCompactEquityPercent, formatEquityPercent } from './playerEquityView';
import { createHandEvents, equityOn, potBetween, streetDealt, testHand } from './testing/testHand';

/**
 * Supports any room and ignores display changes, so the tests read the state through the getters.
 * The count is that of the cards already on the table.
 */
function createPresentation(initialCommunityCardsCount = 0): EquityPresentation {
  return new EquityPresentation({
    getRoomIdentity: () => testHand,
    isSupported: () => true,
    onDisplayStateChange: () => {},
    initialCommunityCardsCount,
  });
}

describe('EquityPresentation', () => {
  it('waits with the chances until the board has its cards', () => {
    const presentation = createPresentation(3);
    const event = createHandEvents();
    // Chances for four cards are refused outright while three are expected; they are not kept for
    // later.
    expect(presentation.handleGameplayEvent(event(equityOn('turn')))).toBe(false);
    expect(presentation.handleGameplayEvent(event(equityOn('flop')))).toBe(true);

    // Raises the expected count to four while three cards lie on the table, so the next chances
    // wait for the fourth.
    presentation.handleStreetDealt(event(streetDealt('turn', '2H')));
    expect(presentation.getDisplayState().mode).toBe('updating');
    expect(presentation.handleGameplayEvent(event(equityOn('turn')))).toBe(false);
    presentation.setPresentedCommunityCardsCount(4);
    expect(presentation.getDisplayedEquity()?.street).toBe('turn');
  });

  it('shows the chances of a repaired board', () => {
    const presentation = createPresentation(3);
    const event = createHandEvents();
    presentation.handleGameplayEvent(event(equityOn('flop')));
    // Four cards against three on the table: the chances wait, and following the board to 4 shows
    // them. At 5 none fit, and the shown ones go stale.
    presentation.syncSnapshot(event(equityOn('turn')) as AllInEquityUpdate, 'resync');
    presentation.followRepairedBoard(4);
    expect(presentation.getDisplayedEquity()?.street).toBe('turn');
    presentation.followRepairedBoard(5);
    expect(presentation.getDisplayState().mode).toBe('updating');
  });

  it('ignores old events, ordinary snapshots, and everything once there is a winner', () => {
    const presentation = createPresentation();
    const event = createHandEvents();
    // Made first and played after a newer one, so its sequence is the lower.
    const older = event(equityOn('preFlop'));
    expect(presentation.syncSnapshot(older as AllInEquityUpdate, 'live')).toBe(false);
    expect(presentation.handleGameplayEvent(event(equityOn('preFlop')))).toBe(true);
    expect(presentation.handleGameplayEvent(older)).toBe(false);
    // A snapshot without chances does not hide those on show; false says that the two disagree.
    expect(presentation.syncSnapshot(null, 'resync')).toBe(false);

    presentation.freezeForWinner();
    // This event is newer than the last one shown, so it is the freeze that turns it away.
    expect(presentation.handleGameplayEvent(event(equityOn('preFlop')))).toBe(false);
    expect(presentation.getDisplayState().mode).toBe('visible');
    presentation.resetForHand();
    expect(presentation.getDisplayState().mode).toBe('hidden');
  });
});

describe('buildPlayerEquityView', () => {
  // Given out of order. Comparing the ids as plain text would also put side-10 before side-2,
  // which the expected list rules out.
  const pots = [potBetween('side-10', ['u1', 'u2']), potBetween('side-2', ['u1', 'u2']), potBetween('main', ['u1'])];
  const equity = createHandEvents()(equityOn('flop', pots)) as AllInEquityUpdate;

  it('lists the pots that a player can win, the main pot first', () => {
    const view = buildPlayerEquityView({ mode: 'visible', equity }, 'u1');
    expect(view).toMatchObject({ mode: 'visible', primary: { potId: 'main' }, additionalPotCount: 2 });
    expect('details' in view && view.details.map(({ potId }) => potId)).toEqual(['main', 'side-2', 'side-10']);
    expect(buildPlayerEquityView({ mode: 'visible', equity }, 'u3').mode).toBe('hidden');
  });

  it('keeps the last figure while the next street is dealt', () => {
    const state: EquityDisplayState = { mode: 'updating', pots, previous: equity };
    // The main pot is not open to u2, so side-2 is the first of his, and its old figure is carried
    // as stale.
    expect(buildPlayerEquityView(state, 'u2')).toMatchObject({
      primary: { potId: 'side-2' },
      stale: { potId: 'side-2', equityPercentage: 50 },
    });
  });
});

it('writes percentages', () => {
  // 45.45 is rounded up to 45.5. A figure above 100, or one that is text, gives null.
  expect([45, 45.45, 100.5, '45'].map(formatEquityPercent)).toEqual(['45.0%', '45.5%', null, null]);
  expect([45, 45.5].map(formatCompactEquityPercent)).toEqual(['45%', '45.5%']);
});

// A tournament mark rules out all-in-or-fold but not hold'em, and a missing room is simply not
// supported.
it.each([
  [{ type: 'texas', isTournamentTable: true }, true],
  [{ type: 'tournament', gameType: 'No Limit Hold-em' }, true],
  [{ type: 'aof' }, true],
  [{ type: 'All in or Fold', tournamentId: 't1' }, false],
  [{ type: 'omaha' }, false],
  [null, false],
])('shows the chances at %o: %s', (room, isSupported) => expect(supportsAllInEquity(room)).toBe(isSupported));
