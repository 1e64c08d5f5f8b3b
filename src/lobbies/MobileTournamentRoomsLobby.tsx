import { useMemo } from 'react';
import { useTexts } from '../i18n';
import type { LobbyRoom } from '../protocol/lobby';
import { Button } from '../ui/Button';
import { useSteadyList } from '../ui/presses';
import { getCryptoIcon } from './lobbyAssets';
import { getGameLabel, selectLobbyRooms } from './lobbyRoom';
import styles from './MobileTournamentRoomsLobby.module.css';
import { NoRooms } from './NoRooms';
import type { LobbyProps } from './RoomList';
import { RoomListHeading } from './RoomListHeading';
import { describeTournamentBuyIn, describeTournamentStakes } from './roomStakes';
import { getCardSeatColor } from './seatState';

const keyOf = ({ roomId }: LobbyRoom): string => roomId;

/** The tables of running tournaments, a card each. */
export default function MobileTournamentRoomsLobby({ lobbyState, joinRoom }: LobbyProps) {
  const t = useTexts('Tournament');
  const newest = useMemo(() => selectLobbyRooms(lobbyState.rooms, 'tournamentTables', 'mobile'), [lobbyState.rooms]);
  const { rows: rooms, listRef } = useSteadyList(newest, keyOf);
  return (
    <div className={styles.lobby}>
      <RoomListHeading list="tournamentTables" />
      {rooms.length === 0 && <NoRooms lobbyState={lobbyState} list="tournamentTables" />}
      <ul ref={listRef} className={styles.cards} aria-label={t('lobby.tables')}>
        {rooms.map((room) => (
          <TournamentTableCard key={room.roomId} room={room} onOpen={() => joinRoom(room.roomId)} />
        ))}
      </ul>
    </div>
  );
}

function TournamentTableCard({ room, onOpen }: { room: LobbyRoom; onOpen: () => void }) {
  const t = useTexts('Tournament');
  const { maxPlayers = 0, name, playerSatCount = 0, type } = room;
  return (
    <li className={styles.card}>
      <h2 className={styles.name}>{name}</h2>
      <p className={styles.line}>
        <span>{type ? getGameLabel(type, (key) => t(`Tournament:${key}`)) : t('labels.na')}</span>
        <span className={styles.stakes}>
          <CurrencyMark room={room} />
          <bdi>{describeTournamentStakes(room, t('labels.ante')).text}</bdi>
        </span>
      </p>
      <p className={styles.line}>
        <span>
          {t('labels.buyIn')}: <bdi>{describeTournamentBuyIn(room)?.text ?? t('labels.na')}</bdi>
        </span>
        <span style={{ color: getCardSeatColor(room) }}>
          {playerSatCount} / {maxPlayers}
        </span>
      </p>
      <Button variant="primary" fullWidth onClick={onOpen}>
        {t('Tournament:actions.openTable')}
      </Button>
    </li>
  );
}

function CurrencyMark({ room: { currency, currencyType } }: { room: LobbyRoom }) {
  // The amounts bear the dollar sign themselves.
  if (currencyType === 'fiat') return null;
  const icon = getCryptoIcon(currency);
  return icon ? <img src={icon} alt={currency} title={currency} width={16} height={16} /> : currency;
}
