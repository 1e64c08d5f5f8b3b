import { useTexts } from '../i18n';
import { SpokenHeading } from '../ui/SpokenHeading';
import type { LobbyList } from './lobbyRoom';

const gameTexts: Partial<Record<LobbyList, string>> = {
  cash: 'gameTypes.holdem',
  aof: 'gameTypes.aof',
  crypto: 'gameTypes.aof',
};

export function RoomListHeading({ list }: { list: LobbyList }) {
  const t = useTexts();
  const gameText = gameTexts[list];
  return (
    <SpokenHeading>
      {gameText && `${t(gameText)}: `}
      {t('lobby.tables')}
    </SpokenHeading>
  );
}
