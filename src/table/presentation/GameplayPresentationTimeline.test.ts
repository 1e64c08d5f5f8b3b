import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { GameplayEvent } from '../../protocol/gameplay';
import { AudioPresetManager } from '../sound/AudioPresetManager';
import { GameplayAudioManager } from './GameplayAudioManager';
import { GameplayPresentationTimeline, type TimelineCallbacks } from './GameplayPresentationTimeline';
import { createHandEvents, streetDealt, testHand } from './testing/testHand';

const nextHand = { ...testHand, handId: 'h2' };
const winner = { kind: 'winnerDeclared' as const, winners: [{ userId: 'u1' }] };

/** Writes down what the timeline asks of the table, with the time at which it does. */
function setup() {
  const state = { hand: testHand, epoch: 0, log: [] as string[] };
  const startedAt = Date.now();
  const write = (what: string) => (): void => void state.log.push(`${Date.now() - startedAt} ${what}`);
  const callbacks: TimelineCallbacks = {
    getRoomIdentity: () => state.hand,
    getPresentationEpoch: () => state.epoch,
    setActionBadge: () => {},
    clearActionBadge: () => {},
    clearActionBadges: () => {},
    clearNonTerminalActionBadges: () => {},
    retainShowdownActionBadges: () => {},
    setWinnerIndicators: write('winner'),
    clearWinnerIndicators: () => {},
    clearCommunityCards: () => {},
    clearCompletedHandPresentation: (keepsHoleCards) => write(keepsHoleCards ? 'clear board' : 'clear table')(),
    revealCommunityCard: ({ card, handId }) => {
      write(`${handId} ${card}`)();
      return card !== 'refused';
    },
    setAnimatedCommunityCardDelaysMs: () => {},
    setShowdownCardsRevealKey: () => {},
    setPlayerCardsVisible: () => {},
    setShowdownEquityFromEvent: () => false,
    advanceShowdownEquityStreet: () => {},
    freezeShowdownEquityForWinner: () => {},
    clearShowdownEquity: () => {},
    onRunoutPresentationIdle: write('idle'),
  };
  const audioManager = new GameplayAudioManager(
    {
      audioPresetManager: new AudioPresetManager(() => undefined),
      isPlaybackAllowed: () => true,
      getRoomType: () => 'texas',
      getRoomId: () => state.hand.roomId,
      getCurrentUserId: () => 'u1',
      isCallNeeded: () => true,
    },
    { playSound: (file) => write(file.split('/').at(-1) ?? '')(), stopSoundChannel: () => {} },
  );
  const timeline = new GameplayPresentationTimeline(callbacks, audioManager);
  const play = (...events: GameplayEvent[]): void => {
    for (const event of events) timeline.handleGameplayEvent(event);
  };
  return { state, timeline, play };
}

describe('GameplayPresentationTimeline', () => {
  beforeEach(() => void vi.useFakeTimers());
  afterEach(() => void vi.useRealTimers());

  it('lets a card sound when it lands, and says when all is dealt', () => {
    const { state, play } = setup();
    const event = createHandEvents();
    const flopOfTwo = event(streetDealt('flop', 'AS', 'KD'));
    play(flopOfTwo, event(streetDealt('turn', '2H')), event(streetDealt('river', 'refused')));
    vi.runAllTimers();
    expect(state.log).toEqual(['0 h1 2H', '300 card.mp3', '400 h1 refused', '800 idle']);
  });

  it('clears a winner by itself after the dwell', () => {
    const { state, play } = setup();
    play(createHandEvents()(winner));
    vi.runAllTimers();
    expect(state.log).toEqual(['0 winner', '0 showdown.mp3', '3500 clear table']);
  });

  it('ends the hand after the dwell when its end comes while the winner is shown', () => {
    const { state, play } = setup();
    const event = createHandEvents();
    play(event(winner));
    vi.advanceTimersByTime(2000);
    play(event({ kind: 'handEnded' }));
    vi.runAllTimers();
    expect(state.log.slice(2)).toEqual(['3500 clear board']);
  });

  it('holds the next hand back until the winner of the last one has left', () => {
    const { state, play } = setup();
    play(createHandEvents()(winner));
    vi.advanceTimersByTime(1000);
    state.hand = nextHand;
    const event = createHandEvents(nextHand);
    play(event({ kind: 'handStarted' }), event(streetDealt('turn', '2H')));
    vi.runAllTimers();
    // The fake clock is a millisecond late where one timer starts another without a delay; the next step makes up.
    expect(state.log.slice(2)).toEqual([
      '1000 shuffle.mp3',
      '3500 clear table',
      '3681 h2 2H',
      '3981 card.mp3',
      '4080 idle',
    ]);
  });

  it('deals the next hand at once when the table has begun it anew under the winner', () => {
    const { state, timeline, play } = setup();
    play(createHandEvents()(winner));
    vi.advanceTimersByTime(1000);
    state.hand = nextHand;
    timeline.establishPresentationEpoch(0, true);
    const event = createHandEvents(nextHand);
    play(event(streetDealt('turn', '2H')), event(winner));
    vi.advanceTimersByTime(1000);
    expect(state.log.slice(2)).toEqual(['1000 h2 2H', '1300 card.mp3', '1400 winner', '1400 showdown.mp3']);
  });

  it('drops what it held back when the table has moved on to yet another hand', () => {
    const { state, play } = setup();
    play(createHandEvents()(winner));
    vi.advanceTimersByTime(1000);
    state.hand = nextHand;
    play(createHandEvents(nextHand)(streetDealt('turn', '2H')));
    state.hand = { ...testHand, handId: 'h3' };
    vi.runAllTimers();
    expect(state.log.slice(2)).toEqual(['3500 clear table']);
  });

  it('does nothing any more after a reset, whatever was planned', () => {
    const { state, timeline, play } = setup();
    const event = createHandEvents();
    play(event(streetDealt('flop', 'AS', 'KD', '7C')), event(winner));
    vi.advanceTimersByTime(100);
    state.epoch = 1;
    timeline.establishPresentationEpoch(1);
    vi.runAllTimers();
    expect(state.log).toEqual(['0 h1 AS']);
    expect(timeline.isHandPresentationPending()).toBe(false);
  });
});
