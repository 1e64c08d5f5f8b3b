/*
 * Checks that jumping to a frame leaves the table looking the same as playing up to it. Both paths
 * use the real view model: playing publishes events on a bus and lets time pass, while a jump
 * hands the earlier events over at the start. Fake timers drive the clock, so the hand runs at
 * once and each pause is exact.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createGameplayEventBus } from '../../core/rooms/gameplayEventBus';
import { AudioPresetManager } from '../../table/sound/AudioPresetManager';
import type { GameRoomViewProps } from '../../table/model/GameRoomViewProps';
import { TableViewModel } from '../../table/model/TableViewModel';
import type { HandReplayDocument } from '../document/HandReplayDocument';
import { noopReplayRoomActions } from '../noopReplayRoomActions';
import kingsOnTheRiver from '../testing/kingsOnTheRiver.json';
import { buildHandReplayFrames } from './buildHandReplayFrames';
import { buildReplayViewerUserState } from './buildReplayViewerUserState';

const replay = kingsOnTheRiver as unknown as HandReplayDocument;
const { frames, initialRoomState, roomId, durationMs } = buildHandReplayFrames(replay, './');
/**
 * The functions look up the globals when called. This object is made before the fake timers are
 * installed, and direct references to the timer functions would hold on to the real ones.
 */
const window = {
  now: () => Date.now(),
  setTimeout: (callback: () => void, delayMs: number) => setTimeout(callback, delayMs),
  clearTimeout: (timer: unknown) => clearTimeout(timer as ReturnType<typeof setTimeout>),
  hasFocus: () => false,
};

/** The table that a viewer sees who has jumped to a frame, 0 being the table before the hand. */
class ReplayTable {
  private readonly bus = createGameplayEventBus();
  private readonly model: TableViewModel;
  private props: GameRoomViewProps;

  /**
   * A cursor of 3 takes the room state of the third frame and the events of the first three,
   * without the nulls. At 0 there is no such frame, so the initial state is used.
   */
  constructor(cursor: number) {
    this.props = {
      ...noopReplayRoomActions,
      viewMode: 'replay',
      roomState: frames[cursor - 1]?.roomState ?? initialRoomState,
      userState: buildReplayViewerUserState(replay, roomId),
      earlierEvents: frames.slice(0, cursor).flatMap(({ gameplayEvent }) => gameplayEvent ?? []),
    };
    this.model = new TableViewModel(this.props, window, new AudioPresetManager());
    this.look();
    this.model.listen(this.bus);
    this.model.start();
  }

  /**
   * The event goes out before the room state that results from it is drawn. Then time runs until
   * the next frame is due, or to the end of the replay after the last one.
   */
  playFrame(index: number): void {
    const { gameplayEvent, roomState } = frames[index]!;
    if (gameplayEvent) this.bus.publish(gameplayEvent);
    this.props = { ...this.props, roomState };
    this.look();
    vi.advanceTimersByTime((frames[index + 1]?.atMs ?? durationMs) - frames[index]!.atMs);
  }

  /**
   * Also moves the model on through `follow`, so it is more than a reading. Only the parts named
   * in the result are compared.
   */
  look() {
    const state = this.model.resolveState(this.props);
    const { communityCards, winningCards, seats } = this.model.draw(this.props, state, {
      isUpright: false,
      isMicroDesktop: false,
    });
    this.model.follow(this.props);
    const players = seats.flatMap(({ occupant }) => occupant ?? []);
    return {
      communityCards,
      winningCards,
      seats: players.map(({ userId, holeCards, result, handName, badge, balance, bet }) => {
        const action = this.model.seatMarks.getAction(userId);
        return { userId, action, holeCards, result, handName, badge, balance, bet };
      }),
    };
  }
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('a jump shows what playing the hand shows', () => {
  const played = new ReplayTable(0);
  for (const index of frames.keys()) {
    played.playFrame(index);
    // A new table for each frame has its own bus and model but shares the fake clock. The soft
    // check lets the loop go on after a mismatch, and the event's kind tells where it was.
    expect.soft(new ReplayTable(index + 1).look(), frames[index]!.gameplayEvent?.kind).toEqual(played.look());
  }
});

test('the finished hand stays on the table, with its winner and his cards', () => {
  const table = new ReplayTable(0);
  for (const index of frames.keys()) table.playFrame(index);
  // Another minute passes after the end, so a timer that cleared the table late would show here.
  vi.advanceTimersByTime(60_000);
  const { communityCards, seats } = table.look();
  expect(communityCards).toEqual(['AS', '7D', '2C', '10H', 'KD']);
  expect(seats.find(({ result }) => result?.kind === 'won')).toMatchObject({
    holeCards: { cards: ['AH', 'KC'], areFaceUp: true },
    result: { amount: 120 },
    handName: 'Two Pair',
    action: 'all-in',
  });
});
