import { hasText, useTexts } from '../../i18n';
import { classNames } from '../../ui/classNames';
import { formatState } from './activityTexts';
import type { GameInfoPanelProps } from './GameInfoPanel';
import styles from './HandSummary.module.css';
import { describePosition, getPlayerStatus, listSeatedPlayers, type PlayerStatus } from './seatedPlayers';

type HandSummaryProps = Omit<GameInfoPanelProps, 'activityMessages' | 'inlineTrigger'>;

const statusKeys: Record<Exclude<PlayerStatus, 'disconnected'>, string> = {
  turn: 'GameRoom:gameInfo.labels.turn',
  folded: 'PlayerSlot:folded',
  sittingOut: 'PlayerSlot:sittingOut',
  waiting: 'GameRoom:gameInfo.status.waiting',
  active: 'GameRoom:gameInfo.status.active',
};

/** The running hand in figures. */
export function HandSummary(props: HandSummaryProps) {
  const { players, activePlayerId, roomType, formatCurrency } = props;
  const t = useTexts('GameRoom', 'PlayerSlot', 'Activity');
  const isAof = roomType === 'aof';
  const findName = (userId: string | null | undefined): string | undefined =>
    players.find((player) => player.userId === userId)?.username;
  const blinds = `${formatCurrency(props.smallBlind)} / ${formatCurrency(props.bigBlind)}`;
  return (
    <div className={styles.content} tabIndex={0}>
      <dl className={styles.summary} data-game-info-summary="true">
        <Figure
          label={t('GameRoom:gameInfo.labels.round')}
          value={formatState(props.roundName, { t, hasText }) || t('GameRoom:gameInfo.status.waiting')}
        />
        <Figure label={t('GameRoom:gameInfo.labels.pot')} value={formatCurrency(props.pot)} isMoney />
        <Figure label={t('GameRoom:gameInfo.labels.turn')} value={findName(activePlayerId) ?? '—'} />
      </dl>
      <dl className={styles.details}>
        {isAof ? (
          <Figure label={t('GameRoom:gameInfo.labels.ante')} value={formatCurrency(props.ante)} />
        ) : (
          <>
            <Figure label={t('GameRoom:winnersDisplay.currentBet')} value={formatCurrency(props.currentBet)} />
            <Figure label={t('GameRoom:gameInfo.labels.blinds')} value={blinds} />
          </>
        )}
        <Figure
          label={t('GameRoom:gameInfo.labels.dealer')}
          value={findName(props.dealerId) ?? t('GameRoom:gameInfo.labels.na')}
        />
      </dl>
      <ul className={styles.players} aria-label={t('GameRoom:gameInfo.columns.player')}>
        {listSeatedPlayers(players).map((player) => {
          const status = getPlayerStatus(player, activePlayerId);
          const position = describePosition(player.userId, props, isAof);
          return (
            <li
              key={player.userId}
              className={styles.player}
              data-status={status}
              data-game-info-player-row={player.userId}
            >
              <span className={styles.position} aria-hidden={position === ''}>
                {position}
              </span>
              <span className={styles.name}>
                <b>{player.username}</b>
                <small>
                  {status === 'disconnected'
                    ? t('Activity:activity.playerLeaveDisconnect', { username: '' }).trim()
                    : t(statusKeys[status])}
                </small>
              </span>
              <Amount label={t('GameRoom:gameInfo.columns.balance')} value={formatCurrency(player.balance ?? 0)} />
              {(player.currentBet ?? 0) > 0 && (
                <Amount label={t('GameRoom:gameInfo.columns.bet')} value={formatCurrency(player.currentBet!)} isMoney />
              )}
            </li>
          );
        })}
      </ul>
    </div>
  );
}

interface FigureProps {
  label: string;
  value: string;
  isMoney?: boolean;
}

function Figure({ label, value, isMoney }: FigureProps) {
  return (
    <div className={styles.figure}>
      <dt>{label}</dt>
      <dd className={classNames(isMoney && styles.money)} title={value}>
        {value}
      </dd>
    </div>
  );
}

function Amount({ label, value, isMoney }: FigureProps) {
  return (
    <span className={styles.amount}>
      <small>{label}</small> <span className={classNames(isMoney && styles.money)}>{value}</span>
    </span>
  );
}
