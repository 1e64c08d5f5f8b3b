/*
 * Lists sample hands and the visitor's own, and plays the chosen one in a frame. A choice asks the
 * server for the hand with 'open' and then builds a new frame, which gets the hand only after it
 * has said that it is ready. Messages both ways carry a random channel that belongs to this one
 * frame. Own hands stand first if there are any, and the first hand listed is opened at once.
 */
import { ask, create, describeError, formatMoney, show, showMessage } from './kit';

interface Listing {
  samples: { id: string; title: string }[];
  hands: { id: string; roomName: string; startedAt: number; cards: string; net: number }[];
}

const PROTOCOL_VERSION = 1;
const CHANNEL_BYTES = 16;

/** What any page does that frames a replay: waits until the frame is ready, and sends it the hand. */
function frameReplay(payload: unknown, problem: HTMLElement): HTMLIFrameElement {
  // Gives 32 hex digits. Without the padding a byte of 10 would be 'a' instead of '0a', and the
  // length would vary.
  const channel = Array.from(crypto.getRandomValues(new Uint8Array(CHANNEL_BYTES)), (byte) =>
    byte.toString(16).padStart(2, '0'),
  ).join('');
  const frame = create('iframe', {
    src: `/hand-replay.html?channel=${channel}&parentOrigin=${encodeURIComponent(location.origin)}`,
    title: 'Hand replay',
    allow: 'fullscreen; autoplay',
  });
  const hear = ({ data, source }: MessageEvent): void => {
    // The listener of a replaced frame takes itself away at the next message. The caller must
    // therefore put a new frame into the document at once.
    if (!frame.isConnected) window.removeEventListener('message', hear);
    if (source !== frame.contentWindow || data?.channel !== channel) return;
    if (data.type === 'velmora.hand-replay.ready') {
      const load = { type: 'velmora.hand-replay.load', protocolVersion: PROTOCOL_VERSION, channel, payload };
      // The browser delivers this only while the frame shows a page of our own origin.
      frame.contentWindow!.postMessage(load, location.origin);
    }
    if (data.type === 'velmora.hand-replay.error') problem.textContent = `${data.error.code}: ${data.error.message}`;
  };
  // The frame starts to load when it is put into the document, so its 'ready' can't come before
  // this listener.
  window.addEventListener('message', hear);
  return frame;
}

/** "KD 10S" as "K♦ 10♠". */
function writeCards(cards: string): string {
  // Ranks contain none of these four letters, so plain replacing will do. It would spoil any other
  // text.
  return cards.replaceAll('S', '♠').replaceAll('H', '♥').replaceAll('D', '♦').replaceAll('C', '♣');
}

function showReplays({ samples, hands }: Listing): void {
  const stage = create('div', { className: 'stage' });
  const problem = create('p', { className: 'problem', role: 'alert' });
  let chosenId = '';
  const open = async (id: string): Promise<void> => {
    chosenId = id;
    problem.textContent = '';
    try {
      const replay = await ask('open', { id });
      // If A is clicked and then B, a late answer for A no longer matches and is dropped, as is a
      // late failure. The old replay stays until the new one is there.
      if (id === chosenId) stage.replaceChildren(frameReplay(replay, problem));
    } catch (error) {
      if (id === chosenId) problem.textContent = describeError(error);
    }
  };
  const createChoice = (id: string, title: string, details = ''): HTMLElement =>
    create(
      'label',
      {},
      create('input', { type: 'radio', name: 'hand', onchange: () => void open(id) }),
      create('span', {}, title),
      details !== '' && create('small', {}, details),
    );
  const sampleChoices = samples.map(({ id, title }) => createChoice(id, title));
  const ownChoices = hands.map(({ id, roomName, startedAt, cards, net }) => {
    const time = new Date(startedAt).toLocaleString('en-US', { dateStyle: 'medium', timeStyle: 'short' });
    // A net of 12.5 reads '+$12.50', 0 reads '$0' and -3 brings its own minus as '-$3'.
    return createChoice(id, `${writeCards(cards)} · ${net > 0 ? '+' : ''}${formatMoney(net)}`, `${roomName}, ${time}`);
  });
  const sampleList = [create('h2', {}, 'Samples'), ...sampleChoices];
  const ownList = [create('h2', {}, 'Your last hands'), ...ownChoices];
  const advice = create('p', {}, 'Play a hand, then open this page from “My Account” in the poker client.');
  show(
    create(
      'main',
      { className: 'replays' },
      create(
        'nav',
        {},
        create('h1', {}, 'Hand replays'),
        ...(hands.length > 0 ? [...ownList, ...sampleList] : [...sampleList, ...ownList, advice]),
      ),
      create('section', {}, stage, problem),
    ),
  );
  // A click checks the button and fires its change event, so the hand opens just as by hand. It
  // needs the list in the document, and does nothing if there are no hands.
  document.querySelector<HTMLInputElement>('nav input')?.click();
}

try {
  showReplays(await ask<Listing>('look'));
} catch (error) {
  showMessage(describeError(error));
}
