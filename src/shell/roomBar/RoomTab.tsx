/*
 * Draws one table's tab: name, seat mark, chip offers, turn bar and at most one button that moves
 * the table out of the main window or back. The table's place decides which button that is. Both
 * call the same toggle on `tables`, and the new place comes back as a prop.
 */
import SquareArrowDownLeft from 'lucide-react/icons/square-arrow-down-left';
import SquareArrowOutUpRight from 'lucide-react/icons/square-arrow-out-up-right';
import { memo } from 'react';
import { useTexts } from '../../i18n';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { classNames } from '../../ui/classNames';
import { IconButton } from '../../ui/IconButton';
import { Tooltip } from '../../ui/Tooltip';
import { ChipOfferButtons } from './ChipOfferButtons';
import type { DetachedTables, TablePlace } from './DetachedTables';
import styles from './RoomTab.module.css';
import { SeatMark } from './SeatMark';
import { findAddonTournament, isTournamentRoom } from './tournamentRooms';
import { TurnBar } from './TurnBar';

/** Longer names are cut, and shown whole in a tooltip. */
const LONGEST_WHOLE_NAME = 15;

interface RoomTabProps {
  room: IJoinedRoomState;
  tables: DetachedTables;
  /**
   * Undefined is treated like a table without a window of its own: it can be detached.
   */
  place: TablePlace | undefined;
}

export const RoomTab = memo(function RoomTab({ room, tables, place }: RoomTabProps) {
  const t = useTexts('RoomBar');
  const { roomId, name } = room;
  const isDetached = place === 'ownWindow';
  const isBlocked = place === 'blocked';
  // A tournament table in its own window gets the button for the way back; another table there
  // gets neither button.
  const canReturn = isDetached && isTournamentRoom(room);
  // Excludes `canReturn`, as one needs `isDetached` and the other its opposite. A blocked table
  // keeps this button, with a warning as its tooltip, so the player can try again; a closed one
  // has none.
  const canDetach = !isDetached && place !== 'closed';
  const toggle = (): void => tables.toggleDetachedRoom(roomId);
  // These conditions must match what is drawn below: the stylesheet learns from them that an
  // action button or a chip offer is there.
  const look = classNames(
    styles.tab,
    isDetached && styles.detached,
    (canReturn || canDetach) && styles.withAction,
    (room.sitOptions?.rebuyOffer || findAddonTournament(room)) && styles.withChipOffer,
  );
  return (
    <li className={look}>
      <Tooltip content={name.length > LONGEST_WHOLE_NAME && name} side="bottom">
        <button type="button" className={styles.select} onClick={() => tables.selectRoom(roomId)}>
          <span className={styles.name}>{name}</span>
          <SeatMark room={room} />
        </button>
      </Tooltip>
      <ChipOfferButtons room={room} tables={tables} />
      {canReturn && (
        <Tooltip content={t('RoomBar:closeWindowHint')} side="bottom">
          <IconButton label={t('RoomBar:closeWindow')} size="small" className={styles.action} onClick={toggle}>
            <SquareArrowDownLeft />
          </IconButton>
        </Tooltip>
      )}
      {canDetach && (
        <Tooltip
          side="bottom"
          content={
            isBlocked ? (
              <span className={styles.warning}>{t('RoomBar:popupBlocked')}</span>
            ) : (
              t('RoomBar:openWindowHint')
            )
          }
        >
          <IconButton
            label={t('RoomBar:openWindow')}
            size="small"
            className={classNames(styles.action, isBlocked && styles.blocked)}
            onClick={toggle}
          >
            <SquareArrowOutUpRight />
          </IconButton>
        </Tooltip>
      )}
      <TurnBar room={room} />
    </li>
  );
});
