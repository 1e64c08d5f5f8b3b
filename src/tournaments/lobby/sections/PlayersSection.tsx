import { memo, useMemo, useState } from 'react';
import { useTexts } from '../../../i18n';
import type { TournamentRecord } from '../../../protocol/tournament';
import { Tab, TabList, TabPanel, Tabs } from '../../../ui/Tabs';
import { isNamed, listStandings, toNameSearch } from '../standings';
import { PlayerList } from './PlayerList';
import { PlayerSearch } from './PlayerSearch';
import styles from './PlayersSection.module.css';
import { RankingList } from './RankingList';
import { Section } from './Section';
import { TableList } from './TableList';

export type PlayersTab = 'players' | 'tables';

interface PlayersSectionProps {
  tournament: TournamentRecord;
  userId: string;
  hasStarted: boolean;
  tab: PlayersTab;
  onTabChange: (tab: PlayersTab) => void;
  /** Is given the window in which the player clicked. */
  onOpenTable: (roomId: string, window: Window | null) => void;
  hidden: boolean;
}

/** Who takes part and how they stand, and the tables where they play. */
export const PlayersSection = memo(function PlayersSection(props: PlayersSectionProps) {
  const t = useTexts('Tournament');
  const { hasStarted, hidden, onOpenTable, onTabChange, tab, tournament, userId } = props;
  const { activeRooms, rankings } = tournament;
  const [rankingSearch, setRankingSearch] = useState('');
  const [playerSearch, setPlayerSearch] = useState('');
  const title = t(hasStarted ? 'Tournament:info.rankings' : 'Tournament:info.players');
  return (
    <Section hidden={hidden}>
      <Tabs value={tab} onChange={onTabChange} className={styles.tabs}>
        <TabList label={title} className={styles.titles}>
          <Tab value="players">{title}</Tab>
          {activeRooms.length > 0 && <Tab value="tables">{t('Tournament:info.tables')}</Tab>}
        </TabList>
        <TabPanel value="players" className={styles.panel}>
          {rankings.length > 0 ? (
            <Standings tournament={tournament} userId={userId} search={rankingSearch} onSearch={setRankingSearch} />
          ) : (
            <Entrants tournament={tournament} userId={userId} search={playerSearch} onSearch={setPlayerSearch} />
          )}
        </TabPanel>
        <TabPanel value="tables" className={styles.panel}>
          <TableList rooms={activeRooms} onOpenTable={onOpenTable} />
        </TabPanel>
      </Tabs>
    </Section>
  );
});

interface PeopleProps extends Pick<PlayersSectionProps, 'tournament' | 'userId'> {
  search: string;
  onSearch: (search: string) => void;
}

function Standings({ tournament, userId, search, onSearch }: PeopleProps) {
  const standings = useMemo(() => listStandings(tournament), [tournament]);
  const name = toNameSearch(search);
  return (
    <>
      <PlayerSearch value={search} onChange={onSearch} />
      <RankingList
        standings={standings.filter(({ player }) => isNamed(player, name))}
        mostChips={Math.max(...standings.map(({ player }) => player.balance))}
        ticketPrizes={tournament.ticketPrizes}
        userId={userId}
      />
    </>
  );
}

function Entrants({ tournament: { playerList }, userId, search, onSearch }: PeopleProps) {
  const name = toNameSearch(search);
  return (
    <>
      {playerList.length > 0 && <PlayerSearch value={search} onChange={onSearch} />}
      <PlayerList
        players={playerList.filter((player) => isNamed(player, name))}
        isEmpty={playerList.length === 0}
        userId={userId}
      />
    </>
  );
}
