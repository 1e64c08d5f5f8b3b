/*
 * Shows a searchable list of players beside the journey of the selected one. The players come from
 * the seating in the tournament_start event, so without that event the list is empty. The search
 * text and the selection belong to the caller: this view reports changes through callbacks and
 * draws what comes back as props. For a selected player, buildPlayerJourney turns the history into
 * steps, and JourneyStep draws each with whatever fields it carries.
 */
import ArrowRight from 'lucide-react/icons/arrow-right';
import Play from 'lucide-react/icons/play';
import Trophy from 'lucide-react/icons/trophy';
import UserX from 'lucide-react/icons/user-x';
import { useMemo } from 'react';
import { formatDollarsAsGiven } from '../../../figures/money';
import { useTexts } from '../../../i18n';
import type { StructureHistory } from '../../../protocol/tournamentRankings';
import { TextField } from '../../../ui/TextField';
import { formatChips, formatEventTime } from '../rankingTexts';
import styles from './PlayerJourneyView.module.css';
import { buildPlayerJourney, findEvent, type PlayerJourneyStep } from './progressionSummary';

interface PlayerJourneyViewProps {
  history: StructureHistory;
  searchText: string;
  onSearchChange: (text: string) => void;
  /**
   * Null while no player is picked. An id that is not among the listed players shows the hint
   * instead of a journey.
   */
  selectedPlayerId: string | null;
  onPlayerSelect: (playerId: string) => void;
}

/**
 * Keyed by the event names of PlayerJourneyStep, which JourneyStep uses as an index. A new kind of
 * step needs an entry here, or there is no look to destructure.
 */
const stepLooks = {
  Won: { color: '#ffd700', Icon: Trophy, textKey: 'Tournament:tableStructure.steps.won' },
  Eliminated: { color: '#f44336', Icon: UserX, textKey: 'Tournament:tableStructure.steps.eliminated' },
  Moved: { color: '#2196f3', Icon: ArrowRight, textKey: 'Tournament:tableStructure.steps.moved' },
  Started: { color: '#4caf50', Icon: Play, textKey: 'Tournament:tableStructure.steps.started' },
};

/** One player's way through the tables. */
export function PlayerJourneyView(props: PlayerJourneyViewProps) {
  const { history, onPlayerSelect, onSearchChange, searchText, selectedPlayerId } = props;
  const t = useTexts('Tournament');
  const players = useMemo(() => {
    // Only those seated in the start event are offered, table after table; a player who appears in
    // later events alone is not listed.
    const seated = findEvent(history.events, 'tournament_start')?.tables.flatMap((table) => table.players) ?? [];
    // Both sides are lowered, so "AN" finds "Dan". An empty search matches everyone, since every
    // string includes the empty one.
    return seated.filter(({ username }) => username.toLowerCase().includes(searchText.toLowerCase()));
  }, [history, searchText]);
  // Sought among the filtered players: a search that hides the selected player also hides the
  // journey. The id stays with the caller, so clearing the search brings it back.
  const selected = players.find(({ playerId }) => playerId === selectedPlayerId);
  const searchLabel = t('Tournament:tableStructure.searchPlayer');
  return (
    <div className={styles.view}>
      <div className={styles.players}>
        <TextField
          label={searchLabel}
          hideLabel
          placeholder={searchLabel}
          value={searchText}
          onChange={(event) => onSearchChange(event.currentTarget.value)}
        />
        <ul>
          {players.map(({ playerId, username }) => (
            <li key={playerId}>
              <button
                type="button"
                aria-pressed={playerId === selectedPlayerId}
                onClick={() => onPlayerSelect(playerId)}
              >
                {username}
              </button>
            </li>
          ))}
        </ul>
      </div>
      {selected ? (
        <section className={styles.journey}>
          <h3>{t('Tournament:tableStructure.journeyOf', { name: selected.username })}</h3>
          <ol>
            {buildPlayerJourney(history, selected.playerId).map((step, index) => (
              <JourneyStep key={index} step={step} />
            ))}
          </ol>
        </section>
      ) : (
        <p className={styles.hint}>{t('Tournament:tableStructure.selectPlayer')}</p>
      )}
    </div>
  );
}

function JourneyStep({ step }: { step: PlayerJourneyStep }) {
  const t = useTexts('Tournament');
  const {
    chips,
    eliminatedBy,
    event,
    fromTableNumber,
    position,
    prize,
    seatNumber,
    tableNumber,
    timestamp,
    toTableNumber,
  } = step;
  const { color, Icon, textKey } = stepLooks[event];
  // Needs both table numbers, which only a Moved step is given. Zero counts as missing.
  const way =
    fromTableNumber && toTableNumber
      ? t('Tournament:tableStructure.way', { from: fromTableNumber, to: toTableNumber })
      : null;
  // A move shows its two tables, another step its single table. A Won step has neither, so its
  // prize follows the title directly.
  const place = way ?? (tableNumber ? t('Tournament:tableStructure.table', { table: tableNumber }) : null);
  const seat = seatNumber ? t('Tournament:tableStructure.seat', { seat: seatNumber }) : null;
  return (
    <li className={styles.step}>
      <span className={styles.dot} style={{ background: color }} aria-hidden>
        <Icon />
      </span>
      <div>
        <p className={styles.title}>
          {t(textKey)} <time>{formatEventTime(timestamp)}</time>
        </p>
        {(place || seat) && <p>{[place, seat].filter(Boolean).join(', ')}</p>}
        {chips !== undefined && (
          <p>
            {t('Tournament:players.chips')}: {formatChips(chips)}
          </p>
        )}
        {position ? <span className={styles.out}>#{position}</span> : null}
        {prize ? <span className={styles.prize}>{formatDollarsAsGiven(prize)}</span> : null}
        {eliminatedBy && <p>{t('Tournament:tableStructure.eliminatedByName', { name: eliminatedBy })}</p>}
      </div>
    </li>
  );
}
