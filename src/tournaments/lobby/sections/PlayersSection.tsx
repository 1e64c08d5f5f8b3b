/*
 * Shows the people of a tournament and its tables under two tabs. The open tab belongs to the
 * parent, while the two search texts are held here, above the panels, and handed down with their
 * setters. Once the record has rankings, the first panel shows standings with chips and prizes;
 * until then it shows the registered entrants. Both lists turn the record into the same person
 * shape, filter it by the typed name and give it to one grid.
 */
import { memo, useMemo, useState } from 'react';
import { useTexts } from '../../../i18n';
import type { TournamentRecord } from '../../../protocol/tournament';
import { toText } from '../../../protocol/values';
import { Tab, TabList, TabPanel, Tabs } from '../../../ui/Tabs';
import { matchesName, listStandings, toNameSearch } from '../standings';
import { PeopleGrid, type Person } from './PeopleGrid';
import { PlayerSearch } from './PlayerSearch';
import styles from './PlayersSection.module.css';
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
  // Held here and not in Standings or Entrants, so that a text outlasts the moment when one list
  // takes the other's place. Neither list sees the other's text.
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

/**
 * The most chips are taken over all people and not over those found, so a stack is still measured
 * against the leader when the search hides him.
 */
function Standings({ tournament, userId, search, onSearch }: PeopleProps) {
  const t = useTexts('Tournament');
  // Rests on the record alone, so that typing in the search field filters the list without sorting
  // the standings again.
  const people = useMemo(() => listPeopleInPlay(tournament), [tournament]);
  const name = toNameSearch(search);
  return (
    <>
      <PlayerSearch value={search} onChange={onSearch} />
      <PeopleGrid
        label={t('Tournament:info.rankings')}
        people={people.filter((person) => matchesName(person, name))}
        mostChips={people.reduce((most, { chips }) => Math.max(most, chips ?? 0), 0)}
        userId={userId}
      />
    </>
  );
}

function Entrants({ tournament, userId, search, onSearch }: PeopleProps) {
  const t = useTexts('Tournament');
  const people = useMemo(() => listEntrants(tournament), [tournament]);
  const name = toNameSearch(search);
  // Filtered before the numbering: an entrant has no standing yet, and his place is just his
  // number among those found. The seventh entrant is shown as 1 when he alone matches.
  const found = people.filter((person) => matchesName(person, name));
  return (
    <>
      {people.length > 0 && <PlayerSearch value={search} onChange={onSearch} />}
      <PeopleGrid
        label={t('Tournament:info.players')}
        people={found.map((person, index) => ({ ...person, place: index + 1 }))}
        mostChips={0}
        userId={userId}
        // The list may only be on its way, or be kept from who lacks the password.
        empty={tournament.registeredPlayerCount === 0 ? t('Tournament:lobby.noPlayersRegistered') : undefined}
      />
    </>
  );
}

function listPeopleInPlay(tournament: TournamentRecord): Person[] {
  const { ticketPrizes = [] } = tournament;
  // Whoever stands on one of these places is given the whole list of ticket prizes, not his own
  // entry. With tickets for places 1 and 2, the third gets null.
  const placesWithTicket = new Set(ticketPrizes.map(({ position }) => position));
  return listStandings(tournament).map(({ player, place, prize }) => ({
    userId: player.userId,
    username: player.username,
    countryCode: player.countryCode,
    place,
    chips: player.eliminationTime ? null : player.balance,
    prize,
    ticketPrizes: placesWithTicket.has(place) ? ticketPrizes : null,
  }));
}

/**
 * Leaves the place out, as Entrants adds it after filtering. Chips and prizes are filled with null
 * and 0 so that the grid can take entrants and ranked players alike.
 */
function listEntrants({ playerList }: TournamentRecord): Omit<Person, 'place'>[] {
  return playerList.map(({ country, countryCode, userId, username }) => ({
    userId,
    username,
    countryCode: toText(countryCode) ?? toText(country),
    chips: null,
    prize: 0,
    ticketPrizes: null,
  }));
}
