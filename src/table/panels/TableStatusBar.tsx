import X from 'lucide-react/icons/x';
import { memo, useEffect, useState, type ReactNode } from 'react';
import { getIconForType, getVariantForType } from '../../core/controller/notificationKinds';
import { formatLongCountdown } from '../../figures/clock';
import { formatTimeToStart } from '../../figures/durations';
import { useTexts, type TextValues } from '../../i18n';
import { classNames } from '../../ui/classNames';
import { IconButton } from '../../ui/IconButton';
import { isMobileLayout } from '../../ui/isMobileLayout';
import { Tooltip } from '../../ui/Tooltip';
import { usePrefersReducedMotion } from '../../ui/useMediaQueryMatch';
import { useRoomAmongNotices } from '../../ui/useRoomAmongNotices';
import { useDeadlineCountdown, useSecondsCountdown } from '../countdown';
import { usePresenceWithExit } from '../surface/usePresenceWithExit';
import type { TableReactionStatus } from '../throwables/TableThrowables';
import { StatusBarFrame } from './StatusBarFrame';
import styles from './TableStatusBar.module.css';
import { resolveTableStatus, resolveTournamentPause, type StatusNotice, type TableStatusMessage } from './tableStatus';

/** A throw's notice is on its way out before the table forgets it. */
const REACTION_DURATION_MS = 2200;
const SLIDE_MS = 400;

export interface TableStatusBarProps {
  /** How the player came out of the tournament, until he has closed it. */
  eliminationNotice?: string | null;
  onEliminationRead: () => void;
  isTableClosed: boolean;
  isTournamentStarting: boolean;
  isPausedForTableOperation?: boolean;
  tournamentExtraInformation: Record<string, unknown> | null | undefined;
  /** Seconds. */
  gameStartingIn: number | null | undefined;
  notification: StatusNotice | null;
  tableReactionStatus: TableReactionStatus | null;
}

/** What the table waits for, or has just been told, at the upper edge of the table. */
export const TableStatusBar = memo(function TableStatusBar(props: TableStatusBarProps) {
  const { isTableClosed, isTournamentStarting, isPausedForTableOperation = false, notification } = props;
  const pause = resolveTournamentPause(isPausedForTableOperation, props.tournamentExtraInformation);
  const status = resolveTableStatus({
    eliminationNotice: props.eliminationNotice,
    isTableClosed,
    isTournamentStarting,
    pause,
    pauseSeconds: useDeadlineCountdown(pause?.endsAt),
    gameSeconds: useSecondsCountdown(props.gameStartingIn, !isTableClosed && !pause),
    notification,
    reaction: useBriefly(props.tableReactionStatus, REACTION_DURATION_MS),
  });
  const { rendered, isExiting } = usePresenceWithExit(status, SLIDE_MS, '');
  const isCounting = status !== null && 'seconds' in status;
  useRoomAmongNotices('data-table-speaks', isMobileLayout && rendered !== null && !isExiting);
  return (
    <div
      className={classNames(styles.place, isMobileLayout && styles.mobile)}
      aria-live={isCounting ? 'off' : 'polite'}
    >
      {rendered && (
        <div className={styles.strip} data-leaving={isExiting || undefined}>
          <Message status={rendered} onEliminationRead={props.onEliminationRead} />
        </div>
      )}
    </div>
  );
});

interface MessageProps {
  status: TableStatusMessage;
  onEliminationRead: () => void;
}

function Message({ status, onEliminationRead }: MessageProps) {
  const t = useTexts('GameRoom');
  switch (status.kind) {
    case 'elimination':
      return <Notice message={status.message} type="TOURNAMENT_ELIMINATED" onClose={onEliminationRead} />;
    case 'notice':
      return <Notice {...status.notice} />;
    case 'reaction':
      return <Reaction {...status.reaction} />;
    case 'closed':
      return (
        <Announcement hue={334} icon={<Icon source="./images/notification/error.svg" />}>
          {t('GameRoom:statusBar.tableClosed')}
        </Announcement>
      );
    case 'gameStarting':
      return (
        <Announcement hue={343} icon={<TurningCircle />}>
          {t('GameRoom:statusBar.gameStartingIn', { count: status.seconds })}
        </Announcement>
      );
    default: {
      const { hue, icon, key, keyWithTime } = waitingLooks[status.kind];
      const { seconds } = status;
      return (
        <Announcement hue={hue} icon={<Icon source={`./images/notification/tournament-${icon}.svg`} />}>
          {seconds === null ? t(key) : t(keyWithTime, describeTime(seconds))}
        </Announcement>
      );
    }
  }
}

const waitingLooks = {
  addonBreak: {
    hue: 350,
    icon: 'pause',
    key: 'GameRoom:statusBar.addonBreak',
    keyWithTime: 'GameRoom:statusBar.addonBreakCountdown',
  },
  scheduledBreak: {
    hue: 340,
    icon: 'pause',
    key: 'GameRoom:statusBar.tournamentBreak',
    keyWithTime: 'GameRoom:statusBar.tournamentBreakCountdown',
  },
  starting: {
    hue: 352,
    icon: 'trophy',
    key: 'GameRoom:statusBar.tournamentStartingSoon',
    keyWithTime: 'GameRoom:statusBar.tournamentStartingCountdown',
  },
} as const;

/** A break says `time`, a start `remaining`. */
function describeTime(seconds: number): TextValues {
  return { time: formatLongCountdown(seconds), remaining: formatTimeToStart(seconds) };
}

function Announcement({ hue, icon, children }: { hue: number; icon: ReactNode; children: ReactNode }) {
  return (
    <StatusBarFrame hue={hue} icon={icon}>
      <p className={styles.announcement}>{children}</p>
    </StatusBarFrame>
  );
}

const statusBarHueByVariant = { default: 343, info: 343, success: 352, warning: 343, error: 334 } as const;

/** With `onClose` it stays until the player closes it. */
function Notice({ message, type = 'SYSTEM_INFO', onClose }: StatusNotice & { onClose?: () => void }) {
  const t = useTexts();
  const kind = type.toUpperCase();
  const variant = getVariantForType(kind);
  const source = getIconForType(kind) ?? `./images/notification/${variant}.svg`;
  const icon = variant === 'info' ? <TurningCircle /> : <Icon source={source} />;
  return (
    <StatusBarFrame hue={statusBarHueByVariant[variant]} icon={icon}>
      <Tooltip content={message}>
        <p className={styles.notice}>{message}</p>
      </Tooltip>
      {onClose && (
        <IconButton label={t('actions.close')} size="small" className={styles.close} onClick={onClose}>
          <X />
        </IconButton>
      )}
    </StatusBarFrame>
  );
}

function Reaction({ sourceUsername, targetUsername, reactionLabel, reactionAssetUrl }: TableReactionStatus) {
  const t = useTexts('GameRoom');
  const text = t('GameRoom:statusBar.reactionThrown', { source: sourceUsername, target: targetUsername });
  const [before = '', after = ''] = text.split('{icon}').map((part) => part.trim());
  const image = <img className={styles.throwable} src={reactionAssetUrl} alt={reactionLabel} draggable={false} />;
  return (
    <StatusBarFrame hue={338} icon={<img className={styles.throwable} src={reactionAssetUrl} alt="" />}>
      <Tooltip content={text.replace('{icon}', reactionLabel)}>
        <p className={styles.reaction} dir="auto">
          {before && <span>{before}</span>} {image} {after && <span>{after}</span>}
        </p>
      </Tooltip>
    </StatusBarFrame>
  );
}

function Icon({ source }: { source: string }) {
  return <img className={styles.icon} src={source} alt="" draggable={false} />;
}

function TurningCircle() {
  if (usePrefersReducedMotion()) return <Icon source="./images/notification/info.svg" />;
  return <img className={styles.circle} src="./images/velmora-emojis/vlmcircle.gif" alt="" draggable={false} />;
}

/** The value for a while from when it comes, then null. */
function useBriefly<T>(value: T | null, durationMs: number): T | null {
  const [past, setPast] = useState<T | null>(null);
  useEffect(() => {
    if (value === null) return undefined;
    const timer = setTimeout(() => setPast(value), durationMs);
    return () => clearTimeout(timer);
  }, [value, durationMs]);
  return value === past ? null : value;
}
