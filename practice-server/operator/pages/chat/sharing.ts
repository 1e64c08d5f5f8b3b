/*
 * Runs the sheet where a player picks a table, a tournament or a game to attach to a message.
 * Opening it, changing the tab and typing all end in load, which finds items for the present tab
 * and search text and lists them. Tables are filtered from the client's offer, tournaments are
 * asked of the client and games of the server. A pick closes the sheet and hands the link to
 * onPick.
 */
import type { ChatLink } from '../../CommunityChat';
import { ask, create, createIconButton, describeError, icons } from '../kit';
import { findTournaments, offer, type LinkItem, type LinkPage } from './client';

type Kind = ChatLink['kind'];

const tabs: readonly { kind: Kind; label: string }[] = [
  { kind: 'table', label: 'Tables' },
  { kind: 'tournament', label: 'Tournaments' },
  { kind: 'game', label: 'Casino' },
];
const SEARCH_PAUSE_MS = 250;

/** Where a player picks what to show to the others. */
export function createSharingSheet(onPick: (link: ChatLink) => void): { element: HTMLElement; open: () => void } {
  let kind: Kind = 'table';
  let turn = 0;
  let searchTimer = 0;
  const list = create('ul');
  const search = create('input', {
    type: 'search',
    placeholder: 'Search',
    ariaLabel: 'Search',
    oninput: () => searchSoon(),
  });
  // In the order of tabs: choose and open find a button by its index, with the tables at 0.
  const buttons = tabs.map((tab) => create('button', { type: 'button', onclick: () => choose(tab.kind) }, tab.label));
  const close = (): void => {
    element.hidden = true;
  };
  const element = create(
    'section',
    { className: 'sheet', hidden: true, ariaLabel: 'Share' },
    create('header', {}, create('h2', {}, 'Share'), createIconButton('Close', icons.close, close)),
    create('nav', {}, ...buttons),
    search,
    list,
  );
  element.addEventListener('keydown', ({ key }) => {
    if (key === 'Escape') close();
  });

  const createItem = (item: LinkItem, itemKind: Kind): HTMLElement => {
    const pick = (): void => {
      close();
      onPick({ kind: itemKind, id: item.id, name: item.name, ...(item.meta && { meta: item.meta }) });
    };
    return create(
      'li',
      {},
      create(
        'button',
        { type: 'button', onclick: pick },
        create('strong', {}, item.name),
        item.meta && create('span', {}, item.meta),
      ),
    );
  };
  const showNote = (text: string): void => list.replaceChildren(create('li', { className: 'note' }, text));

  const load = async (cursor?: string | null): Promise<void> => {
    turn += 1;
    // Both may change during the wait. If turn 4 is answered after turn 5 has begun, 4 is not 5
    // and its items are dropped.
    const [ownTurn, ownKind] = [turn, kind];
    if (!cursor) showNote('Looking…');
    try {
      const page = await findItems(ownKind, search.value.trim(), cursor);
      if (ownTurn !== turn) return;
      // The old 'Show more' goes before further items are added, so that a new one stands last
      // again.
      list.querySelector('.more')?.remove();
      // Removes the 'Looking…' note. Further pages keep the items that are already there.
      if (!cursor) list.replaceChildren();
      list.append(...page.items.map((item) => createItem(item, ownKind)));
      if (page.nextCursor) {
        const more = create('button', { type: 'button', onclick: () => void load(page.nextCursor) }, 'Show more');
        list.append(create('li', { className: 'more' }, more));
      }
      if (list.childElementCount === 0) showNote('Nothing found.');
    } catch (error) {
      if (ownTurn === turn) showNote(describeError(error));
    }
  };
  const searchSoon = (): void => {
    clearTimeout(searchTimer);
    // Each key starts the pause anew: keys at 0, 100 and 200 ms lead to a single load at 450 ms.
    searchTimer = window.setTimeout(() => void load(), SEARCH_PAUSE_MS);
  };
  const choose = (next: Kind): void => {
    kind = next;
    buttons.forEach((button, index) => button.toggleAttribute('aria-current', tabs[index]!.kind === next));
    void load();
  };
  return {
    element,
    open: () => {
      const hasTables = offer.cashTables.length > 0;
      element.hidden = false;
      // Has to be emptied before choose, which loads at once with whatever stands in the field.
      search.value = '';
      // A telephone's client names none.
      buttons[0]!.hidden = !hasTables;
      choose(hasTables ? 'table' : 'tournament');
      search.focus();
    },
  };
}

/**
 * Only tournaments come in pages; the others give a null cursor, so no 'Show more' follows them.
 * An empty query keeps all tables, since any name includes ''.
 */
async function findItems(kind: Kind, query: string, cursor?: string | null): Promise<LinkPage> {
  if (kind === 'tournament') return findTournaments(query, cursor);
  if (kind === 'game') return { items: await ask<LinkItem[]>('games', { query }), nextCursor: null };
  const isWanted = ({ name }: LinkItem): boolean => name.toLowerCase().includes(query.toLowerCase());
  return { items: offer.cashTables.filter(isWanted), nextCursor: null };
}
