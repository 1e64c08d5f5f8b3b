/*
 * Draws a grid of made-up tournaments and an empty details panel under a veil that says "coming
 * soon". The rows are made once from the server's time and run through the same kind of grid and
 * cell styles as the real schedule, but no handlers are attached and nothing is asked of a server
 * here. Columns are built from the current texts, and the cells read their values from the row
 * alone.
 */
import { useMemo, useState } from 'react';
import { serverClock } from '../../../../core/ServerClock';
import { formatClockTime } from '../../../../figures/clock';
import { formatDayAndMonth } from '../../../../figures/dates';
import { formatDollars } from '../../../../figures/money';
import { useTexts, type TextLookUp } from '../../../../i18n';
import { freerollIconUrl, playersIconUrl, satelliteIconUrl } from '../../../../lobbies/lobbyAssets';
import { TooltipArea } from '../../../../ui/TooltipArea';
import { VirtualGrid, type GridColumn } from '../../../../ui/VirtualGrid';
import { describeEntryPrice } from '../../../record/tournamentAmounts';
import { Mark } from '../scheduleGridColumns';
import cells from '../scheduleGridColumns.module.css';
import panel from '../ScheduleDetailsPanel.module.css';
import { createDemonstrationRows, type DemonstrationRow, type DemonstrationState } from './demonstrationRows';
import styles from './DesktopMttLobby.module.css';

/**
 * The Record type demands an entry for each state, so a new state without a text and colour
 * doesn't compile. Colours must have six hex digits, because the state column appends two more.
 */
const states: Record<DemonstrationState, { textKey: string; color: string }> = {
  inPlay: { textKey: 'Tournament:status.inPlay', color: '#6BD2FF' },
  registering: { textKey: 'Tournament:status.registering', color: '#1BE958' },
  lateRegistration: { textKey: 'Tournament:schedule.lateRegistration', color: '#EFC216' },
  completed: { textKey: 'Tournament:status.completed', color: '#16EFC1' },
  cancelled: { textKey: 'Tournament:status.cancelled', color: '#B3B3B3' },
};

/** Shows what a schedule of hold'em tournaments will look like. It can be looked at, not used. */
export default function DesktopMttLobby() {
  const t = useTexts('RoomBar', 'Tournament');
  // Made again only when the look-up changes, so that titles and cells follow the language.
  const columns = useMemo(() => createColumns(t), [t]);
  // The function form runs at the first drawing only. The start times are thus fixed for as long
  // as the screen is mounted, and a redraw doesn't shift them.
  const [rows] = useState(() => createDemonstrationRows(serverClock.now()));
  // `inert` takes clicks, focus and screen readers away from the whole demonstration. The veil
  // stands outside it, so its heading can still be read out.
  return (
    <div className={styles.screen}>
      <div className={styles.demonstration} inert>
        <TooltipArea className={styles.grid}>
          <VirtualGrid
            label={t('Tournament:schedule.title')}
            columns={columns}
            rows={rows}
            rowKey={({ id }) => String(id)}
            rowHeight={50}
            rowGap={4}
          />
        </TooltipArea>
        <MttInfoPlaceholder />
      </div>
      <div className={styles.veil}>
        <h1>{t('RoomBar:comingSoon')}</h1>
      </div>
    </div>
  );
}

/**
 * Borrows the real panel's styles to look like it with nothing selected. It has no props, as no
 * row can be selected here.
 */
function MttInfoPlaceholder() {
  const t = useTexts('Tournament');
  return (
    <aside className={panel.panel} style={{ width: 340 }}>
      <section className={panel.details}>
        <h2 className={panel.title}>{t('Tournament:title')}</h2>
        <p className={panel.nothing}>{t('Tournament:lobby.noTournamentSelected')}</p>
      </section>
      <ul className={panel.legend}>
        <li data-mark="clicked">{t('Tournament:lobby.clickedTournament')}</li>
        <li data-mark="registered">{t('Tournament:lobby.registeredTournament')}</li>
      </ul>
    </aside>
  );
}

/**
 * The `id` of a column only names it. The game type takes nothing from the row, so it reads the
 * same in each.
 */
function createColumns(t: TextLookUp): GridColumn<DemonstrationRow>[] {
  return [
    {
      id: 'start',
      title: t('Tournament:columns.start'),
      minWidth: 160,
      render: ({ startsAt }) => `${formatDayAndMonth(startsAt)} ${formatClockTime(startsAt)}`,
    },
    {
      id: 'name',
      title: t('Tournament:columns.name'),
      minWidth: 200,
      share: 100,
      render: (row) => <NameCell row={row} />,
    },
    { id: 'type', title: t('Tournament:info.gameType'), minWidth: 120, render: () => t('Tournament:gameTypes.holdem') },
    {
      id: 'buyIn',
      title: t('Tournament:columns.buyIn'),
      minWidth: 150,
      // The row calls it `fee`, while the shared price text expects `entryFee`.
      render: ({ buyIn, fee }) => describeEntryPrice({ buyIn, entryFee: fee }, t),
    },
    {
      id: 'players',
      title: t('Tournament:columns.players'),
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
      title: t('Tournament:columns.state'),
      minWidth: 150,
      render: ({ state }) => {
        // The text has the full colour and the ground the same one with "33" as its alpha:
        // "#1BE958" becomes "#1BE95833", which is 51 of 255, or 20 percent.
        const { color, textKey } = states[state];
        return (
          <span className={cells.state} style={{ color, backgroundColor: `${color}33` }}>
            {t(textKey)}
          </span>
        );
      },
    },
    {
      id: 'prize',
      title: t('Tournament:columns.prize'),
      minWidth: 100,
      render: ({ prize }) => <span className={cells.prize}>{formatDollars(prize)}</span>,
    },
  ];
}

/**
 * Serves as the alternative text and as the tooltip of each organiser's image.
 */
const ORGANISER = 'This tournament is organized by: Someone';

/**
 * Only a price of exactly 0 counts as a freeroll here, whatever the fee is. A row can carry that
 * mark and the satellite's together.
 */
function NameCell({ row: { buyIn, isSatellite, name, organisers } }: { row: DemonstrationRow }) {
  // An organiser's value is both the key and a part of the image's path, so it must be unique
  // within its row and have an image of that name. A row with none ends after the marks.
  const t = useTexts('Tournament');
  return (
    <>
      <span className={cells.name}>{name}</span>
      {buyIn === 0 && <Mark icon={freerollIconUrl} text={t('Tournament:tooltips.freeroll')} />}
      {isSatellite && <Mark icon={satelliteIconUrl} text={t('Tournament:tooltips.satellite')} />}
      {organisers.map((organiser) => (
        <img
          key={organiser}
          src={`images/lobby/organiser-${organiser}.svg`}
          alt={ORGANISER}
          data-tooltip={ORGANISER}
          className={styles.organiser}
        />
      ))}
    </>
  );
}
