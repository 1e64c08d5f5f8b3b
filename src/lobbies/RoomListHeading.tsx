import { useTexts } from '../i18n';
import type { LobbyList } from './lobbyRoom';
import styles from './RoomListHeading.module.css';

const gameTexts: Partial<Record<LobbyList, string>> = {
  cash: 'gameTypes.holdem',
  aof: 'gameTypes.aof',
  crypto: 'gameTypes.aof',
};

export function RoomListHeading({ list }: { list: LobbyList }) {
  const t = useTexts();
  const gameText = gameTexts[list];
  return (
    <h1 className={styles.heading}>
      {gameText && `${t(gameText)}: `}
      {t('lobby.tables')}
    </h1>
  );
}
