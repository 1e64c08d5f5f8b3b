/*
 * Feeds single frames to the reader and compares the event, or the text of the refusal, that comes
 * back. The accepted cases show fields being cleaned, converted or dropped, and the refused ones
 * each break one rule of an otherwise plausible frame.
 */
import { describe, expect, it } from 'vitest';
import { readGameplayEvent } from './gameplayPayloads';
import { gameplayEvent } from './testing/tableFrames';

const turn = { kind: 'streetDealt', street: 'turn', cards: ['QS'], cardsCount: 1, communityCardsCount: 4 };
/**
 * The smallest valid result; the cases below spread it and spoil or replace one part.
 */
const win = { kind: 'winnerDeclared', winners: [{ userId: 'u1', winAmount: 40 }] };

describe('readGameplayEvent', () => {
  // Each row pairs the fields sent with the part of the event to be found. Matching is partial, so
  // a dropped field needs a check of its own.
  it.each([
    [turn, turn],
    [{ ...turn, cards: ['QS', null] }, turn],
    [
      { kind: 'turnStarted', actorUserId: 'u1', cards: ['AS'] },
      { kind: 'turnStarted', actorUserId: 'u1' },
    ],
    [
      { kind: 'playerAction', actorUserId: 'u1', action: 'call', amount: 20 },
      { action: 'call', amount: 20 },
    ],
    [
      {
        ...win,
        winners: [{ userId: 'u1', bestFiveCards: ['AS'] }],
        returns: [{ userId: 'u2', amount: 1, note: '' }],
      },
      { winners: [{ userId: 'u1' }], returns: [{ userId: 'u2', amount: 1 }] },
    ],
    [{ kind: 'playerAction', actorUserId: 'u1', action: 'call', amount: '20' }, { amount: 20 }],
    [{ kind: 'handEnded', somethingNew: 1 }, { somethingNew: 1 }],
  ])('takes %j', (fields, published) => {
    const event = readGameplayEvent(gameplayEvent(11, fields));
    expect(event).toMatchObject(published);
    // Aimed at the turnStarted row: cards has no meaning on that kind and must not pass through
    // with the unknown fields.
    expect(event).not.toHaveProperty('cards', ['AS']);
  });

  // Wrong values beside a valid userId don't refuse the event. The null amount, the numeric name
  // and the unreadable cards vanish, while '40.50' arrives as the number 40.5.
  it('takes of a result what is of the right kind', () => {
    const winners = [{ userId: 'u1', winAmount: null, balanceAfterSettlement: '40.50' }];
    const nonWinners = [{ userId: 'u2', username: 5, cards: [5], handRank: 'high' }];
    const event = readGameplayEvent(gameplayEvent(11, { ...win, winners, nonWinners }));
    expect(event).toHaveProperty('winners', [{ userId: 'u1', balanceAfterSettlement: 40.5 }]);
    expect(event).toHaveProperty('nonWinners', [{ userId: 'u2' }]);
  });

  // The reason tells which stage refused: metadata first, then the kind, then the payload. A turn
  // that claims five cards on the board, for instance, gets the card message, because four are
  // expected.
  it.each([
    [{ handId: '' }, 'Invalid gameplayEvent metadata'],
    [{ serverTime: undefined }, 'Invalid gameplayEvent metadata'],
    [{ kind: 'dance' }, 'Unsupported gameplayEvent kind'],
    [{ kind: 'playerAction', action: 'fold' }, 'Invalid playerAction gameplayEvent payload'],
    [{ ...turn, street: 'preFlop' }, 'Invalid streetDealt gameplayEvent payload'],
    [{ ...turn, communityCardsCount: 5 }, 'Invalid streetDealt gameplayEvent card payload'],
    [
      { kind: 'showdownCardsRevealed', players: [{ userId: 'u1' }] },
      'Invalid showdownCardsRevealed gameplayEvent payload',
    ],
    [{ ...win, winners: [] }, 'Invalid winnerDeclared gameplayEvent payload'],
    [{ ...win, winners: [{ userId: 'u1' }, { userId: 'u1' }] }, 'Invalid winnerDeclared gameplayEvent payload'],
    [{ ...win, winners: [{ userId: 'u1', winAmount: -1 }] }, 'Invalid winnerDeclared gameplayEvent payload'],
    [{ ...win, nonWinners: null }, 'Invalid winnerDeclared gameplayEvent payload'],
    [{ ...win, returns: [{ userId: 'u1', amount: 0 }] }, 'Invalid winnerDeclared gameplayEvent payload'],
    [{ kind: 'allInEquityUpdated', street: 'flop' }, 'Invalid allInEquityUpdated gameplayEvent payload'],
  ])('refuses %j', (fields, reason) => {
    expect(readGameplayEvent(gameplayEvent(11, fields))).toBe(reason);
  });
});
