import type { LobbyRoom } from '../protocol/lobby';
import { getGameLabel } from './lobbyRoom';
import { Currency, joinColumn, moneyColumn, nameColumn, type RoomColumn, type RoomListContext } from './roomColumns';
import { RoomList, type LobbyProps } from './RoomList';
import { describeTournamentBuyIn, describeTournamentStakes } from './roomStakes';
import { formatTournamentSeatCount, getSeatState } from './seatState';

/** The tables of running tournaments. */
export default function DesktopTournamentRoomsLobby(props: LobbyProps) {
  return <RoomList {...props} list="tournamentTables" namespace="Tournament" createColumns={createColumns} />;
}

function createColumns(context: RoomListContext): RoomColumn[] {
  const { t } = context;
  const anteLabel = t('labels.ante');
  const notAvailable = { text: t('labels.na') };
  const nameOf = ({ name, isFinalTournamentTable }: LobbyRoom): string =>
    isFinalTournamentTable ? `${name} ${t('labels.final')}` : name;
  return [
    { ...nameColumn(context, nameOf), share: 1, minWidth: 300 },
    {
      id: 'type',
      title: t('columns.game'),
      minWidth: 90,
      sortValue: ({ type }) => getGameLabel(type, t),
      render: ({ type }) => getGameLabel(type, t),
    },
    {
      id: 'currency',
      title: t('columns.currency'),
      minWidth: 90,
      sortValue: ({ currency }) => currency,
      render: ({ currency, currencyType }) => (currencyType === 'fiat' ? '$' : <Currency code={currency} />),
    },
    moneyColumn({
      id: 'stakes',
      title: t('columns.stakes'),
      minWidth: 125,
      sortValue: (room) => room.ante || room.bigBlind,
      describe: (room) => describeTournamentStakes(room, anteLabel),
    }),
    moneyColumn({
      id: 'buyIn',
      title: t('columns.buyIn'),
      minWidth: 125,
      sortValue: (room) => room.maxBuyIn || room.minBuyIn,
      describe: (room) => describeTournamentBuyIn(room) ?? notAvailable,
    }),
    {
      id: 'seats',
      title: t('columns.players'),
      minWidth: 90,
      sortValue: (room) => room.playerSatCount,
      render: (room) => {
        const { color, tooltipKey, count } = getSeatState(room);
        return (
          <span style={{ color }} data-tooltip={t(tooltipKey, { count })}>
            {formatTournamentSeatCount(room)}
          </span>
        );
      },
    },
    // It says the same for a table that is open already.
    { ...joinColumn({ ...context, isOpened: () => false }, 'actions.openTable'), share: 1, minWidth: 125 },
  ];
}
