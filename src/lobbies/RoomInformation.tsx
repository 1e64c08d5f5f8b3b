import { resolveNativeTableArtwork } from '../appearance/tables/nativeTableArtwork';
import { useTexts } from '../i18n';
import type { LobbyRoom, LobbyRoomPlayer } from '../protocol/lobby';
import { Avatar } from '../ui/Avatar';
import { Button } from '../ui/Button';
import { SitOnTableButton } from '../ui/SitOnTableButton';
import { getLobbyRoomArtworkUrl } from './CashLobbyRoomVisibility';
import { getCryptoIcon } from './lobbyAssets';
import type { JoinLobbyRoom } from './roomColumns';
import styles from './RoomInfo.module.css';
import { getRoomSeatSpots, isPlaying, listFreeSeats } from './roomSeats';
import { describePanelStakes } from './roomStakes';

const standardFelt = resolveNativeTableArtwork({ viewport: 'desktop' });
const NO_AVATAR = 'images/table/avatar.svg';

interface RoomInformationProps {
  selectedRoom: LobbyRoom | null;
  joinRoom: JoinLobbyRoom;
}

/** The table that is selected in a list: who sits where, and where there is a seat. */
export function RoomInformation({ selectedRoom, joinRoom }: RoomInformationProps) {
  const t = useTexts('RoomInformation');
  if (!selectedRoom) {
    return (
      <section className={styles.panel} aria-label={t('RoomInformation:tableInfo')}>
        <h2 className={styles.boxTitle}>{t('RoomInformation:tableInfo')}</h2>
        <div className={styles.picture}>
          <img className={styles.felt} src={standardFelt} alt="" draggable={false} data-shadow />
          <p className={styles.placeholder}>{t('RoomInformation:noTableSelected')}</p>
        </div>
      </section>
    );
  }
  return (
    <section className={styles.panel} aria-label={t('RoomInformation:tableInfo')}>
      <h2 className={styles.boxTitle}>{selectedRoom.name}</h2>
      <TablePicture room={selectedRoom} onSit={() => joinRoom(selectedRoom)} />
      <ul key={selectedRoom.roomId} className={styles.players}>
        {selectedRoom.players.map((player) => (
          <PlayerLine key={player.userId} room={selectedRoom} player={player} />
        ))}
        {listFreeSeats(selectedRoom).map((seatIndex, line) => (
          <li key={`free-${line}`}>
            <button type="button" className={styles.freeSeat} onClick={() => joinRoom(selectedRoom, seatIndex)}>
              <SitOnTableButton size="small" />
              {t('RoomInformation:clickToSitHere')}
            </button>
          </li>
        ))}
      </ul>
      <Button variant="success" fullWidth className={styles.open} onClick={() => joinRoom(selectedRoom)}>
        {t('RoomInformation:openTable')}
      </Button>
    </section>
  );
}

function TablePicture({ room, onSit }: { room: LobbyRoom; onSit: () => void }) {
  return (
    <div className={styles.picture}>
      <img className={styles.felt} src={getLobbyRoomArtworkUrl(room, 'desktop')} alt="" draggable={false} />
      {getRoomSeatSpots(room).map((spot, seatIndex) => {
        const player = room.players.find((candidate) => candidate.seatIndex === seatIndex);
        return (
          <div key={seatIndex} className={styles.spot} style={spot}>
            {player ? <SeatedPlayer player={player} /> : <SitOnTableButton size="xsmall" onClick={onSit} />}
          </div>
        );
      })}
    </div>
  );
}

function SeatedPlayer({ player: { username, avatarUrl } }: { player: LobbyRoomPlayer }) {
  return (
    <>
      <Avatar name={username} src={avatarUrl || NO_AVATAR} size={40} decorative className={styles.avatar} />
      <span className={styles.nameTag}>{username}</span>
    </>
  );
}

function PlayerLine({ room, player }: { room: LobbyRoom; player: LobbyRoomPlayer }) {
  const t = useTexts('RoomInformation');
  const state = isPlaying(room, player) ? 'playing' : 'waiting';
  return (
    <li className={styles.player}>
      <Avatar name={player.username} src={player.avatarUrl || NO_AVATAR} size={60} decorative />
      <div className={styles.playerText}>
        <span className={styles.username}>{player.username}</span>
        <span className={styles.stakes}>
          {room.currencyType === 'crypto' && <Coin code={room.currency} />}
          {`${describePanelStakes(room)} - `}
          <b data-state={state}>{t(`RoomInformation:${state}`)}</b>
        </span>
      </div>
    </li>
  );
}

function Coin({ code }: { code: string }) {
  const t = useTexts('RoomInformation');
  const icon = getCryptoIcon(code);
  return icon ? <img src={icon} alt={t('RoomInformation:coinIcon', { coin: code })} height={14} /> : `${code} `;
}
