import { Suspense, useEffect, type ReactNode } from 'react';
import { AppSection } from '../../core/model/AppSection';
import { useTexts } from '../../i18n';
import { useTournamentLobbyWindows } from '../../tournaments/lobby/windows/useTournamentLobbyWindows';
import { useMediaQueryMatch } from '../../ui/useMediaQueryMatch';
import { useAppState } from '../AppShellContext';
import { useFramedPages } from '../framedPages/FramedPagesContext';
import { CommunityChat } from './CommunityChat';
import styles from './Community.module.css';
import { reserveChatWindow } from './DetachedCommunityChat';
import { isCommunityChatAvailable } from './isCommunityChatAvailable';

/** Below that the lobby needs the whole width. */
const ROOM_FOR_CHAT = '(min-width: 900px)';

/** The lobby with the community's chat in a column beside the home screen, unless it has a window of its own. */
export function Community({ children }: { children: ReactNode }) {
  const t = useTexts('OperatorPages');
  const { openPage, openPages, setTournamentLobbies } = useFramedPages();
  const tournamentLobbies = useTournamentLobbyWindows();
  const isAtHome = useAppState(({ user }) => user.section === AppSection.LOBBY_HOME);
  const hasRoom = useMediaQueryMatch(ROOM_FOR_CHAT);
  const isDocked = isCommunityChatAvailable() && !openPages.includes('chat') && isAtHome && hasRoom;

  useEffect(() => {
    setTournamentLobbies(tournamentLobbies);
    return () => setTournamentLobbies(null);
  }, [setTournamentLobbies, tournamentLobbies]);

  const detachChat = (): void => {
    reserveChatWindow();
    openPage('chat');
  };
  return (
    <div className={styles.lobby} data-chat={isDocked || undefined}>
      <div className={styles.content}>{children}</div>
      {isDocked && (
        <aside className={styles.column} aria-label={t('OperatorPages:chat.title')}>
          <Suspense fallback={null}>
            <CommunityChat className={styles.docked} onDetach={detachChat} />
          </Suspense>
        </aside>
      )}
    </div>
  );
}
