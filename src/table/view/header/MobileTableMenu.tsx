/*
 * Draws a table's header on a telephone: a popover menu with most of the actions, and beside it
 * the buttons for throwables, sound, additional actions and appearance. Whether the menu is open
 * is held here, so that an entry can close it before it acts. What an entry then does lies with
 * the table's requests, its model or the caller. The mute button keeps its own memory of the
 * volume, apart from the table.
 */
import MenuIcon from 'lucide-react/icons/menu';
import Volume2 from 'lucide-react/icons/volume-2';
import VolumeX from 'lucide-react/icons/volume-x';
import { useState, type ReactNode } from 'react';
import { useTexts } from '../../../i18n';
import { getSoundVolume, isSoundMuted, setSoundMuted, setSoundVolume } from '../../../sound';
import { Button } from '../../../ui/Button';
import { IconButton } from '../../../ui/IconButton';
import { Popover } from '../../../ui/Popover';
import { useRest } from '../../../ui/presses';
import { AudioPresetMenu } from './AudioPresetMenu';
import { HeaderButton } from './HeaderButton';
import type { LiveTable } from '../LiveTable';
import styles from './MobileTableMenu.module.css';
import { hasSeatOptions, PreActions } from '../PlayerControls';
import { isAutoActionsEnabled } from '../../controls/preActionRules';
import { hasWishes } from '../../picture/tableWishes';
import { SeatWishes } from '../SeatWishes';
import { HeaderActions } from './TableHeader';
import { ThrowableToggle } from '../TableThrowing';

/**
 * Used on unmuting when no earlier volume is remembered.
 */
const DEFAULT_VOLUME = 0.7;

interface MobileTableMenuProps {
  table: LiveTable;
  /**
   * False disables the entry for leaving and swaps its label for the reason.
   */
  canLeave: boolean;
  onShowTournament: () => void;
  appearanceMenu: ReactNode;
}

/** On a telephone most of what the header holds stands in a menu. */
export function MobileTableMenu({ table, canLeave, onShowTournament, appearanceMenu }: MobileTableMenuProps) {
  const { props, state, model, throwables, viewer } = table;
  const { isTournamentTable } = props.roomState;
  const { requests } = model;
  const t = useTexts('GameRoom');
  const [isOpen, setIsOpen] = useState(false);
  // What stands below the pre-actions moves up when they go.
  const comingHands = useRest(String(isAutoActionsEnabled(props.roomState, viewer)));
  // A tournament table gets no sit-out here, whatever hasSeatOptions says. The block for coming
  // hands can still appear, if the player has wishes.
  const offersSitOut = hasSeatOptions(table) && !isTournamentTable;
  // Wraps an action into a click handler. The menu closes first, then act runs without arguments,
  // so the click event never reaches a request as if it were a parameter.
  const closing = (act: () => void) => () => {
    setIsOpen(false);
    act();
  };
  return (
    <header className={styles.header}>
      <Popover
        label={t('GameRoom:header.menu')}
        align="start"
        open={isOpen}
        onOpenChange={setIsOpen}
        className={styles.menu}
        trigger={
          <IconButton
            className={styles.menuButton}
            label={t(isOpen ? 'GameRoom:header.closeMenu' : 'GameRoom:header.openMenu')}
            variant="filled"
          >
            <MenuIcon />
          </IconButton>
        }
      >
        {isTournamentTable && (
          <>
            <Button variant="quiet" onClick={closing(requests.handleTournamentLobbyClick)}>
              {t('GameRoom:menu.openTournamentLobby')}
            </Button>
            <Button variant="quiet" onClick={closing(onShowTournament)}>
              {t('GameRoom:tournamentExtraInfo.tournamentInfo')}
            </Button>
          </>
        )}
        <Button variant="quiet" disabled={props.isDetached} onClick={closing(requests.handleSwitchToLobby)}>
          {t('GameRoom:menu.goToLobby')}
        </Button>
        <Button variant="quiet" disabled={!viewer.isSeated || isTournamentTable} onClick={closing(requests.askToStand)}>
          {t(isTournamentTable ? 'GameRoom:tooltips.cantStandUpTournament' : 'GameRoom:tooltips.standUp')}
        </Button>
        <Button variant="quiet" disabled={!canLeave} onClick={closing(requests.requestToLeave)}>
          {t(canLeave ? 'GameRoom:tooltips.leaveTable' : 'GameRoom:tooltips.cantLeaveTournament')}
        </Button>
        <Button variant="quiet" disabled={state.lastResults === null} onClick={closing(model.handlePinToggle)}>
          {t('GameRoom:tooltips.handResults')}
        </Button>
        {props.DebugPanel && (
          <Button variant="quiet" onClick={closing(model.toggleDebugPanel)}>
            {t('GameRoom:menu.debugInfo')}
          </Button>
        )}
        {(offersSitOut || hasWishes(table.picture.wishes, props.userState.id)) && (
          <div ref={comingHands} className={styles.comingHands}>
            <PreActions table={table} isInMenu />
            <SeatWishes
              playerId={props.userState.id}
              roomType={props.roomState.type}
              wishes={table.picture.wishes}
              requests={requests}
              offersSitOut={offersSitOut}
              offersTopUp={false}
            />
          </div>
        )}
      </Popover>
      <ThrowableToggle throwables={throwables} />
      <MuteToggle />
      <AudioPresetMenu manager={model.audioPresetManager} />
      <HeaderActions actions={props.additionalHeaderActions ?? []} />
      {appearanceMenu}
    </header>
  );
}

function MuteToggle() {
  const t = useTexts('GameRoom');
  // A volume of 0 counts as muted too, so that the button doesn't promise sound where none can be
  // heard. Read once, on mounting.
  const [isMuted, setIsMuted] = useState(() => isSoundMuted() || getSoundVolume() === 0);
  // Null while nothing is remembered, which is so at the start and after each unmuting.
  const [volumeBefore, setVolumeBefore] = useState<number | null>(null);
  // With a volume of 0.4, one press remembers 0.4 and sets 0, and the next sets 0.4 again and
  // forgets it. If the volume was already 0 on mounting, nothing is remembered and the first press
  // gives 0.7.
  const toggle = (): void => {
    if (isMuted) {
      setSoundVolume(volumeBefore ?? DEFAULT_VOLUME);
      setVolumeBefore(null);
    } else {
      // The volume has to be read before it is set to 0, or there would be nothing left to
      // remember. If it is 0 already, the older value is kept.
      setVolumeBefore(getSoundVolume() || volumeBefore);
      setSoundVolume(0);
    }
    // The flag is switched along with the volume, because either of them alone makes the button
    // start as muted. Both lines see the isMuted of this render, so the sound and the button get
    // the same new value.
    setSoundMuted(!isMuted);
    setIsMuted(!isMuted);
  };
  const label = t(isMuted ? 'GameRoom:header.unmute' : 'GameRoom:header.mute');
  return (
    <HeaderButton label={label} pressed={isMuted} onClick={toggle}>
      {isMuted ? <VolumeX /> : <Volume2 />}
    </HeaderButton>
  );
}
