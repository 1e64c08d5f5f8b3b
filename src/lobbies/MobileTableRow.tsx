import Armchair from 'lucide-react/icons/armchair';
import Eye from 'lucide-react/icons/eye';
import { useId, type CSSProperties } from 'react';
import type { AppearanceViewport } from '../appearance/AppearanceViewport';
import { useTexts } from '../i18n';
import type { LobbyRoom } from '../protocol/lobby';
import { preloadLobbyRoomArtwork } from './CashLobbyRoomVisibility';
import { chipIconUrl, getCryptoIcon, mobilePlayersIconUrl } from './lobbyAssets';
import { getGameLabel, type OpenTable } from './lobbyRoom';
import {
  formatRowAnte,
  formatRowBlinds,
  formatRowBuyIn,
  formatRowSeats,
  getGameColor,
  getRowState,
  type RowState,
} from './mobileRow';
import styles from './MobileTableRow.module.css';

interface MobileTableRowProps {
  table: LobbyRoom;
  userId: string;
  joinedRooms: readonly OpenTable[];
  joinRoom: (roomId: string) => void;
  artworkViewport: AppearanceViewport;
}

/** One table in a mobile list: the whole row opens it. */
export function MobileTableRow({ table, userId, joinedRooms, joinRoom, artworkViewport }: MobileTableRowProps) {
  const t = useTexts();
  const [seatsId, detailsId] = [useId(), useId()];
  const state = getRowState(table, userId, joinedRooms);
  const colors = { '--state-color': state.color, '--game-color': getGameColor(table.type) } as CSSProperties;
  // The picture is on its way before the finger has left the row.
  const preload = (): void => void preloadLobbyRoomArtwork(table, artworkViewport);
  return (
    <button
      type="button"
      className={styles.row}
      style={colors}
      aria-label={t('lobby.openTable', { name: table.name })}
      aria-describedby={`${seatsId} ${detailsId}`}
      onPointerDown={preload}
      onPointerEnter={preload}
      onFocus={preload}
      onClick={() => joinRoom(table.roomId)}
    >
      <span id={seatsId} className={styles.mark}>
        <Mark table={table} />
      </span>
      <span className={styles.information}>
        <span className={styles.title}>
          <span className={styles.name}>{table.name}</span>
          <PlayerMark state={state} />
          <span className={styles.game}>{getGameLabel(table.type, t)}</span>
          {table.currencyType === 'crypto' && <span className={styles.crypto}>{t('labels.crypto')}</span>}
        </span>
        <span id={detailsId} className={styles.details}>
          <span className={styles.state}>{t(state.textKey, { count: state.count })}</span>
          <Money table={table} />
        </span>
      </span>
    </button>
  );
}

/** At the left: how full a table is, or the coin that is played for. */
function Mark({ table }: { table: LobbyRoom }) {
  const t = useTexts('RoomInformation');
  const { currency, currencyType } = table;
  if (currencyType === 'fiat') {
    return (
      <span className={styles.seats}>
        <img src={mobilePlayersIconUrl} alt="" width={15} height={13} draggable={false} />
        {formatRowSeats(table)}
      </span>
    );
  }
  const icon = currencyType === 'crypto' ? getCryptoIcon(currency) : undefined;
  return (
    <>
      {icon && (
        <img
          src={icon}
          alt={t('RoomInformation:coinIcon', { coin: currency })}
          width={36}
          height={36}
          draggable={false}
        />
      )}
      {currencyType === 'crypto' && <span className={styles.coin}>{currency}</span>}
    </>
  );
}

function PlayerMark({ state }: { state: RowState }) {
  if (state.name === 'seated') return <Armchair aria-hidden />;
  return state.name === 'observing' ? <Eye aria-hidden /> : null;
}

function Money({ table }: { table: LobbyRoom }) {
  const t = useTexts();
  const ante = formatRowAnte(table);
  const coin = table.currencyType === 'crypto' ? getCryptoIcon(table.currency) : undefined;
  const coinMark = coin && <img src={coin} alt="" width={14} height={14} draggable={false} />;
  return (
    <span className={styles.money}>
      <span dir="auto">
        {ante ? `${t('labels.ante')}:` : <img src={chipIconUrl} alt="" width={14} height={14} draggable={false} />}
        {coinMark}
        <bdi>{ante ?? formatRowBlinds(table)}</bdi>
      </span>
      <span dir="auto">
        {t('labels.buyIn')}:{coinMark}
        <bdi>{formatRowBuyIn(table)}</bdi>
      </span>
    </span>
  );
}
