/*
 * Renders the row of controls that drives the test bench's table and its detached windows. The
 * components keep no state of their own: they read what they show from the props and report a
 * click by calling a method of the store, so a control changes its look only when its parent
 * renders it with new props. Several store methods are handed over bare, as in
 * onClick={store.tileWindows}, so they must work without being called on the store object.
 */
import { Toolbar } from '@base-ui/react/toolbar';
import AppWindow from 'lucide-react/icons/app-window';
import Coins from 'lucide-react/icons/coins';
import CopyCheck from 'lucide-react/icons/copy-check';
import CopySlash from 'lucide-react/icons/copy-slash';
import Eye from 'lucide-react/icons/eye';
import EyeOff from 'lucide-react/icons/eye-off';
import LayoutGrid from 'lucide-react/icons/layout-grid';
import Timer from 'lucide-react/icons/timer';
import TimerOff from 'lucide-react/icons/timer-off';
import Trophy from 'lucide-react/icons/trophy';
import Wifi from 'lucide-react/icons/wifi';
import WifiOff from 'lucide-react/icons/wifi-off';
import { classNames } from '../../../ui/classNames';
import { isMobileLayout } from '../../../ui/isMobileLayout';
import scrollRow from '../../../ui/scrollRow.module.css';
import { scrollSideways } from '../../../ui/scrollSideways';
import { StatusBox } from '../../../ui/StatusBox';
import { Tooltip } from '../../../ui/Tooltip';
import { maximumSeats } from '../TestBenchConfiguration';
import { NO_GRID, testBenchGridOptions } from '../testBenchGridOptions';
import { testBenchStreetOptions } from '../testBenchStreetOptions';
import type { TestBenchSurfaceState, TestBenchSurfaceStore } from '../TestBenchSurfaceStore';
import styles from './GameRoomTestBenchControls.module.css';
import { TestBenchButton } from './TestBenchButton';
import { TestBenchSeatSelect } from './TestBenchSeatSelect';
import { TestBenchSelect } from './TestBenchSelect';
import { TestBenchToggleButton } from './TestBenchToggleButton';

/**
 * Each number becomes a button and goes to store.spawnWindows as it is. It is also the React key,
 * so no value may stand here twice. testBenchWindowId knows indexes 0 to 8 only, so a count above
 * 9 would have no ID for its last window.
 */
const spawnCounts = [4, 6, 9];

interface ControlsProps {
  state: TestBenchSurfaceState;
  /** What the controls change. */
  store: TestBenchSurfaceStore;
}

interface GameRoomTestBenchControlsProps extends ControlsProps {
  /**
   * True hides the buttons that open further windows and marks the outer element for the
   * stylesheet. The button that tiles windows doesn't depend on it.
   */
  isDetached: boolean;
  /**
   * Shown as it is; above zero it also turns the last window button from "Open one" into "Focus
   * first".
   */
  openWindowCount: number;
}

/** The toolbar over the bench's table. */
export function GameRoomTestBenchControls(props: GameRoomTestBenchControlsProps) {
  const { state, store, isDetached, openWindowCount } = props;
  // With || undefined a false flag leaves its data attribute out altogether. React would otherwise
  // write data-detached="false", which a selector for the mere presence of the attribute still
  // matches.
  return (
    <div className={styles.place} data-detached={isDetached || undefined} data-mobile={isMobileLayout || undefined}>
      <div className={styles.panel}>
        <Toolbar.Root
          className={classNames(scrollRow.row, styles.toolbar)}
          aria-label="GameRoom Test Bench controls"
          data-testid="game-room-test-bench-controls"
          onWheel={scrollSideways}
        >
          <HandChoice state={state} store={store} />
          <VisibilityToggles state={state} store={store} />
          <Simulations state={state} store={store} />
          <Selects state={state} store={store} />
          <StreetButtons state={state} store={store} />
          {!isDetached && !isMobileLayout && <WindowButtons store={store} openWindowCount={openWindowCount} />}
          {!isMobileLayout && (
            <TestBenchButton label="Tile detached windows in a grid" onClick={store.tileWindows}>
              <LayoutGrid />
            </TestBenchButton>
          )}
        </Toolbar.Root>
      </div>
      {state.popupMessage && (
        <StatusBox severity="warning" className={styles.message}>
          {state.popupMessage}
        </StatusBox>
      )}
    </div>
  );
}

/**
 * The state alone decides which button is pressed, so clicking the pressed one calls the store
 * again with the same value. The mode's key is 'river' for both variants and only the caption
 * differs: 'aof' with 'river' reads Runout.
 */
function HandChoice({ state: { variant, mode }, store }: ControlsProps) {
  return (
    <>
      <Toolbar.Group className={styles.group} aria-label="Test-bench poker variant">
        <TestBenchButton pressed={variant === 'texas'} onClick={() => store.changeVariant('texas')}>
          Texas
        </TestBenchButton>
        <TestBenchButton pressed={variant === 'aof'} onClick={() => store.changeVariant('aof')}>
          AOF
        </TestBenchButton>
      </Toolbar.Group>
      <Toolbar.Group className={styles.group} aria-label="GameRoom test-bench mode">
        <TestBenchButton pressed={mode === 'river'} onClick={() => store.changeMode('river')}>
          {variant === 'aof' ? 'Runout' : 'River'}
        </TestBenchButton>
        <TestBenchButton pressed={mode === 'showdown'} onClick={() => store.changeMode('showdown')}>
          Showdown
        </TestBenchButton>
      </Toolbar.Group>
    </>
  );
}

/**
 * Each toggle calls its store method with the opposite of isActive. playerCards is no boolean, so
 * it is compared with 'revealed' and any other value counts as off, yet changePlayerCards is
 * called with a boolean: a click while the hands are revealed passes false.
 */
function VisibilityToggles({ state, store }: ControlsProps) {
  // The last toggle shows the crossed-out icon while it is active, the reverse of the eye and the
  // timer, because its active state is the one that displays the offline marks.
  return (
    <div className={styles.buttons}>
      <TestBenchToggleButton
        label="Reveal all player hands"
        isActive={state.playerCards === 'revealed'}
        activeTooltip="All hands visible — click for private table view"
        inactiveTooltip="Private table view — click to reveal all hands"
        ActiveIcon={Eye}
        InactiveIcon={EyeOff}
        onChange={store.changePlayerCards}
      />
      <TestBenchToggleButton
        label="Simulate player turn and room highlight"
        isActive={state.heroTurnActive}
        activeTooltip="Player turn highlight on — click to disable"
        inactiveTooltip="Player turn highlight off — click to enable"
        ActiveIcon={Timer}
        InactiveIcon={TimerOff}
        onChange={store.changeHeroTurn}
      />
      <TestBenchToggleButton
        label="Show all table cards"
        isActive={state.tableCardsVisible}
        activeTooltip="All table cards visible — click to hide them"
        inactiveTooltip="All table cards hidden — click to show them"
        ActiveIcon={CopyCheck}
        InactiveIcon={CopySlash}
        onChange={store.changeTableCards}
      />
      <TestBenchToggleButton
        label="Show disconnected and sitting-out indicators"
        isActive={state.playerStatusIndicatorsVisible}
        activeTooltip="Offline and Sit Out indicators visible — click to hide them"
        inactiveTooltip="Player status indicators hidden — click to show them"
        ActiveIcon={WifiOff}
        InactiveIcon={Wifi}
        onChange={store.changeStatusIndicators}
      />
    </div>
  );
}

/**
 * The variant only words the tooltips; the store isn't told it with the click. TestBenchButton
 * passes onClick straight to the toolbar's button, so settleHand and placeForcedBets get the click
 * event as an argument although the type hides it. An optional parameter added to one of them
 * would be filled with that event.
 */
function Simulations({ state: { variant }, store }: ControlsProps) {
  const isAof = variant === 'aof';
  return (
    <div className={styles.buttons}>
      <TestBenchButton
        label="Simulate tied winners, side-pot award, and unmatched return"
        tooltip={`Simulate the legal three-way all-in settlement on the ${isAof ? 'AoF' : 'Texas'} table`}
        onClick={store.settleHand}
      >
        <Trophy />
        Win
      </TestBenchButton>
      <TestBenchButton
        label="Simulate blind and ante placement"
        tooltip={`Replay ${isAof ? 'antes' : 'small and big blinds'} through the production chip-placement effect`}
        onClick={store.placeForcedBets}
      >
        <Coins />
        Bets
      </TestBenchButton>
    </div>
  );
}

/**
 * Seats are kept for each variant: maximum and value are both looked up by the current one, so a
 * change of variant shows that variant's own count. changeSeats gets the count alone.
 */
function Selects({ state: { variant, occupiedSeats, grid }, store }: ControlsProps) {
  // Used only when a grid is shown. The check below compares identity, so the state has to hold
  // the NO_GRID object itself; a copy with equal fields would be described by its columns and
  // rows.
  const gridTooltip = `Showing ${grid.columns} columns × ${grid.rows} rows`;
  // The grid select reports a string, which is looked up among the options with strict equality to
  // get the whole option back. A value that matches none of them ends as NO_GRID.
  return (
    <div className={styles.buttons}>
      <TestBenchSeatSelect
        maximum={maximumSeats[variant]}
        value={occupiedSeats[variant]}
        onChange={store.changeSeats}
      />
      <TestBenchSelect
        text="Grid"
        label="Alignment grid"
        tooltip={grid === NO_GRID ? 'Alignment grid is hidden' : gridTooltip}
        options={testBenchGridOptions}
        value={grid.value}
        onChange={(value) => store.changeGrid(testBenchGridOptions.find((option) => option.value === value) ?? NO_GRID)}
      />
    </div>
  );
}

/**
 * The pressed street is found by the number of community cards alone. A count that belongs to no
 * option leaves all buttons unpressed, and two options with the same count would look pressed
 * together.
 */
function StreetButtons({ state, store }: ControlsProps) {
  return (
    <Toolbar.Group className={styles.group} aria-label="Animate community cards by street">
      {testBenchStreetOptions.map(({ name, label, shortLabel, cardCount }) => (
        <TestBenchButton
          key={name}
          label={`Animate to ${label}`}
          pressed={state.communityCardCount === cardCount}
          onClick={() => store.dealStreet(cardCount)}
        >
          {shortLabel}
        </TestBenchButton>
      ))}
    </Toolbar.Group>
  );
}

/**
 * One tooltip surrounds the whole spawn group. The buttons in it set their own tooltip prop
 * because without it TestBenchButton would take the label for one.
 */
function WindowButtons({ store, openWindowCount }: Pick<GameRoomTestBenchControlsProps, 'store' | 'openWindowCount'>) {
  // Changes only the label and the highlight: 0 gives "Open one", 1 or more gives "Focus first".
  // The click calls the same store.openWindow in both cases, so the choice between opening and
  // focusing isn't made here.
  const isAnyOpen = openWindowCount > 0;
  return (
    <>
      <span className={styles.count}>{openWindowCount} open</span>
      <Tooltip content="Open and grid-tile detached design tables" side="bottom">
        <Toolbar.Group className={styles.group} aria-label="Spawn detached GameRoom test benches">
          {spawnCounts.map((count) => (
            <TestBenchButton
              key={count}
              label={`Spawn ${count} detached GameRoom test benches`}
              tooltip=""
              onClick={() => store.spawnWindows(count)}
            >
              {count}×
            </TestBenchButton>
          ))}
        </Toolbar.Group>
      </Tooltip>
      <TestBenchButton
        label={`${isAnyOpen ? 'Focus first' : 'Open one'} detached GameRoom test bench`}
        highlighted={isAnyOpen}
        onClick={store.openWindow}
      >
        <AppWindow />
      </TestBenchButton>
    </>
  );
}
