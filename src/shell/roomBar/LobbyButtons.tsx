/*
 * Draws the row of buttons that lead to the lobby's sections, with a few more for some accounts.
 * The tables at the top hold what a button shows and where it leads; the component reads from the
 * app state which section is shown and tells each button whether that is its own. A click goes out
 * through `setSection`, and the mark follows the state, not the click. When the active section or
 * the width of the row changes, the marked button is scrolled back into sight.
 */
import CircleDollarSign from 'lucide-react/icons/circle-dollar-sign';
import FlaskConical from 'lucide-react/icons/flask-conical';
import Gift from 'lucide-react/icons/gift';
import House from 'lucide-react/icons/house';
import ListOrdered from 'lucide-react/icons/list-ordered';
import Spade from 'lucide-react/icons/spade';
import Trophy from 'lucide-react/icons/trophy';
import Zap from 'lucide-react/icons/zap';
import { memo, useEffect, useRef, type CSSProperties } from 'react';
import { AppSection } from '../../core/model/AppSection';
import { getSettings } from '../../core/settings';
import { useTexts } from '../../i18n';
import { classNames } from '../../ui/classNames';
import scrollRow from '../../ui/scrollRow.module.css';
import { scrollSideways } from '../../ui/scrollSideways';
import { Tooltip } from '../../ui/Tooltip';
import { useElementSize } from '../../ui/useElementSize';
import { useAppState, useInteractionHandler } from '../AppShellContext';
import { isDeveloperAccount } from '../isDeveloperAccount';
import styles from './LobbyButtons.module.css';
import { getActiveLobbySection } from './lobbySections';

interface LobbyButton {
  /** Absent: there is nothing to open yet. */
  section?: string;
  /** The key of a text, or the English that is enough for developers. */
  text: string;
  /** The icon says it all. */
  isIconOnly?: boolean;
  /**
   * Looked up with `t` like `text`, so it may be a key or plain English as well.
   */
  tooltip?: string;
  /**
   * Reaches the stylesheet as the variable `--accent`, as `highlight` does as `--highlight`.
   */
  accent: string;
  highlight: string;
  Icon: typeof House;
}

/**
 * `text` is also the React key, so no two entries may share one. The order here is the order on
 * screen. An entry without a section, such as free play, is still drawn, but its click does
 * nothing.
 */
const lobbyButtons: readonly LobbyButton[] = [
  {
    section: AppSection.LOBBY_HOME,
    text: 'RoomBar:home',
    isIconOnly: true,
    accent: '#ffffff',
    highlight: '#3b3e47',
    Icon: House,
  },
  { section: AppSection.LOBBY_AOF_FIAT, text: 'RoomBar:aof', accent: '#f52740', highlight: '#4d1320', Icon: Zap },
  {
    section: AppSection.LOBBY_TEXAS_CASH,
    text: 'RoomBar:holdem',
    accent: '#42c079',
    highlight: '#193d43',
    Icon: Spade,
  },
  {
    section: AppSection.LOBBY_TOURNAMENT,
    text: 'RoomBar:tournament',
    accent: '#5182ff',
    highlight: '#233157',
    Icon: Trophy,
  },
  {
    text: 'RoomBar:freeplay',
    tooltip: 'RoomBar:comingSoon',
    accent: '#e5c353',
    highlight: '#382d18',
    Icon: Gift,
  },
];

/**
 * Spread first in the debug entries, so a colour that an entry names itself afterwards would win.
 */
const debugColors = { accent: '#f5a623', highlight: '#4a3a1d' };

const tournamentDebugButtons: readonly LobbyButton[] = [
  {
    ...debugColors,
    section: AppSection.LOBBY_TOURNAMENT_ROOMS,
    text: 'Tourney Rooms',
    tooltip: 'Debug: Tournament Rooms',
    Icon: CircleDollarSign,
  },
  {
    ...debugColors,
    section: AppSection.LOBBY_TOURNAMENT_RANKINGS,
    text: 'Tourney Rank',
    tooltip: 'Debug: Tournament Rankings',
    Icon: ListOrdered,
  },
];

/**
 * Must stay this one object: `SectionButton` compares its button with it by identity to set the
 * navigation attribute. A copy with the same content would lose the attribute.
 */
const testBenchButton: LobbyButton = {
  ...debugColors,
  section: AppSection.GAME_ROOM_TEST_BENCH,
  text: 'GameRoom Test Bench',
  tooltip: 'Debug: Game Room Test Bench',
  Icon: FlaskConical,
};

export const LobbyButtons = memo(function LobbyButtons() {
  const t = useTexts('RoomBar');
  const username = useAppState(({ user }) => user.username);
  // The joined room in single view goes along with the section; it is undefined when none of the
  // joined rooms has that id.
  const activeSection = useAppState(({ user, joinedRooms }) =>
    getActiveLobbySection(
      user.section,
      joinedRooms.find(({ roomId }) => roomId === user.singleViewRoomId),
    ),
  );
  const buttons = useRef<HTMLElement>(null);
  // Used solely to run the effect below again when the row gets wider or narrower.
  const width = useElementSize(buttons)?.width;

  // The shown section's button stays in sight, also when open tables take the others' room.
  useEffect(() => {
    // Found by the attribute that `SectionButton` sets on the active button, so renaming it there
    // stops the scrolling here. With no active button nothing is scrolled, and `nearest` leaves a
    // button alone that is already in full sight.
    const activeButton = buttons.current?.querySelector('[aria-current]');
    activeButton?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  }, [activeSection, width]);

  return (
    <nav
      ref={buttons}
      className={classNames(scrollRow.row, styles.buttons)}
      aria-label={t('RoomBar:lobbies')}
      onWheel={scrollSideways}
    >
      {lobbyButtons.map((button) => (
        <SectionButton key={button.text} button={button} isActive={button.section === activeSection} />
      ))}
      {getDebugButtons(username).map((button) => (
        <SectionButton key={button.text} button={button} isActive={button.section === activeSection} isDebug />
      ))}
    </nav>
  );
});

function getDebugButtons(username: string): readonly LobbyButton[] {
  // A developer gets all three debug buttons, and the settings aren't asked. The array is new with
  // each call, but the buttons in it are the same objects, so the memo of `SectionButton` still
  // holds.
  if (isDeveloperAccount(username)) return [...tournamentDebugButtons, testBenchButton];
  return getSettings().tournamentDebugAccounts.includes(username) ? tournamentDebugButtons : [];
}

interface SectionButtonProps {
  button: LobbyButton;
  isActive: boolean;
  isDebug?: boolean;
}

/**
 * The memo works because `button` is a module constant and the other props are plain booleans.
 * When the shown section goes from hold'em to tournaments, props change for two buttons, and the
 * others needn't be drawn again on the row's account.
 */
const SectionButton = memo(function SectionButton({ button, isActive, isDebug }: SectionButtonProps) {
  const t = useTexts('RoomBar');
  const { setSection } = useInteractionHandler();
  const { section, isIconOnly, tooltip, accent, highlight, Icon } = button;
  const text = t(button.text);
  return (
    <Tooltip content={tooltip && t(tooltip)} side="bottom">
      <button
        type="button"
        className={classNames(styles.button, isIconOnly && styles.iconOnly, isDebug && styles.debug)}
        style={{ '--accent': accent, '--highlight': highlight } as CSSProperties}
        aria-label={isIconOnly ? text : undefined}
        aria-current={isActive ? 'page' : undefined}
        data-game-room-test-bench-navigation={button === testBenchButton || undefined}
        onClick={() => section && setSection(section)}
      >
        <Icon aria-hidden />
        {!isIconOnly && text}
      </button>
    </Tooltip>
  );
});
