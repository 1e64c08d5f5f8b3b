/*
 * Shows the chat page in a panel, with the casino race over it when that is open. The panel mounts
 * a visit under a key made of a retry counter and the input; the visit requests the session, draws
 * the loading and failure states and keeps the size that the page asks for. The framed page's
 * messages go to the conversation hook, which gets the caller's callbacks along with the means to
 * resize and to open the race.
 */
import { useReducer, useState, type CSSProperties } from 'react';
import { getCurrentLanguage, useTexts } from '../../../i18n';
import { classNames } from '../../../ui/classNames';
import { LoadingOverlay } from '../../../ui/LoadingOverlay';
import { clampLength, toWebOrigin, type PageSize } from '../operatorPage';
import { PageFailure } from '../PageFailure';
import { PageFrame } from '../PageFrame';
import { CasinoRacePanel } from '../race/CasinoRacePanel';
import { useCasinoRace, type CasinoRaceControls } from '../race/useCasinoRace';
import { useOperatorPage, type OperatorPage } from '../useOperatorPage';
import { createChatSession, type ChatSession, type ChatSessionInput } from '../visits';
import styles from './CommunityChatPanel.module.css';
import type { PokerLinkCatalog } from './pokerLinks';
import { useChatConversation } from './useChatConversation';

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

/** The operator's chat, in which the players of the room talk to each other. */
export function CommunityChatPanel({ active = true, ...props }: CommunityChatPanelProps) {
  // The hooks live in the inner component, so switching `active` off unmounts them and drops the
  // size, the retry count and the race with them.
  return active && <ActivePanel {...props} />;
}

function ActivePanel(props: CommunityChatPanelProps) {
  const [visit, startAnew] = useReducer((count: number) => count + 1, 0);
  // Held above the keyed visit, so that a chat which starts anew does not reset the race.
  const race = useCasinoRace();
  return <ChatVisit key={`${visit} ${JSON.stringify(props.input)}`} panel={props} race={race} startAnew={startAnew} />;
}

interface ChatVisitProps {
  panel: CommunityChatPanelProps;
  race: CasinoRaceControls;
  startAnew: () => void;
}

function ChatVisit({ panel, race, startAnew }: ChatVisitProps) {
  const t = useTexts('OperatorPages');
  const { className, input, style } = panel;
  const page = useOperatorPage({
    // `input` comes last and can replace both the language and the display mode.
    request: (signal) => createChatSession({ lang: getCurrentLanguage(), displayMode: 'embedded', ...input }, signal),
    getAddress: ({ chatUrl }) => chatUrl,
    noAddressText: t('OperatorPages:chat.noAddress'),
    lateText: t('OperatorPages:chat.unavailable'),
    renew: startAnew,
  });
  const [size, setSize] = useState<PageSize>({});
  // The defaults fill in a side that the message leaves out: at 400 by 600, a height of 700 alone
  // gives 400 by 700. The caller is told these values unclamped, and a side that was never
  // reported stays undefined.
  const resize = ({ width = size.width, height = size.height }: PageSize): void => {
    setSize({ width, height });
    panel.onResize?.({ width, height });
  };
  // Only the panel's own lengths are clamped. The caller's `style` is spread after them and can
  // override both.
  const box: CSSProperties = {
    '--chat-width': `${clampLength(size.width, { least: 320, most: 480, usual: 400 })}px`,
    '--chat-height': `${clampLength(size.height, { least: 420, most: 1200, usual: 640 })}px`,
    ...style,
  };
  // `data-framed` is left off unless there is an address and no error; a plain false would be
  // written out as the text `false`, which a selector for the bare attribute would still match.
  return (
    <div
      className={classNames(styles.panel, className)}
      style={box}
      data-framed={(page.address !== null && page.error === null) || undefined}
      aria-busy={page.isLoading || race.isLoading}
    >
      {page.isLoading && <LoadingOverlay label={t('OperatorPages:chat.loading')} />}
      {page.error !== null && <PageFailure message={page.error} onRetry={startAnew} />}
      <ChatPage panel={panel} page={page} openRace={race.load} onResize={resize} />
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

interface ChatPageProps {
  panel: CommunityChatPanelProps;
  page: OperatorPage<ChatSession>;
  openRace: () => void;
  onResize: (size: PageSize) => void;
}

function ChatPage({ panel, page, openRace, onResize }: ChatPageProps) {
  const t = useTexts('OperatorPages');
  const { address, error, isLoaded } = page;
  // Called before the early return, because hooks must run in the same order on each render, with
  // or without a page.
  const { frame, receive, noteFrame } = useChatConversation({ panel, page, openRace, onResize });
  if (error !== null || !address) return null;
  return (
    <PageFrame
      frame={frame}
      address={address}
      title={panel.title ?? t('OperatorPages:chat.title')}
      allow="microphone *; clipboard-read; clipboard-write; fullscreen"
      referrerPolicy="strict-origin-when-cross-origin"
      coverLabel={!isLoaded && t('OperatorPages:chat.loading')}
      accepts={(origin) => origin === toWebOrigin(address)}
      onMessage={receive}
      onLoad={noteFrame}
    />
  );
}
