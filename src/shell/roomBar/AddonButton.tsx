import CirclePlus from 'lucide-react/icons/circle-plus';
import { useTexts } from '../../i18n';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { IconButton } from '../../ui/IconButton';
import { Tooltip } from '../../ui/Tooltip';
import { useInteractionHandler } from '../AppShellContext';
import styles from './RoomTab.module.css';
import { findAddonTournament } from './tournamentRooms';

/** There while the tournament sells its add-on. */
export function AddonButton({ room }: { room: IJoinedRoomState }) {
  const t = useTexts('RoomBar');
  const { requestTournamentAddonGetOffer } = useInteractionHandler();
  const tournamentId = findAddonTournament(room);
  if (!tournamentId) return null;
  return (
    <Tooltip content={t('RoomBar:addonAvailable')}>
      <IconButton
        label={t('RoomBar:getAddon')}
        size="small"
        className={styles.addon}
        onClick={() => requestTournamentAddonGetOffer(tournamentId)}
      >
        <CirclePlus />
      </IconButton>
    </Tooltip>
  );
}
