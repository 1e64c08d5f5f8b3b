/*
 * Puts the chat together from a head with buttons, the list of messages and a composer. What the
 * visitor writes goes to the server with 'say', and the composer adds nothing to the list itself:
 * messages get there through an event stream, which is opened once the page is shown. The buttons
 * of the head only tell the client what to open. Tables and tournaments offered by the client
 * decide whether some of them can be seen.
 */
import type { ChatLink, ChatMessage } from '../CommunityChat';
import { canOpenLinks, onOffer, say } from './chat/client';
import { createMessageList } from './chat/messages';
import { createSharingSheet } from './chat/sharing';
import { ask, create, createIcon, createIconButton, describeError, icons, show, showMessage, visitId } from './kit';

const isDetached = new URLSearchParams(location.search).get('display') === 'detached';

function createHead(crowd: HTMLElement): HTMLElement {
  const openers = create(
    'div',
    { hidden: true },
    createIconButton('Prize wheel', icons.gift, () => say('openWheel')),
    !isDetached && createIconButton('Open in a window', icons.detach, () => say('detach')),
  );
  // Hidden at first and checked again at each offer, so an empty offer later on hides the buttons
  // again.
  onOffer(() => {
    openers.hidden = !canOpenLinks();
  });
  return create(
    'header',
    {},
    create('div', {}, create('h1', {}, 'Community'), crowd),
    createIconButton('Daily leaderboard', icons.trophy, () => say('openCasinoRace')),
    openers,
  );
}

/** Where the visitor writes. What isn't sent yet outlives a new visit. */
function createComposer(userId: string): HTMLElement {
  // The user's id keeps the drafts of two players in one browser tab apart. Only the words are
  // kept, not an attached link.
  const draftKey = `chatDraft ${userId}`;
  let link: ChatLink | null = null;
  const attached = create('div', { className: 'attached', hidden: true });
  const problem = create('p', { className: 'problem', role: 'alert' });
  const words = create('textarea', {
    rows: 1,
    maxLength: 500,
    placeholder: 'Say something',
    ariaLabel: 'Message',
    value: sessionStorage.getItem(draftKey) ?? '',
    oninput: () => noteChange(),
    onkeydown: (event) => {
      // Shift and Enter make a new line, and an Enter that belongs to an input method's
      // composition must not send half a word.
      if (event.key !== 'Enter' || event.shiftKey || event.isComposing) return;
      event.preventDefault();
      void send();
    },
  });
  const button = create(
    'button',
    { type: 'submit', className: 'send', ariaLabel: 'Send', title: 'Send' },
    createIcon(icons.send),
  );

  const noteChange = (): void => {
    sessionStorage.setItem(draftKey, words.value);
    problem.textContent = '';
    // scrollHeight is never less than the present height, so without this reset the field would
    // grow but not shrink again.
    words.style.height = 'auto';
    words.style.height = `${words.scrollHeight + 2}px`;
    // A link may go without words; blanks alone may not.
    button.disabled = !words.value.trim() && !link;
  };
  const attach = (next: ChatLink | null): void => {
    link = next;
    attached.hidden = !next;
    attached.replaceChildren(
      create('strong', {}, next?.name ?? ''),
      createIconButton('Remove', icons.close, () => attach(null)),
    );
    noteChange();
    words.focus();
  };
  const send = async (): Promise<void> => {
    const text = words.value.trim();
    // The Enter key comes here without passing through the button, so the button's state has to be
    // checked for it.
    if (button.disabled) return;
    button.disabled = true;
    try {
      await ask('say', { text, ...(link && { link }) });
      words.value = '';
      // Setting the value fires no input event. attach calls noteChange, which empties the kept
      // draft and lets the field shrink.
      attach(null);
    } catch (error) {
      // Must come before the problem is written, because it clears that text. It also enables the
      // button again for another try.
      noteChange();
      problem.textContent = describeError(error);
    }
  };

  const sheet = createSharingSheet(attach);
  const form = create(
    'form',
    {
      onsubmit: (event: Event) => {
        event.preventDefault();
        void send();
      },
    },
    sheet.element,
    problem,
    attached,
    create('div', {}, createIconButton('Share a table, a tournament or a game', icons.plus, sheet.open), words, button),
  );
  // What was kept is as high as its lines only where it is shown.
  queueMicrotask(noteChange);
  return form;
}

function listen(crowd: HTMLElement, add: (message: ChatMessage) => void): void {
  // An EventSource can't send a body, so the visit goes into the address.
  const source = new EventSource(`${location.pathname}/events?visit=${encodeURIComponent(visitId)}`);
  source.addEventListener('message', ({ data }) => add(JSON.parse(String(data)) as ChatMessage));
  source.addEventListener('crowd', ({ data }: MessageEvent<string>) => {
    const { playerCount } = JSON.parse(data) as { playerCount: number };
    crowd.textContent = playerCount === 1 ? 'Only you are here' : `${playerCount} players here`;
  });
  source.addEventListener('error', () => {
    // The browser connects again by itself after a break; CLOSED means that it has given up. The
    // next 'crowd' event overwrites either text.
    crowd.textContent = source.readyState === EventSource.CLOSED ? 'Open the chat again to go on' : 'Connecting again…';
  });
}

try {
  const { userId } = await ask<{ userId: string }>('look');
  const crowd = create('p', { role: 'status' });
  const messages = createMessageList(userId);
  show(create('main', { className: 'chat' }, createHead(crowd), messages.element, createComposer(userId)));
  listen(crowd, messages.add);
} catch (error) {
  showMessage(describeError(error));
}
say('loaded');
