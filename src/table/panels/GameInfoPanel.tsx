import { Popover } from '@base-ui/react/popover';
import ScrollText from 'lucide-react/icons/scroll-text';
import X from 'lucide-react/icons/x';
import { createContext, memo, useContext, useMemo, useState } from 'react';
import { useTexts } from '../../i18n';
import type { ActivityMessage, RoomPlayer } from '../../protocol/room';
import { classNames } from '../../ui/classNames';
import { IconButton } from '../../ui/IconButton';
import { Tab, TabList, TabPanel, Tabs } from '../../ui/Tabs';
import { Tooltip } from '../../ui/Tooltip';
import { usePrefersReducedMotion } from '../../ui/useMediaQueryMatch';
import { useWindowContext, WindowContext } from '../../ui/WindowContext';
import { ActivityList } from './ActivityList';
import { orderActivityMessages } from './activityOrder';
import styles from './GameInfoPanel.module.css';
import { HandSummary } from './HandSummary';

export interface GameInfoPanelProps {
  players: readonly RoomPlayer[];
  pot: number;
  currentBet: number;
  roundName: string | null | undefined;
  activePlayerId: string | null | undefined;
  dealerId: string | null | undefined;
  bigBlindId: string | null | undefined;
  smallBlindId: string | null | undefined;
  bigBlind: number;
  smallBlind: number;
  ante: number;
  /** "texas" or "aof". */
  roomType: string;
  formatCurrency: (amount: number) => string;
  /** Keep the list itself while it has no new line: another list is news. */
  activityMessages: readonly ActivityMessage[];
  /** The trigger stands in the flow of its place instead of in the corner of the window. */
  inlineTrigger: boolean;
  /** The player sizes a bet: the open log leaves the buttons for it free. */
  makesRoom?: boolean;
}

type GameInfoTab = 'activity' | 'gameInfo';

/** Changes with every event of the table, and reaches only what is on the screen. */
const GameInfoContext = createContext<GameInfoPanelProps | null>(null);

/** The table's log and the running hand in figures, behind a button in the corner. */
export const GameInfoPanel = memo(function GameInfoPanel(props: GameInfoPanelProps) {
  const { activityMessages, inlineTrigger, makesRoom } = props;
  const [isOpen, setIsOpen] = useState(false);
  const [seen, setSeen] = useState(activityMessages);
  const hasNews = activityMessages !== seen;
  if (isOpen && hasNews) setSeen(activityMessages);
  return (
    <GameInfoContext value={props}>
      <InfoPopover
        isOpen={isOpen}
        setIsOpen={setIsOpen}
        hasNews={hasNews}
        inlineTrigger={inlineTrigger}
        makesRoom={makesRoom}
      />
    </GameInfoContext>
  );
});

interface InfoPopoverProps extends Pick<GameInfoPanelProps, 'inlineTrigger' | 'makesRoom'> {
  isOpen: boolean;
  setIsOpen: (isOpen: boolean) => void;
  hasNews: boolean;
}

const InfoPopover = memo(function InfoPopover(props: InfoPopoverProps) {
  const { isOpen, setIsOpen, hasNews, inlineTrigger, makesRoom } = props;
  const t = useTexts('GameRoom');
  const surface = useWindowContext();
  const isDetached = useContext(WindowContext) !== null;
  const isStill = usePrefersReducedMotion();
  const [tab, setTab] = useState<GameInfoTab>('activity');
  const name = t('GameRoom:gameInfo.tabs.gameInfo');
  const activityName = t('GameRoom:gameInfo.tabs.activity');
  const corner = { getBoundingClientRect: () => new DOMRect(...placeOfPanel(surface.window), 0, 0) };
  return (
    <Popover.Root open={isOpen} onOpenChange={setIsOpen}>
      <div
        className={classNames(styles.trigger, !inlineTrigger && styles.corner)}
        data-open={isOpen}
        data-detached={isDetached}
      >
        <Tooltip content={name} side="right" disabled={isOpen}>
          <Popover.Trigger
            render={
              <IconButton label={hasNews ? `${name}: ${activityName}` : name} className={styles.button}>
                <ScrollText aria-hidden />
                {hasNews && <span className={styles.news} />}
              </IconButton>
            }
          />
        </Tooltip>
      </div>
      <Popover.Portal container={surface.overlays}>
        <Popover.Positioner
          className={styles.place}
          data-makes-room={makesRoom || undefined}
          anchor={corner}
          side="top"
          align="start"
          sideOffset={0}
          collisionPadding={8}
        >
          <Popover.Popup
            className={styles.panel}
            aria-label={name}
            data-game-info-panel="true"
            data-motion="slide-from-left"
            data-reduced-motion={isStill}
            data-detached={isDetached}
          >
            <Tabs value={tab} onChange={setTab}>
              <div className={styles.head}>
                <TabList label={name} className={styles.tabs}>
                  <Tab value="activity">{activityName}</Tab>
                  <Tab value="gameInfo">{name}</Tab>
                </TabList>
                <Popover.Close
                  render={
                    <IconButton label={t('GameRoom:gameInfo.close')} size="small">
                      <X aria-hidden />
                    </IconButton>
                  }
                />
              </div>
              <TabPanel value="activity" data-game-info-content="activity">
                <LatestActivity />
              </TabPanel>
              <TabPanel value="gameInfo" data-game-info-content="gameInfo">
                <CurrentHand />
              </TabPanel>
            </Tabs>
          </Popover.Popup>
        </Popover.Positioner>
      </Popover.Portal>
    </Popover.Root>
  );
});

function LatestActivity() {
  const { activityMessages, formatCurrency } = useContext(GameInfoContext)!;
  const entries = useMemo(() => orderActivityMessages(activityMessages), [activityMessages]);
  return <ActivityList entries={entries} formatCurrency={formatCurrency} />;
}

function CurrentHand() {
  return <HandSummary {...useContext(GameInfoContext)!} />;
}

const NARROW_WINDOW_PX = 440;

/** Its lower left corner. */
function placeOfPanel({ innerWidth, innerHeight }: Window): [x: number, y: number] {
  return innerWidth <= NARROW_WINDOW_PX ? [8, innerHeight - 60] : [16, innerHeight - 72];
}
