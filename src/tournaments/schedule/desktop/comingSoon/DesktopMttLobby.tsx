import { useState } from 'react';
import { freerollIconUrl, playersIconUrl, satelliteIconUrl } from '../../../../lobbies/lobbyAssets';
import { VirtualGrid, type GridColumn } from '../../../../ui/VirtualGrid';
import { formatPlainAmount } from '../../../record/tournamentAmounts';
import cells from '../scheduleGridColumns.module.css';
import panel from '../ScheduleDetailsPanel.module.css';
import { createDemonstrationRows, type DemonstrationRow, type DemonstrationState } from './demonstrationRows';
import styles from './DesktopMttLobby.module.css';

const stateColors: Record<DemonstrationState, string> = {
  'In Play': '#6BD2FF',
  Registering: '#1BE958',
  'Late Registration': '#EFC216',
  Completed: '#16EFC1',
  Cancelled: '#B3B3B3',
};

const month = new Intl.DateTimeFormat('en-US', { month: 'short' });
const clock = new Intl.DateTimeFormat('en-GB', { hour: '2-digit', minute: '2-digit' });
const dollars = new Intl.NumberFormat('en-US', { style: 'currency', currency: 'USD', maximumFractionDigits: 0 });

/** Shows what a schedule of hold'em tournaments will look like. It can be looked at, not used. */
export default function DesktopMttLobby() {
  const [rows] = useState(() => createDemonstrationRows(Date.now()));
  return (
    <div className={styles.screen}>
      <div className={styles.demonstration} inert>
        <div className={styles.grid}>
          <VirtualGrid
            label="Tournaments"
            columns={columns}
            rows={rows}
            rowKey={({ id }) => String(id)}
            rowHeight={50}
            rowGap={4}
          />
        </div>
        <MttInfoPlaceholder />
      </div>
      <div className={styles.veil}>
        <h1>Coming Soon</h1>
      </div>
    </div>
  );
}

function MttInfoPlaceholder() {
  return (
    <aside className={panel.panel} style={{ width: 340 }}>
      <section className={panel.details}>
        <h2 className={panel.title}>Tournament Info</h2>
        <p className={panel.nothing}>No tournament selected</p>
      </section>
      <ul className={panel.legend}>
        <li data-mark="clicked">Tournament you clicked on</li>
        <li data-mark="registered">Tournament you are registered for</li>
      </ul>
    </aside>
  );
}

const columns: GridColumn<DemonstrationRow>[] = [
  {
    id: 'start',
    title: 'Start',
    minWidth: 160,
    render: ({ startsAt }) => `${startsAt.getDate()} ${month.format(startsAt)} ${clock.format(startsAt)}`,
  },
  { id: 'name', title: 'Name', minWidth: 200, share: 100, render: (row) => <NameCell row={row} /> },
  { id: 'type', title: 'Game Type', minWidth: 120, render: () => "Hold'em" },
  {
    id: 'buyIn',
    title: 'Buy-in',
    minWidth: 150,
    render: ({ buyIn, fee }) =>
      buyIn === 0 ? 'Freeroll' : `$${formatPlainAmount(buyIn)} + $${formatPlainAmount(fee)}`,
  },
  {
    id: 'players',
    title: 'Players',
    minWidth: 100,
    render: ({ players }) => (
      <span className={styles.players}>
        <img src={playersIconUrl} alt="" width={20} height={20} draggable={false} />
        {players}
      </span>
    ),
  },
  {
    id: 'state',
    title: 'State',
    minWidth: 150,
    render: ({ state }) => (
      <span className={cells.state} style={{ color: stateColors[state], backgroundColor: `${stateColors[state]}33` }}>
        {state}
      </span>
    ),
  },
  {
    id: 'prize',
    title: 'Prize',
    minWidth: 100,
    render: ({ prize }) => <span className={cells.prize}>{dollars.format(prize)}</span>,
  },
];

function NameCell({ row: { buyIn, isSatellite, name, organisers } }: { row: DemonstrationRow }) {
  const marks = [buyIn === 0 && freerollIconUrl, isSatellite && satelliteIconUrl].filter((url) => url !== false);
  return (
    <>
      <span className={cells.name}>{name}</span>
      {marks.map((url) => (
        <img key={url} src={url} alt="" className={cells.mark} />
      ))}
      {organisers.map((organiser) => (
        <img key={organiser} src={`images/lobby/organiser-${organiser}.svg`} alt="" className={styles.organiser} />
      ))}
    </>
  );
}
