/*
 * Describes the columns of the schedule grid and draws their cells. `scheduleGridColumns` binds
 * the player and the text look-up into render functions, and the grid calls these with one
 * tournament at a time. Cells whose text depends on the time, the start and the state, take it
 * from the shared second clock themselves, so the columns needn't be built again for a countdown
 * to move on. The column ids are also the keys by which `scheduleSort` finds the value to sort by.
 */
import type { TextLookUp } from '../../../i18n';
import { GameStamp } from '../../../lobbies/GameStamp';
import { freerollIconUrl, playersIconUrl, satelliteIconUrl } from '../../../lobbies/lobbyAssets';
import type { TournamentRecord } from '../../../protocol/tournament';
import type { GridColumn } from '../../../ui/VirtualGrid';
import { TournamentLockBadge } from '../../access/view/TournamentLockBadge';
import { getPlayersRemaining, getRegisteredPlayerCount, showsPlayersRemaining } from '../../record/playerCounts';
import { withLegibleColor } from '../../record/startTexts';
import { describeTournamentState } from '../../record/stateTexts';
import { describeEntryPrice } from '../../record/tournamentAmounts';
import { TournamentLogo } from '../../TournamentLogo';
import { useEverySecond } from '../secondClock';
import { PrizeText } from './PrizeText';
import styles from './scheduleGridColumns.module.css';
import type { ScheduleSortColumn } from './scheduleSort';
import { describeGame, describeStart } from './scheduleTexts';

/**
 * Narrowing the id to `ScheduleSortColumn` makes the compiler refuse a column that `scheduleSort`
 * has no value for.
 */
type ScheduleColumn = GridColumn<TournamentRecord> & { id: ScheduleSortColumn };

interface CellProps {
  tournament: TournamentRecord;
  t: TextLookUp;
}

/**
 * `userId` is needed by the state column alone, whose text differs for a player who is registered.
 * A caller has to build the columns anew when the player or the language changes, because the
 * render functions hold on to both.
 */
export function scheduleGridColumns(userId: string, t: TextLookUp): ScheduleColumn[] {
  const columns: ScheduleColumn[] = [
    {
      id: 'startTime',
      title: t('Tournament:columns.start'),
      share: 1.5,
      minWidth: 96,
      render: (tournament) => <StartCell tournament={tournament} t={t} />,
    },
    {
      id: 'name',
      title: t('Tournament:columns.name'),
      share: 3,
      minWidth: 142,
      render: (tournament) => <NameCell tournament={tournament} t={t} />,
    },
    {
      id: 'type',
      title: t('Tournament:columns.game'),
      minWidth: 74,
      render: (tournament) => <GameStamp type={tournament.type}>{describeGame(tournament, t)}</GameStamp>,
    },
    {
      id: 'buyIn',
      title: t('Tournament:columns.buyIn'),
      minWidth: 100,
      render: (tournament) => <span className={styles.price}>{describeEntryPrice(tournament, t)}</span>,
    },
    {
      id: 'registeredPlayerCount',
      title: t('Tournament:columns.players'),
      minWidth: 108,
      render: (tournament) => <PlayersCell tournament={tournament} t={t} />,
    },
    {
      id: 'status',
      title: t('Tournament:columns.state'),
      share: 1.2,
      minWidth: 104,
      render: (tournament) => <StateCell tournament={tournament} t={t} userId={userId} />,
    },
    {
      id: 'prizePool',
      title: t('Tournament:columns.prize'),
      minWidth: 96,
      render: (tournament) => <PrizeText tournament={tournament} t={t} className={styles.prize} />,
    },
  ];
  // Set in one place, as the type of the ids already ensures that each column can be sorted.
  return columns.map((column) => ({ ...column, isSortable: true }));
}

function StartCell({ tournament, t }: CellProps) {
  // The callback is given the current time and its result is what the cell shows, so colour and
  // text come from the same moment and can't disagree.
  const { color, text } = useEverySecond((now) => withLegibleColor(describeStart(tournament, now, t)));
  return (
    <span className={styles.start} style={{ color }}>
      {text}
    </span>
  );
}

function NameCell({ tournament, t }: CellProps) {
  // Only a buy-in of exactly 0 earns the freeroll mark; a record without a buy-in gets none. The
  // fee isn't looked at, and a satellite that costs nothing shows both marks.
  const { buyIn, imageName, isSatellite, name } = tournament;
  return (
    <>
      <TournamentLogo imageName={imageName} className={styles.logo} />
      <span className={styles.name} title={name}>
        {name}
      </span>
      <TournamentLockBadge {...tournament} tournamentName={name} className={styles.lock} />
      {isSatellite && <Mark icon={satelliteIconUrl} text={t('Tournament:tooltips.satellite')} />}
      {buyIn === 0 && <Mark icon={freerollIconUrl} text={t('Tournament:tooltips.freeroll')} />}
    </>
  );
}

/**
 * The icon is the only sign of what it stands for, so the same text serves as tooltip and as
 * alternative text for screen readers.
 */
export function Mark({ icon, text }: { icon: string; text: string }) {
  return <img src={icon} alt={text} data-tooltip={text} className={styles.mark} draggable={false} />;
}

function PlayersCell({ t, tournament }: CellProps) {
  const registered = getRegisteredPlayerCount(tournament);
  // `null` means that the remaining players aren't to be shown. It is compared with `null` further
  // down and not tested for truth, because 0 remaining is a real count.
  const remaining = showsPlayersRemaining(tournament) ? getPlayersRemaining(tournament) : null;
  const tooltip =
    remaining === null
      ? t('Tournament:schedule.playersRegistered', { count: registered })
      : t('Tournament:schedule.playersRemaining', { remaining, registered });
  // Reads "85" before and "12 / 85" once remaining players are shown. The icon has an empty `alt`,
  // so screen readers pass over it and read the figures.
  return (
    <span className={styles.players} data-tooltip={tooltip}>
      <img src={playersIconUrl} alt="" width={15} height={13} draggable={false} />
      {remaining === null ? registered : `${remaining} / ${registered}`}
    </span>
  );
}

function StateCell({ tournament, t, userId }: CellProps & { userId: string }) {
  const { color, text } = useEverySecond((now) =>
    withLegibleColor(describeTournamentState(tournament, userId, t, now)),
  );
  // The colour is handed over as a custom property, so the stylesheet decides which parts of the
  // cell take it, whereas the start cell colours its text directly.
  return (
    <span className={styles.state} style={{ '--state-color': color }}>
      {text}
    </span>
  );
}
