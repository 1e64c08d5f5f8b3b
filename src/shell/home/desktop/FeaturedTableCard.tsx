/*
 * Draws one cash table as a single large button with its seats, picture, name and stakes. The room
 * record supplies nearly all that is shown, while the player's id and open tables decide the state
 * colour. Seats are matched to fixed spots on the picture by seat index. Pointer and focus events
 * ask for the table's artwork early, and a click asks again before it joins the room.
 */
import UserRound from 'lucide-react/icons/user-round';
import { memo, type CSSProperties } from 'react';
import type { AppearanceViewport } from '../../../appearance/AppearanceViewport';
import { useTexts } from '../../../i18n';
import { getLobbyRoomArtworkUrl, preloadLobbyRoomArtwork } from '../../../lobbies/CashLobbyRoomVisibility';
import { chipIconUrl, getCryptoIcon, playersIconUrl } from '../../../lobbies/lobbyAssets';
import { getGameLabel, type OpenTable } from '../../../lobbies/lobbyRoom';
import {
  formatRowAnte,
  formatRowBlinds,
  formatRowBuyIn,
  formatRowSeats,
  getGameColor,
  getRowState,
} from '../../../lobbies/mobileRow';
import type { LobbyRoom, LobbyRoomPlayer } from '../../../protocol/lobby';
import { Avatar } from '../../../ui/Avatar';
import { SitOnTableButton } from '../../../ui/SitOnTableButton';
import styles from './FeaturedTableCard.module.css';

const AVATAR_PX = 28;

/**
 * These three spots are shared constants. The left one is set in from the left edge and the right
 * one mirrors it from the right edge, so both keep the same distance from the middle.
 */
const upperLeft: CSSProperties = { top: 0, left: '25%' };
const upperRight: CSSProperties = { top: 0, right: '25%' };
/**
 * left: 50% puts the spot's left edge in the middle, and the translation takes back half of its
 * own width. It is therefore centred however wide the username makes it.
 */
const lowerMiddle: CSSProperties = { bottom: 0, left: '50%', translate: '-50%' };

/** Where each seat lies on the picture, by its index. */
const allInOrFoldSpots = [upperLeft, upperRight, lowerMiddle];
/**
 * The order runs clockwise from the upper left, since the position in this array is the seat
 * index: 2 is the right side, 5 the left side. A player with a seat index of 6 or more has no spot
 * here and is not drawn.
 */
const otherSpots: CSSProperties[] = [
  upperLeft,
  upperRight,
  { right: 0, top: '50%', translate: '0 -50%' },
  { bottom: 0, right: '6%' },
  { bottom: 0, left: '6%' },
  { left: 0, top: '50%', translate: '0 -50%' },
];

/**
 * The card is memoized and React compares these props one by one, so a parent should pass a steady
 * joinRoom and steady lists, or each of its renders redraws the card.
 */
interface FeaturedTableCardProps {
  table: LobbyRoom;
  joinedRoomsState: readonly OpenTable[];
  joinRoom: (roomId: string) => void;
  userId: string;
  artworkViewport: AppearanceViewport;
}

/** A table as one would see it on the way in: who sits there, and what it costs. The whole card opens it. */
export const FeaturedTableCard = memo(function FeaturedTableCard({
  table,
  joinedRoomsState,
  joinRoom,
  userId,
  artworkViewport,
}: FeaturedTableCardProps) {
  const t = useTexts();
  const { currencyType, name, players, roomId, type } = table;
  // The stylesheet gets both colours as custom properties. The cast is needed because
  // CSSProperties does not know names that begin with two dashes.
  const colors = {
    '--state-color': getRowState(table, userId, joinedRoomsState).color,
    '--game-color': getGameColor(type),
  } as CSSProperties;
  // The type is compared in lower case, so "AOF" and "aof" both get the three spots. Any other
  // type gets six, whatever the room's maxPlayers says.
  const spots = type.toLowerCase() === 'aof' ? allInOrFoldSpots : otherSpots;
  // The table's picture is there before its window has opened.
  const preload = (): void => void preloadLobbyRoomArtwork(table, artworkViewport);
  // A click can come without an earlier hover or focus, so the artwork is asked for here as well.
  // Nothing waits for it: joining goes ahead at once.
  const open = (): void => {
    preload();
    joinRoom(roomId);
  };
  return (
    <button
      type="button"
      className={styles.card}
      style={colors}
      aria-label={t('lobby.openTable', { name })}
      onMouseEnter={preload}
      onFocus={preload}
      onPointerDown={preload}
      onClick={open}
    >
      <span className={styles.seats}>
        <img src={playersIconUrl} alt="" width={15} height={13} draggable={false} />
        {formatRowSeats(table)}
      </span>
      <span className={styles.picture}>
        <img className={styles.felt} src={getLobbyRoomArtworkUrl(table, artworkViewport)} alt="" draggable={false} />
        {spots.map((spot, seatIndex) => (
          <span key={seatIndex} className={styles.spot} style={spot}>
            <Seat player={players.find((player) => player.seatIndex === seatIndex)} />
          </span>
        ))}
      </span>
      <span className={styles.text}>
        <span className={styles.title}>
          <span className={styles.name}>{name}</span>
          <span className={styles.game}>{getGameLabel(type, t)}</span>
          {currencyType === 'crypto' && (
            <span className={styles.coin}>
              <CoinIcon table={table} />
              {table.currency}
            </span>
          )}
        </span>
        <Stakes table={table} />
      </span>
    </button>
  );
});

/**
 * An undefined player means that no one in the room's list has this seat index, and the spot then
 * offers the seat instead.
 */
function Seat({ player }: { player: LobbyRoomPlayer | undefined }) {
  // A click on it reaches the card.
  if (!player) return <SitOnTableButton size="xxsmall" shortLabel className={styles.free} />;
  // An empty avatarUrl counts as none, just as a missing one does, and gives the plain figure.
  const { avatarUrl, username } = player;
  return (
    <>
      {avatarUrl ? (
        <Avatar name={username} src={avatarUrl} size={AVATAR_PX} decorative className={styles.avatar} />
      ) : (
        <span className={styles.nobody}>
          <UserRound aria-hidden />
        </span>
      )}
      <span className={styles.username}>{username}</span>
    </>
  );
}

/**
 * A table with an ante shows the label and the ante; where formatRowAnte gives null, the chip
 * picture and the blinds stand there instead. Each bdi keeps its figures from being reordered when
 * the words around them run from right to left.
 */
function Stakes({ table }: { table: LobbyRoom }) {
  const t = useTexts();
  const ante = formatRowAnte(table);
  return (
    <span className={styles.stakes}>
      <span dir="auto">
        {ante ? `${t('labels.ante')}:` : <img src={chipIconUrl} alt="" height={14} draggable={false} />}
        <CoinIcon table={table} />
        <bdi>{ante ?? formatRowBlinds(table)}</bdi>
      </span>
      <i>/</i>
      <span dir="auto">
        {t('labels.buyIn')}:
        <CoinIcon table={table} />
        <bdi>{formatRowBuyIn(table)}</bdi>
      </span>
    </span>
  );
}

/**
 * For a currency that is not crypto the icon is false, which React draws as nothing, so callers
 * can place it without a check.
 */
function CoinIcon({ table: { currency, currencyType } }: { table: LobbyRoom }) {
  const icon = currencyType === 'crypto' && getCryptoIcon(currency);
  return icon && <img src={icon} alt="" width={14} height={14} draggable={false} />;
}
