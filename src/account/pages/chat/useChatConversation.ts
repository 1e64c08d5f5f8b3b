/*
 * Runs the conversation with the chat's page in its frame. Incoming data is parsed, checked
 * against the current visit and then handled here, by the catalog answers or by the panel's
 * callbacks. Outgoing messages share one post function, which adds the visit's id and addresses
 * the page's origin. The loaded state ties both directions together: once it is set, the panel is
 * told and the lists of links are sent.
 */
import { useEffect, useEffectEvent, useMemo, useRef, type RefObject } from 'react';
import { useCasinoLinkHandler } from '../../casino/launch/useCasinoLinkHandler';
import { isOtherVisit, isReachable, toWebOrigin, type PageSize } from '../operatorPage';
import type { OperatorPage } from '../useOperatorPage';
import type { ChatSession } from '../visits';
import { parseChatMessage, type ChatPageMessage } from './chatMessages';
import type { CommunityChatPanelProps } from './CommunityChatPanel';
import { normalizePokerLinkItems, type PokerLinkCatalog } from './pokerLinks';
import { useMttCatalogAnswers } from './useMttCatalogAnswers';

interface ConversationOptions {
  panel: CommunityChatPanelProps;
  page: OperatorPage<ChatSession>;
  openRace: () => void;
  onResize: (size: PageSize) => void;
}

export interface ChatConversation {
  frame: RefObject<HTMLIFrameElement | null>;
  receive: (data: unknown) => void;
  /** The browser has loaded the page. */
  noteFrame: () => void;
}

type Post = (type: string, fields: object) => void;

/** What the client and the chat's page say to each other. */
export function useChatConversation(options: ConversationOptions): ChatConversation {
  const { panel, page, onResize } = options;
  const { session, address, isLoaded, setLoaded } = page;
  const frame = useRef<HTMLIFrameElement>(null);
  const post: Post = (type, fields) => {
    const origin = toWebOrigin(address);
    // Without a visit or a web address the message is dropped, not kept for later. The lists are
    // therefore sent again when the page reports that it has loaded.
    if (!session?.chatSessionId || !origin) return;
    // The browser delivers this only if the frame still shows a page of that origin, so a frame
    // that has moved elsewhere doesn't learn the visit's id.
    frame.current?.contentWindow?.postMessage({ type, chatSessionId: session.chatSessionId, ...fields }, origin);
  };
  const postCatalog = useCatalogPosting(panel.pokerLinkCatalog, isLoaded, post);
  const answerCatalogRequest = useMttCatalogAnswers(post);
  const act = usePageWishes(options);

  // An effect event sees the newest session and callback without being a dependency, so a changed
  // callback doesn't report the same loading twice.
  const reportLoaded = useEffectEvent(() => session && panel.onLoaded?.(session));
  useEffect(() => {
    if (isLoaded) reportLoaded();
  }, [isLoaded]);

  const receive = (data: unknown): void => {
    const message = parseChatMessage(data);
    if (!message) return;
    const { type, chatSessionId } = message;
    // A message that names no visit gets past this check. Resizing and closing are then still
    // obeyed, while all that follows them needs an id.
    if (isOtherVisit(chatSessionId, session?.chatSessionId)) return;
    if (type === 'vlm.chat.resize') onResize(message);
    else if (type === 'vlm.chat.closed') {
      // Closes unless the panel says false outright; an option left out means yes.
      if (panel.closeOnChatClosed !== false) panel.onClose?.();
    } else if (!chatSessionId) return;
    else if (type === 'vlm.chat.loaded') {
      setLoaded(true);
      // Sent directly as well, because a page that reports loading a second time changes no state,
      // and the effect that posts the lists wouldn't run.
      postCatalog();
    } else if (type === 'vlm.chat.pokerLinkCatalogRequest') answerCatalogRequest(message);
    else act(message);
  };
  const noteFrame = async (): Promise<void> => {
    // A page that says nothing is taken to be ready when all of it is there, and isn't the browser's own excuse.
    if (!isLoaded && address && (await isReachable(address))) setLoaded(true);
  };
  return { frame, receive, noteFrame };
}

/** Tells the page what can be linked: when it is ready, and whenever that changes. */
function useCatalogPosting(catalog: PokerLinkCatalog | undefined, isLoaded: boolean, post: Post): () => void {
  // Kept until the catalog itself changes. New lists on every render would make the effect below
  // post on every render too.
  const lists = useMemo(
    () => ({
      cashTables: normalizePokerLinkItems(catalog?.cashTables),
      tournaments: normalizePokerLinkItems(catalog?.tournaments),
    }),
    [catalog],
  );
  const postLists = (): void => post('vlm.chat.pokerLinkCatalog', { ...lists, tournamentPagination: true });
  const postChange = useEffectEvent(postLists);
  useEffect(() => {
    if (isLoaded) postChange();
  }, [isLoaded, lists]);
  return postLists;
}

/** What the page wants the client to open. */
function usePageWishes({ panel, openRace }: ConversationOptions): (message: ChatPageMessage) => void {
  const followCasinoLink = useCasinoLinkHandler();
  // Messages that lack the id or the action they need fall through all the branches and do
  // nothing.
  return ({ type, roomId, gameId, casinoAction }) => {
    if (type === 'vlm.chat.openWheel') panel.onOpenWheel?.();
    else if (type === 'vlm.chat.detach') panel.onDetach?.();
    else if (type === 'vlm.chat.openCasinoRace') {
      openRace();
      panel.onOpenCasinoRace?.();
    } else if (type === 'vlm.chat.openPokerCashTable' && roomId) panel.onOpenPokerCashTable?.(roomId);
    else if (type === 'vlm.chat.openPokerTournament' && gameId) panel.onOpenPokerTournament?.(gameId);
    else if (type === 'vlm.chat.casinoLink' && casinoAction) {
      // Not awaited by the caller, so a failure is caught here and logged instead of becoming an
      // unhandled rejection.
      followCasinoLink({ action: casinoAction }).catch((error: unknown) =>
        console.error('Chat casino link action failed', error),
      );
    }
  };
}
