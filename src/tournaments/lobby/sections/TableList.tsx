/*
 * Lists the active tables with their player counts and a button that opens each one. The rooms
 * pass through a list hook, and the rows it returns are what is drawn. A click hands the parent
 * the room's id and the window that holds the button, found through the button's own document,
 * since the lobby may be drawn in another window than the one running the script.
 */
import ArrowRight from 'lucide-react/icons/arrow-right';
import { useTexts } from '../../../i18n';
import type { TournamentActiveRoom } from '../../../protocol/tournament';
import { IconButton } from '../../../ui/IconButton';
import { Tooltip } from '../../../ui/Tooltip';
import { useSteadyList } from '../../../ui/presses';
import { getActivePlayerCount } from '../../record/playerCounts';
import { shortTableName } from '../lobbyTexts';
import styles from './TableList.module.css';

interface TableListProps {
  rooms: readonly TournamentActiveRoom[];
  /** Is given the window in which the player clicked. */
  onOpenTable: (roomId: string, window: Window | null) => void;
}

/**
 * Defined outside the component, so that the hook is given the same function at each drawing.
 */
const keyOf = ({ roomId }: TournamentActiveRoom): string => roomId;

/** The tables at which the tournament is played, each to be watched. */
export function TableList({ rooms, onOpenTable }: TableListProps) {
  const t = useTexts('Tournament');
  const { rows, listRef } = useSteadyList(rooms, keyOf, { haveFixedHeight: true });
  // Stands after the hooks, since React needs them called in the same order at each drawing,
  // whether or not there are rows.
  if (rows.length === 0) return null;
  // Heads the column and also begins each button's label, where the table's name follows it so
  // that the buttons can be told apart by a screen reader.
  const openTable = t('Tournament:info.openTable');
  return (
    <div className={styles.scroller}>
      <table className={styles.tables}>
        <thead>
          <tr>
            <th scope="col">{t('Tournament:tables.table')}</th>
            <th scope="col">{t('Tournament:tables.players')}</th>
            <th scope="col">{openTable}</th>
          </tr>
        </thead>
        <tbody ref={listRef}>
          {rows.map((room) => (
            <tr key={room.roomId}>
              <td>
                {room.isFinalTournamentTable && <FinalTableMark />}
                {shortTableName(room.tableName)}
              </td>
              <td>{getActivePlayerCount(room)}</td>
              <td>
                <IconButton
                  label={`${openTable}: ${shortTableName(room.tableName)}`}
                  size="small"
                  onClick={(event) => onOpenTable(room.roomId, event.currentTarget.ownerDocument.defaultView)}
                >
                  <ArrowRight />
                </IconButton>
              </td>
            </tr>
          ))}
        </tbody>
      </table>
    </div>
  );
}

function FinalTableMark() {
  const t = useTexts('Tournament');
  return (
    <Tooltip content={t('Tournament:tableStructure.eventTypes.finalTable')} side="left">
      <img
        src="images/tournament/trophy-icon.svg"
        alt={t('Tournament:pictures.trophy')}
        className={styles.trophy}
        draggable={false}
      />
    </Tooltip>
  );
}
