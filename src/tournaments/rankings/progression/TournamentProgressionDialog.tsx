/*
 * Shows the course of a tournament in a dialog: key figures in the title, and tabs for the
 * timeline, the eliminations and one player's journey. TournamentProgressionDialog first settles
 * whether there is anything to show, so the components below it can count on a history with at
 * least one event. ProgressionTabs holds what the user has chosen and passes it down; Timeline
 * turns the raw events into entries and pairs the list with the selected detail. Derived data is
 * memoised on the history object, so new events show up only when that object is replaced.
 */
import ArrowRightLeft from 'lucide-react/icons/arrow-right-left';
import ChartGantt from 'lucide-react/icons/chart-gantt';
import Grid2x2 from 'lucide-react/icons/grid-2x2';
import Trophy from 'lucide-react/icons/trophy';
import UserX from 'lucide-react/icons/user-x';
import Users from 'lucide-react/icons/users';
import { useMemo, useState } from 'react';
import { useTexts } from '../../../i18n';
import type { StructureHistory, TournamentRankingsRecord } from '../../../protocol/tournamentRankings';
import { Dialog } from '../../../ui/Dialog';
import { Tab, TabList, TabPanel, Tabs } from '../../../ui/Tabs';
import { VirtualList } from '../../../ui/VirtualList';
import { isTournamentAccessDenied } from '../../access/knowledge/accessDenial';
import { EliminationsList } from './EliminationsList';
import { PlayerJourneyView } from './PlayerJourneyView';
import { ProgressionEventCard } from './ProgressionEventCard';
import { ProgressionEventDetail } from './ProgressionEventDetail';
import { summarizeProgression } from './progressionSummary';
import { groupProgressionEvents } from './timeline';
import styles from './TournamentProgressionDialog.module.css';

interface ProgressionDialogProps {
  open: boolean;
  onClose: () => void;
  tournament: TournamentRankingsRecord;
}

/** How a tournament has unfolded: event by event, player by player. */
export function TournamentProgressionDialog({ open, onClose, tournament }: ProgressionDialogProps) {
  const t = useTexts('Tournament');
  const { tableStructureHistory: history, tournamentName } = tournament;
  // Comes before the check of the history, so a denied tournament gives no dialog at all rather
  // than the empty one. The hook above has to stay ahead of both returns, as React needs the same
  // hooks on each render.
  if (isTournamentAccessDenied(tournament)) return null;
  // A missing history, a missing event list and an empty one are treated alike.
  if (!history?.events?.length) {
    return (
      <Dialog
        open={open}
        onClose={onClose}
        size="medium"
        title={t('Tournament:tableStructure.titleOf', { name: tournamentName })}
      >
        <div className={styles.empty}>
          <ChartGantt aria-hidden />
          <p className={styles.emptyTitle}>{t('Tournament:tableStructure.none')}</p>
          <p>{t('Tournament:tableStructure.afterStart')}</p>
        </div>
      </Dialog>
    );
  }
  return (
    <Dialog
      open={open}
      onClose={onClose}
      className={styles.dialog}
      title={<ProgressionHead name={tournamentName} history={history} />}
    >
      <ProgressionTabs history={history} />
    </Dialog>
  );
}

function ProgressionHead({ name, history }: { name: string; history: StructureHistory }) {
  const t = useTexts('Tournament');
  const summary = useMemo(() => summarizeProgression(history), [history]);
  const { durationMinutes, isComplete, totalEliminations, totalMoves, totalPlayers, totalTables, winner } = summary;
  // In a complete tournament of 45 players the eliminations read 44, even with 40 events on
  // record; while it runs, the events are counted. Math.max keeps an unknown total, which arrives
  // as 0, from showing -1. The winner joins the row only once there is one. Labels serve as keys
  // below, so no two may be the same.
  const figures = [
    { label: t('Tournament:info.players'), value: totalPlayers, color: '#4caf50', Icon: Users },
    {
      label: t('Tournament:tableStructure.eliminations'),
      // All but the winner, even if the server has not written each of them down.
      value: isComplete ? Math.max(0, totalPlayers - 1) : totalEliminations,
      color: '#f44336',
      Icon: UserX,
    },
    { label: t('Tournament:tableStructure.initialTables'), value: totalTables, color: '#2196f3', Icon: Grid2x2 },
    { label: t('Tournament:tableStructure.moves'), value: totalMoves, color: '#ff9800', Icon: ArrowRightLeft },
    ...(winner
      ? [{ label: t('Tournament:rankings.winner'), value: winner.username, color: '#ffd700', Icon: Trophy }]
      : []),
  ];
  return (
    <span className={styles.head}>
      <span className={styles.name}>{name}</span>
      <span className={styles.length}>
        • {t('Tournament:tableStructure.eventCount', { count: history.events.length })}
        {isComplete && ` • ${t('Tournament:tableStructure.minutes', { minutes: durationMinutes })}`}
      </span>
      <span className={styles.figures}>
        {figures.map(({ color, Icon, label, value }) => (
          <span key={label}>
            <Icon aria-hidden color={color} />
            <strong style={{ color }}>{value}</strong> {label}
          </span>
        ))}
      </span>
    </span>
  );
}

/** Pixels, of a card of the timeline. */
const CARD_HEIGHT = 56;
const CARD_GAP = 6;

type ProgressionTab = 'timeline' | 'eliminations' | 'journey';

function ProgressionTabs({ history }: { history: StructureHistory }) {
  const t = useTexts('Tournament');
  // The tab, the search text and both selections live above the panels, so they outlast a change
  // of tab, whatever a panel does with its content while hidden.
  const [tab, setTab] = useState<ProgressionTab>('timeline');
  // A position in the grouped entries that Timeline builds, not the seq of an event.
  const [selectedEntry, setSelectedEntry] = useState<number | null>(null);
  const [searchText, setSearchText] = useState('');
  const [playerId, setPlayerId] = useState<string | null>(null);
  return (
    <Tabs value={tab} onChange={setTab} className={styles.tabs}>
      <TabList label={t('Tournament:tableStructure.title')}>
        <Tab value="timeline">{t('Tournament:tableStructure.timeline')}</Tab>
        <Tab value="eliminations">{t('Tournament:tableStructure.eliminations')}</Tab>
        <Tab value="journey">{t('Tournament:tableStructure.journey')}</Tab>
      </TabList>
      <TabPanel value="timeline" className={styles.panel}>
        <Timeline history={history} selected={selectedEntry} onSelect={setSelectedEntry} />
      </TabPanel>
      <TabPanel value="eliminations" className={styles.panel}>
        <EliminationsList history={history} />
      </TabPanel>
      <TabPanel value="journey" className={styles.panel}>
        <PlayerJourneyView
          history={history}
          searchText={searchText}
          onSearchChange={setSearchText}
          selectedPlayerId={playerId}
          onPlayerSelect={setPlayerId}
        />
      </TabPanel>
    </Tabs>
  );
}

interface TimelineProps {
  history: StructureHistory;
  /**
   * Null stands for no selection. Zero is the first entry, so compare with null and don't test for
   * truth.
   */
  selected: number | null;
  onSelect: (index: number | null) => void;
}

/**
 * Clicking a card selects it, and clicking the selected one again passes null and brings back the
 * hint. List keys carry a prefix for each kind of entry, so that batch 7 and event 7 do not
 * collide.
 */
function Timeline({ history, selected, onSelect }: TimelineProps) {
  const t = useTexts('Tournament');
  // The index handed to onSelect counts in this array, not in history.events: if five moves become
  // one entry, what follows them sits four places earlier. An index past the end finds undefined,
  // and the detail shows its hint.
  const entries = useMemo(() => groupProgressionEvents(history.events), [history]);
  return (
    <div className={styles.timeline}>
      <VirtualList
        label={t('Tournament:tableStructure.timeline')}
        className={styles.events}
        items={entries}
        itemKey={(entry) => (entry.type === 'grouped_moves' ? `batch-${entry.batchId}` : `event-${entry.seq}`)}
        itemHeight={CARD_HEIGHT}
        gap={CARD_GAP}
        followsEnd
        renderItem={(entry, index) => (
          <ProgressionEventCard
            event={entry}
            isSelected={index === selected}
            onClick={() => onSelect(index === selected ? null : index)}
          />
        )}
      />
      <ProgressionEventDetail event={selected === null ? undefined : entries[selected]} />
    </div>
  );
}
