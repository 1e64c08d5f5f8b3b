import { useEffect, useEffectEvent, useMemo, useReducer, useRef, useState, type CSSProperties, type ReactNode } from 'react';
import { getCurrentLanguage } from '../../../i18n';
import { classNames } from '../../../ui/classNames';
import { LoadingOverlay } from '../../../ui/LoadingOverlay';
import { useCasinoLinkHandler } from '../../casino/launch/useCasinoLinkHandler';
import { clampLength, toWebOrigin, type PageSize } from '../operatorPage';
import { PageFailure } from '../PageFailure';
import { PageFrame } from '../PageFrame';
import { CasinoRacePanel } from '../race/CasinoRacePanel';
import { useCasinoRace, type CasinoRaceControls } from '../race/useCasinoRace';
import { useOperatorPage } from '../useOperatorPage';
import { createChatSession, type ChatSession, type ChatSessionInput } from '../visits';
import { parseChatMessage, type ChatPageMessage } from './chatMessages';
import styles from './CommunityChatPanel.module.css';
import { normalizePokerLinkItems, type PokerLinkCatalog } from './pokerLinks';
import { useMttCatalogAnswers } from './useMttCatalogAnswers';

export interface CommunityChatPanelProps {
  /** False: nothing is shown, asked for or kept. */
  active?: boolean;
  input?: ChatSessionInput;
  title?: string;
  className?: string;
  style?: CSSProperties;
  onClose?: () => void;
  /** Whether `onClose` is also called when the page says that it has closed. */
  closeOnChatClosed?: boolean;
  onLoaded?: (session: ChatSession) => void;
  onOpenWheel?: () => void;
  onOpenCasinoRace?: () => void;
  onOpenPokerCashTable?: (roomId: string) => void;
  onOpenPokerTournament?: (gameId: string) => void;
  onResize?: (size: PageSize) => void;
  onDetach?: () => void;
  /** What players can show to each other. */
  pokerLinkCatalog?: PokerLinkCatalog;
}

const LOADING = 'Loading community chat...';

/** The operator's chat, in which the players of the room talk to each other. */
export function CommunityChatPanel({ active = true, ...props }: CommunityChatPanelProps) {
  return active && <ActivePanel {...props} />;
}

type ActivePanelProps = Omit<CommunityChatPanelProps, 'active'>;

function ActivePanel(props: ActivePanelProps) {
  const [visit, startAnew] = useReducer((count: number) => count + 1, 0);
  const race = useCasinoRace();
  return (
    <ChatVisit key={`${visit} ${JSON.stringify(props.input)}`} {...props} startAnew={startAnew} race={race} />
  );
}

interface ChatVisitProps extends ActivePanelProps {
  startAnew: () => void;
  race: CasinoRaceControls;
}

function ChatVisit(props: ChatVisitProps) {
  const { input, title = 'Community chat', className, style, onLoaded, startAnew, race } = props;
  const { isLoading, error, session, address, isLoaded, setLoaded } = useOperatorPage({
    request: (signal) =>
      createChatSession({ lang: getCurrentLanguage(), displayMode: 'embedded', ...input }, signal),
    getAddress: ({ chatUrl }) => chatUrl,
    noAddressText: 'Community chat URL was not returned.',
    lateText: 'Community chat is currently not available.',
    renew: startAnew,
  });
  const [size, setSize] = useState<PageSize>({});
  const frame = useRef<HTMLIFrameElement>(null);
  const origin = toWebOrigin(address);
  const sessionId = session?.chatSessionId;

  const post = (type: string, fields: object): void => {
    if (sessionId && origin) frame.current?.contentWindow?.postMessage({ type, chatSessionId: sessionId, ...fields }, origin);
  };
  const postCatalog = useCatalogPosting(props.pokerLinkCatalog, isLoaded, post);
  const answerCatalogRequest = useMttCatalogAnswers(post);
  const act = useMessageActions(props);

  const receive = (data: unknown): void => {
    const message = parseChatMessage(data);
    if (!message || !session) return;
    if (message.chatSessionId && message.chatSessionId !== sessionId) return;
    if (message.type === 'vlm.chat.resize') {
      const next = { width: message.width ?? size.width, height: message.height ?? size.height };
      setSize(next);
      props.onResize?.(next);
    } else if (message.type === 'vlm.chat.closed') {
      if (props.closeOnChatClosed !== false) props.onClose?.();
    } else if (!message.chatSessionId) return;
    else if (message.type === 'vlm.chat.loaded') {
      setLoaded(true);
      onLoaded?.(session);
      postCatalog();
    } else if (message.type === 'vlm.chat.pokerLinkCatalogRequest') answerCatalogRequest(message);
    else act(message);
  };
  // A page that says nothing is taken to be ready when all of it is there.
  const noteFrame = (): void => {
    if (isLoaded || !session) return;
    setLoaded(true);
    onLoaded?.(session);
  };

  const isFrameShown = address !== null && error === null;
  const renderContent = (): ReactNode => {
    if (isLoading) return <LoadingOverlay label={LOADING} />;
    if (error !== null || !address) return <PageFailure message={error ?? ''} onRetry={startAnew} />;
    return (
      <PageFrame
        frame={frame}
        address={address}
        title={title}
        allow="microphone *; clipboard-read; clipboard-write; fullscreen"
        referrerPolicy="strict-origin-when-cross-origin"
        coverLabel={!isLoaded && LOADING}
        accepts={(sender) => sender === origin}
        onMessage={receive}
        onLoad={noteFrame}
      />
    );
  };
  const box: CSSProperties = {
    '--chat-width': `${clampLength(size.width, { least: 320, most: 480, usual: 400 })}px`,
    '--chat-height': `${clampLength(size.height, { least: 420, most: 1200, usual: 640 })}px`,
    ...style,
  };
  return (
    <div
      className={classNames(styles.panel, className)}
      style={box}
      data-framed={isFrameShown || undefined}
      aria-busy={isLoading || race.isLoading}
    >
      {renderContent()}
      {race.isOpen && (
        <CasinoRacePanel
          race={race.race}
          loading={race.isLoading}
          error={race.error}
          onClose={race.close}
          onRetry={race.load}
        />
      )}
    </div>
  );
}

/** Tells the page what can be linked: when it is ready, and whenever that changes. */
function useCatalogPosting(
  catalog: PokerLinkCatalog | undefined,
  isLoaded: boolean,
  post: (type: string, fields: object) => void,
): () => void {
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

/** What the page asks of the client. */
function useMessageActions(props: ChatVisitProps): (message: ChatPageMessage) => void {
  const { race, onDetach, onOpenCasinoRace, onOpenPokerCashTable, onOpenPokerTournament, onOpenWheel } = props;
  const followCasinoLink = useCasinoLinkHandler();
  return ({ type, roomId, gameId, casinoAction }) => {
    if (type === 'vlm.chat.openWheel') onOpenWheel?.();
    else if (type === 'vlm.chat.detach') onDetach?.();
    else if (type === 'vlm.chat.openCasinoRace') {
      race.load();
      onOpenCasinoRace?.();
    } else if (type === 'vlm.chat.openPokerCashTable' && roomId) onOpenPokerCashTable?.(roomId);
    else if (type === 'vlm.chat.openPokerTournament' && gameId) onOpenPokerTournament?.(gameId);
    else if (type === 'vlm.chat.casinoLink' && casinoAction) {
      followCasinoLink({ action: casinoAction }).catch((error: unknown) =>
        console.error('Chat casino link action failed', error),
      );
    }
  };
}
