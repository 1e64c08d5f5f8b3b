/*
 * Drives the engine through a fake platform in which the test decides when files arrive, which
 * windows are open and what the player has pressed. Sources note when they are started and
 * stopped, so a test can ask what is sounding at any moment. Most tests first register the
 * gestures and click, since nothing plays before that, then ask for sounds and let their files
 * arrive.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { SoundEngine } from './SoundEngine';

const FILE_SECONDS = 2;

/**
 * Enters itself in the shared list only when started, so sources that never start leave no trace
 * there. It never ends by itself: it sounds until it is stopped.
 */
class FakeSource extends EventTarget {
  buffer: { fileName: string; duration: number } | null = null;
  isPlaying = false;
  startedWith: number[] = [];

  constructor(private readonly played: FakeSource[]) {
    super();
  }

  connect(): void {}

  start(...startedWith: number[]): void {
    this.isPlaying = true;
    this.startedWith = startedWith;
    this.played.push(this);
  }

  /**
   * The event fires within the call, while a browser sends it later. The engine's handler for
   * ended sounds therefore runs before `stop` returns.
   */
  stop(): void {
    this.isPlaying = false;
    this.dispatchEvent(new Event('ended'));
  }
}

/** A browser whose files arrive when the test says so. */
function setup() {
  const gestures = new EventTarget();
  const played: FakeSource[] = [];
  const gains: { gain: { value: number } }[] = [];
  const contextWindows: (Window | null)[] = [];
  const requests: { url: string; answer: (response: { ok: boolean; status: number }) => void }[] = [];
  const context = {
    state: 'running',
    resume: vi.fn(() => Promise.resolve()),
    destination: {},
    createBufferSource: () => new FakeSource(played),
    createGain: () => {
      const node = { gain: { value: 0 }, connect: () => {} };
      gains.push(node);
      return node;
    },
    // The bytes of a file are simply its address, so the decoded buffer tells which file it came
    // from. With the newest context's window closed the promise never settles, which would hang a
    // load that used an outdated context.
    decodeAudioData: (fileName: unknown) =>
      contextWindows.at(-1)?.closed ? new Promise(() => {}) : Promise.resolve({ fileName, duration: FILE_SECONDS }),
  };
  const engine = new SoundEngine({
    // Notes the window of each context made, but returns the same context object every time.
    createAudioContext: (pressedWindow) => {
      contextWindows.push(pressedWindow);
      return context as unknown as AudioContext;
    },
    fetch: (url) =>
      new Promise((resolve) => {
        const answer = (response: { ok: boolean; status: number }): void =>
          resolve({ ...response, arrayBuffer: () => Promise.resolve(url) } as unknown as Response);
        requests.push({ url, answer });
      }),
    // Runs the callback at once, so a sound whose file is already decoded can be checked right
    // after `playSound`, without waiting.
    runNext: (callback) => callback(),
    gestures,
  });
  // Answers every request for the address; those answered before ignore it. Advancing the fake
  // clock by nothing lets the promises of loading and decoding run through.
  const arrive = async (url: string, response = { ok: true, status: 200 }): Promise<void> => {
    for (const request of requests.filter((waiting) => waiting.url === url)) request.answer(response);
    await vi.advanceTimersByTimeAsync(0);
  };
  // This event has no `view`, so the engine takes it for a press in the page itself.
  const click = (): void => void gestures.dispatchEvent(new Event('click'));
  const sounding = (): (string | undefined)[] =>
    played.filter((source) => source.isPlaying).map((source) => source.buffer?.fileName);
  return { context, contextWindows, engine, requests, played, gains, arrive, click, sounding };
}

/** The window of a table, and what the browser says of the first press there. */
function openTable(hasBeenActive = true) {
  const view = { closed: false, navigator: { userActivation: { hasBeenActive } } };
  const document = new EventTarget();
  const press = (): void => void document.dispatchEvent(Object.assign(new Event('keydown'), { view }));
  return { view, document, press };
}

describe('SoundEngine', () => {
  beforeEach(() => void vi.useFakeTimers());
  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
  });

  it.each(['suspended', 'interrupted'])('sounds again after the device has left it %s', (state) => {
    const { click, context, engine } = setup();
    engine.ensureAudioUnlock();
    click();
    // The context is running after the click, so there is nothing to resume. The state is looked
    // at again with each sound.
    expect(context.resume).not.toHaveBeenCalled();
    context.state = state;
    engine.playSound('bet.mp3');
    expect(context.resume).toHaveBeenCalled();
  });

  it('drops what is asked for before the first gesture, and sounds afterwards', async () => {
    const { engine, requests, arrive, click, sounding } = setup();
    // Nothing has registered the gestures here: the dropped sound does it itself, which is why the
    // click is noticed.
    engine.playSound('bet.mp3');
    click();
    expect(requests).toHaveLength(0);

    engine.playSound('bet.mp3');
    engine.playSound('bet.mp3');
    // Both sounds wait for one load, and without a channel neither replaces the other.
    expect(requests).toHaveLength(1);
    await arrive('./audio/bet.mp3');
    expect(sounding()).toEqual(['./audio/bet.mp3', './audio/bet.mp3']);
  });

  it("sounds in the table's window in which the player has pressed something, as long as it is open", async () => {
    const { contextWindows, engine, arrive, click, sounding } = setup();
    const tables = [openTable(), openTable()];
    for (const { document } of tables) engine.ensureAudioUnlock(document);
    for (const { press } of tables) press();
    engine.playSound('bet.mp3');
    expect(contextWindows).toEqual([tables[0]!.view]);

    // Another one in which he has pressed something takes over, also for what is on its way.
    tables[0]!.view.closed = true;
    // The file was asked for while the first table sounded. The context is chosen only after the
    // file has arrived, so by now it is that of the second table.
    await arrive('./audio/bet.mp3');
    expect(sounding()).toEqual(['./audio/bet.mp3']);
    expect(contextWindows).toEqual(tables.map(({ view }) => view));

    tables[1]!.view.closed = true;
    engine.playSound('bet.mp3');
    // With both tables closed the sound is dropped; the one counted is the earlier one, which the
    // fake never ends. The attempt also registers the page's gestures, so the click below counts.
    expect(sounding()).toHaveLength(1);
    click();
    engine.playSound('bet.mp3');
    expect(sounding()).toHaveLength(2);
  });

  it('sounds in no window in which the player has pressed only what the browser takes for no press', () => {
    const { contextWindows, engine } = setup();
    const tables = [openTable(false), openTable()];
    for (const { document } of tables) engine.ensureAudioUnlock(document);
    for (const { press } of tables) press();
    // Both tables were pressed, but the first one's browser reports that it has not been active,
    // so it is passed over although it came first.
    expect(contextWindows).toEqual([tables[1]!.view]);
  });

  it('lets only the newest sound of a channel play, also when its file arrives first', async () => {
    const { engine, arrive, click, sounding } = setup();
    engine.ensureAudioUnlock();
    click();
    engine.playSound('call.mp3', { channel: 'table' });
    engine.playSound('raise.mp3', { channel: 'table' });
    await arrive('./audio/raise.mp3');
    // The older file arrives last. It is still decoded and kept, but its request is no longer the
    // newest of the channel, so it stays silent.
    await arrive('./audio/call.mp3');
    expect(sounding()).toEqual(['./audio/raise.mp3']);

    engine.playSound('call.mp3', { channel: 'table' });
    expect(sounding()).toEqual(['./audio/call.mp3']);
    engine.stopSoundChannel('table');
    expect(sounding()).toEqual([]);
  });

  it('keeps a channel silent that was loading when the sound was muted, whatever is asked for later', async () => {
    const { engine, arrive, click, sounding } = setup();
    engine.ensureAudioUnlock();
    click();
    engine.playSound('old.mp3', { channel: 'table' });
    // Muting forgets the channel's request, and the sound asked for while muted takes no number.
    // The old one is 1 and the new one 2; if numbering began anew, the old sound would pass for
    // the newest and play.
    engine.setSoundMuted(true);
    engine.playSound('muted.mp3', { channel: 'table' });
    engine.setSoundMuted(false);
    engine.playSound('new.mp3', { channel: 'table' });
    await arrive('./audio/old.mp3');
    expect(sounding()).toEqual([]);
    await arrive('./audio/new.mp3');
    expect(sounding()).toEqual(['./audio/new.mp3']);
    engine.setSoundMuted(true);
    expect(sounding()).toEqual([]);
  });

  it('plays a part of a file, within the file', async () => {
    const { engine, played, arrive, click } = setup();
    engine.ensureAudioUnlock();
    click();
    engine.playSound('card.mp3', { offsetSeconds: 0.5, durationSeconds: 0.3 });
    engine.playSound('card.mp3', { offsetSeconds: 1.5, durationSeconds: 9 });
    engine.playSound('card.mp3', { offsetSeconds: 3, durationSeconds: 1 });
    engine.playSound('card.mp3', { durationSeconds: 0 });
    await arrive('./audio/card.mp3');
    // Of a file of 2 seconds, 9 seconds from 1.5 are cut to 0.5. An offset of 3 is drawn back to
    // 2, which leaves nothing, so like a duration of 0 it starts no source.
    expect(played.map((source) => source.startedWith)).toEqual([
      [0, 0.5, 0.3],
      [0, 1.5, 0.5],
    ]);
  });

  it('plays at the volume of the moment, kept between 0 and 1', async () => {
    const { engine, gains, arrive, click } = setup();
    engine.ensureAudioUnlock();
    click();
    engine.setSoundVolume(1.5);
    engine.playSound('bet.mp3');
    await arrive('./audio/bet.mp3');
    engine.setSoundVolume(-0.2);
    engine.playSound('bet.mp3');
    // Each change of volume leads to a new gain node with the next sound, so the first keeps its 1
    // while the second gets 0.
    expect(gains.map((node) => node.gain.value)).toEqual([1, 0]);
    expect(engine.getSoundVolume()).toBe(0);
  });

  it('reports a file that does not come and asks for it again next time', async () => {
    const { engine, requests, arrive, click } = setup();
    const report = vi.spyOn(console, 'error').mockImplementation(() => {});
    engine.ensureAudioUnlock();
    click();
    engine.playSound('gone.mp3');
    await arrive('./audio/gone.mp3', { ok: false, status: 404 });
    expect(report).toHaveBeenCalledWith('Failed to load audio file: gone.mp3', expect.any(Error));
    engine.playSound('gone.mp3');
    // A failed load is not kept, so the second call fetches again instead of sharing the failure.
    expect(requests).toHaveLength(2);
  });
});
