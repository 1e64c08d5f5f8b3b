import CirclePlus from 'lucide-react/icons/circle-plus';
import RotateCcw from 'lucide-react/icons/rotate-ccw';
import type { ReactNode } from 'react';
import { useTexts } from '../../i18n';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { IconButton } from '../../ui/IconButton';
import { Tooltip } from '../../ui/Tooltip';
import { findOpenTournamentRoom } from '../../tournaments/lobby/tournamentJoinRoom';
import { useAppShell } from '../AppShellContext';
import type { DetachedTables } from './DetachedTables';
import styles from './RoomTab.module.css';
import { findAddonTournament } from './tournamentRooms';

interface ChipOfferButtonsProps {
  room: IJoinedRoomState;
  tables: DetachedTables;
}

/** There while the player can buy back into the tournament, or buy its add-on. The dialog opens at the table. */
export function ChipOfferButtons({ room, tables }: ChipOfferButtonsProps) {
  const t = useTexts('RoomBar');
  const { interactionHandler, model } = useAppShell();
  const { roomId, sitOptions } = room;
  const addonTournamentId = findAddonTournament(room);
  const openRebuy = (): void => {
    interactionHandler.updateRoomState({ roomId, state: { showSitOptionsModal: true } });
    tables.selectRoom(roomId);
  };
  /** He may only watch this table: the dialog opens where he sits. */
  const openAddon = (tournamentGameId: string): void => {
    const { joinedRooms, user } = model.getState();
    interactionHandler.requestTournamentAddonGetOffer(tournamentGameId);
    tables.selectRoom(findOpenTournamentRoom({ joinedRooms, tournamentGameId, userId: user.id })?.roomId ?? roomId);
  };
  return (
    <>
      {sitOptions?.rebuyOffer && (
        <ChipOfferButton label={t('RoomBar:rebuyAvailable')} icon={<RotateCcw />} onClick={openRebuy} />
      )}
      {addonTournamentId && (
        <ChipOfferButton
          hint={t('RoomBar:addonAvailable')}
          label={t('RoomBar:getAddon')}
          icon={<CirclePlus />}
          onClick={() => openAddon(addonTournamentId)}
        />
      )}
    </>
  );
}

interface ChipOfferButtonProps {
  label: string;
  /** Absent: the label. */
  hint?: string;
  icon: ReactNode;
  onClick: () => void;
}

function ChipOfferButton({ label, hint = label, icon, onClick }: ChipOfferButtonProps) {
  return (
    <Tooltip content={hint}>
      <IconButton label={label} size="small" className={styles.chipOffer} onClick={onClick}>
        {icon}
      </IconButton>
    </Tooltip>
  );
}
