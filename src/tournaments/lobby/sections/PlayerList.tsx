/*
 * Lists registered players as rows of the shared people table, with the name cell spanning the
 * three columns after the number. A row with a message follows when the caller says that nobody
 * has registered.
 */
import { useTexts } from '../../../i18n';
import type { TournamentPlayer } from '../../../protocol/tournament';
import { toText } from '../../../protocol/values';
import { PeopleTable } from './PeopleTable';
import styles from './PeopleTable.module.css';
import { PlayerName } from './PlayerName';

interface PlayerListProps {
  /**
   * Numbered by their position in this array, so a filtered list counts from 1 again.
   */
  players: readonly TournamentPlayer[];
  /** Nobody has registered. A search that finds nobody says nothing. */
  isEmpty: boolean;
  /**
   * Marks the viewer's row. For other rows the attribute becomes undefined, and React leaves it
   * out instead of writing "false".
   */
  userId: string;
}

/** Who has registered. */
export function PlayerList({ players, isEmpty, userId }: PlayerListProps) {
  const t = useTexts('Tournament');
  return (
    <PeopleTable>
      {players.map((player, index) => (
        <tr key={player.userId} data-own={player.userId === userId || undefined}>
          <td>{index + 1}</td>
          <td colSpan={3}>
            <PlayerName
              username={player.username}
              countryCode={toText(player.countryCode) ?? toText(player.country)}
              isOwn={player.userId === userId}
            />
          </td>
        </tr>
      ))}
      {isEmpty && (
        <tr>
          <td colSpan={4} className={styles.nobody}>
            {t('Tournament:lobby.noPlayersRegistered')}
          </td>
        </tr>
      )}
    </PeopleTable>
  );
}
