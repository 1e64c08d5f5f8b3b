/*
 * Lists the given rooms in the order they come in, and puts a notice above the list when there are
 * none. Each row reads from the app's state whether its table is open already and whether the
 * player sits there. The small functions at the end turn stakes and buy-in into text, both with
 * the formatter that formatterOf picks for the room's currency.
 */
import { getGameLabel, isPlayerSeatedAt } from '../../lobbies/lobbyRoom';
import { formatDollars, formatLobbyAmount } from '../../lobbies/lobbyAmounts';
import { formatSeatCount } from '../../lobbies/seatState';
import type { LobbyRoom } from '../../protocol/lobby';
import { useTexts } from '../../i18n';
import { Button } from '../../ui/Button';
import { useAppState, useInteractionHandler } from '../AppShellContext';
import styles from './OpenTables.module.css';

interface OpenTablesProps {
  title: string;
  rooms: readonly LobbyRoom[];
}

/** Tables with all that a player wants to know before sitting down, and the button that opens them. */
export function OpenTables({ title, rooms }: OpenTablesProps) {
  const t = useTexts();
  return (
    <section>
      <h2 className={styles.title}>{title}</h2>
      {rooms.length === 0 && (
        <p className={styles.empty}>
          {t('lobby.noTables')}
          <br />
          {t('lobby.newTablesAppear')}
        </p>
      )}
      <ul className={styles.list}>
        {rooms.map((room) => (
          <OpenTable key={room.roomId} room={room} />
        ))}
      </ul>
    </section>
  );
}

function OpenTable({ room }: { room: LobbyRoom }) {
  const t = useTexts('DesktopCashLobby', 'GameRoom');
  // Is given the window the clicked button stands in, which need not be the main one, as the row
  // may be drawn in a popup.
  const { joinRoom } = useInteractionHandler();
  // Opened and seated are separate facts: the first changes the button's text and look, the second
  // marks the row.
  const isOpened = useAppState(({ joinedRooms }) => joinedRooms.some(({ roomId }) => roomId === room.roomId));
  const isSeated = useAppState(({ user }) => isPlayerSeatedAt(room, user.id));
  // The seat marks show how many are taken, not which: 2 players at a table for 6 fill the first
  // two marks. An undefined data attribute is left out, whereas false would be written as "false"
  // and still match a selector for its presence.
  const { roomId, name, type, players, maxPlayers } = room;
  const action = t(`DesktopCashLobby:buttons.${isOpened ? 'tableOpened' : 'openTable'}`);
  return (
    <li className={styles.table} data-seated={isSeated || undefined}>
      <span className={styles.game} data-game={type}>
        {getGameLabel(type, t)}
      </span>
      <span className={styles.name}>{name}</span>
      <Fact label={t(`GameRoom:gameInfo.labels.${type === 'aof' ? 'ante' : 'blinds'}`)}>{describeStakes(room)}</Fact>
      <Fact label={t('labels.buyIn')}>{describeBuyIn(room)}</Fact>
      <Fact label={t('DesktopCashLobby:columns.players')}>
        <span className={styles.seats} aria-hidden>
          {Array.from({ length: maxPlayers }, (_, seat) => (
            <i key={seat} data-taken={seat < players.length || undefined} />
          ))}
        </span>
        {formatSeatCount(room)}
      </Fact>
      <Button
        variant={isOpened ? 'secondary' : 'success'}
        className={styles.open}
        aria-label={`${action}: ${name}`}
        onClick={(event) => joinRoom(roomId, null, event.currentTarget.ownerDocument.defaultView)}
      >
        {action}
      </Button>
    </li>
  );
}

function Fact({ label, children }: { label: string; children: React.ReactNode }) {
  return (
    <span className={styles.fact}>
      <small>{label}</small>
      <span>{children}</span>
    </span>
  );
}

function describeStakes(room: LobbyRoom): string {
  const format = formatterOf(room);
  // All-in or fold is played with an ante in place of blinds; a missing one is shown as 0. The
  // label in the row makes the same distinction.
  if (room.type === 'aof') return format(room.ante ?? 0);
  return `${format(room.smallBlind)} / ${format(room.bigBlind)}`;
}

function describeBuyIn(room: LobbyRoom): string {
  const format = formatterOf(room);
  // One amount where there is nothing to choose: 200 and 200 give a single figure, 40 and 200 a
  // range. All-in or fold shows its maximum alone.
  if (room.type === 'aof' || room.minBuyIn === room.maxBuyIn) return format(room.maxBuyIn);
  return `${format(room.minBuyIn)} – ${format(room.maxBuyIn)}`;
}

/**
 * Dollars have a format of their own; any other currency is written after the amount.
 */
function formatterOf({ currency, currencyType }: LobbyRoom): (amount: number) => string {
  if (currencyType === 'fiat') return formatDollars;
  return (amount) => `${formatLobbyAmount(amount)} ${currency}`;
}
