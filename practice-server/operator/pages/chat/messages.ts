/*
 * Builds the list of messages and decides when it scrolls along. Each new message is compared with
 * the one before it, to see whether it needs a heading of its own, and is then appended. The view
 * follows if the reader was near the end or wrote the message himself. An attribute on the list
 * says whether the client can open links, and is set anew at each offer.
 */
import type { ChatLink, ChatMessage } from '../../CommunityChat';
import { create } from '../kit';
import { canOpenLinks, onOffer, openLink } from './client';

/** Messages of one player in a row stand together for so long. */
const TOGETHER_MS = 180_000;
/** Who has scrolled up to read is left there. */
const AT_END_PX = 60;

/**
 * A new kind of link won't compile until it has a name here.
 */
const kindNames: Record<ChatLink['kind'], string> = { table: 'Table', tournament: 'Tournament', game: 'Casino' };

/** What has been said, the newest at the lower end. */
export function createMessageList(ownUserId: string): { element: HTMLElement; add: (message: ChatMessage) => void } {
  const welcome = create('li', { className: 'welcome' }, 'Nobody has said anything yet. Say hello to the room.');
  // Kept from the last scroll event, because after an append the list is already higher and a
  // reader at the end would seem to have left it.
  let isAtEnd = true;
  const noteScrolling = (): void => {
    // With a height of 1000 and 400 in view, a scrollTop of 560 leaves 40 and counts as the end;
    // 500 leaves 100 and doesn't.
    isAtEnd = element.scrollHeight - element.scrollTop - element.clientHeight < AT_END_PX;
  };
  const element = create('ol', { className: 'messages', onscroll: noteScrolling }, welcome);
  const showEnd = (): void => {
    element.scrollTop = element.scrollHeight;
  };
  // The field below grows with what is written there.
  new ResizeObserver(() => isAtEnd && showEnd()).observe(element);
  const markLinks = (): void => void element.toggleAttribute('data-open', canOpenLinks());
  onOffer(markLinks);
  let last: ChatMessage | null = null;

  const add = (message: ChatMessage): void => {
    welcome.remove();
    element.append(createMessage(message, isContinued(last, message), message.userId === ownUserId));
    last = message;
    if (isAtEnd || message.userId === ownUserId) showEnd();
  };
  return { element, add };
}

/**
 * After a message at 10:00:00, one by the same player at 10:02:59 continues it, but one at
 * 10:03:00 starts anew. The time runs from the previous message, not from the first in the row.
 * Without a previous message the ids differ, and no date is read.
 */
function isContinued(last: ChatMessage | null, message: ChatMessage): boolean {
  return last?.userId === message.userId && Date.parse(message.sentAt) - Date.parse(last.sentAt) < TOGETHER_MS;
}

function createMessage(message: ChatMessage, isContinuation: boolean, isOwn: boolean): HTMLElement {
  const { username, avatarUrl, text, link, sentAt } = message;
  const time = new Date(sentAt).toLocaleTimeString([], { hour: '2-digit', minute: '2-digit' });
  // The bdi element keeps a name written from right to left from disturbing the time beside it.
  return create(
    'li',
    { className: `${isOwn ? 'own' : ''} ${isContinuation ? 'continued' : ''}`.trim() },
    !isOwn && !isContinuation && createPortrait(avatarUrl),
    !isContinuation && create('p', { className: 'author' }, create('bdi', {}, isOwn ? 'You' : username), ` ${time}`),
    text && create('p', { className: 'words', dir: 'auto' }, text),
    link && createLink(link),
  );
}

/** One that can't be loaded leaves its place empty. */
function createPortrait(avatarUrl: string): HTMLElement {
  const src = new URL(avatarUrl, `${location.origin}/`).href;
  const portrait = create('img', { src, alt: '', width: 30, height: 30, onerror: () => (portrait.hidden = true) });
  return portrait;
}

function createLink(link: ChatLink): HTMLElement {
  return create(
    'button',
    { type: 'button', className: link.kind === 'game' ? 'link always' : 'link', onclick: () => openLink(link) },
    create('span', { className: `kind ${link.kind}` }, kindNames[link.kind]),
    create('strong', {}, link.name),
    link.meta && create('span', {}, link.meta),
  );
}
