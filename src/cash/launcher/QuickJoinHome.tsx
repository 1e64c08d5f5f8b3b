/*
 * Draws the start view of the launcher panel: the result of a declined offer, what bars access,
 * the open quick joins and a card for each game. Pools and participations come down as props,
 * while sign-in, connection and funding are read from the quick join context. The view changes
 * nothing itself: choices and results go up through the callbacks, and the parent decides what is
 * shown next.
 */
import Zap from 'lucide-react/icons/zap';
import type { QuickJoinParticipation } from '../../core/model/cashState';
import { t, useLoadedTexts } from '../../i18n';
import { StatusBox } from '../../ui/StatusBox';
import { StorageFaults } from '../buyIn/StorageFaults';
import type { PoolRoom } from '../buyIn/stakes';
import { useCashQuickJoin, type CashQuickJoin } from '../context/CashQuickJoinContext';
import type { QuickJoinPool } from '../context/groupQuickJoinPools';
import { quickJoinRecoveryFeature } from '../quickJoinRecoveryFeature';
import { CASH_FUNDING_NOTICE_MESSAGES } from '../vocabulary/fundingNotice';
import { LEAVE_POOL_FAILED_MESSAGE } from '../vocabulary/quickJoinTexts';
import { QuickJoinGameCard } from './QuickJoinGameCard';
import styles from './QuickJoinHome.module.css';
import { QuickJoinParticipationStatus } from './QuickJoinParticipationStatus';
import { quickJoinGames, type QuickJoinGame } from '../quickJoinGames';

interface QuickJoinHomeProps {
  pools: readonly QuickJoinPool[];
  /** What the player has not settled yet. */
  participations: readonly QuickJoinParticipation[];
  /**
   * Null until an offer has been answered; then true if it was declined and false if that failed.
   */
  leaveResult: boolean | null;
  onLeaveResult: (isDone: boolean) => void;
  onChoose: (game: QuickJoinGame, room: PoolRoom) => void;
  onReview: (room: PoolRoom, requestId: string) => void;
}

/** What is under way, and the games to choose from. */
export function QuickJoinHome({ pools, leaveResult, onChoose, ...props }: QuickJoinHomeProps) {
  useLoadedTexts('Cash');
  const joins = useCashQuickJoin();
  // Null means that nothing stands in the way; a text is shown as a warning and also makes the
  // content focusable.
  const access = describeAccess(joins);
  // The cards are drawn even when there are no pools. Each filter then gives an empty list, for
  // which a card counts no buy-ins and shows itself as unavailable.
  return (
    <>
      <header className={styles.head}>
        <span className={styles.icon}>
          <Zap aria-hidden />
        </span>
        <div>
          <h2 className={styles.title}>{t('Cash:actions.quickJoin')}</h2>
          <p className={styles.tagline}>{t('Cash:launcher.tagline')}</p>
        </div>
      </header>
      {/* Where no button in it can be pressed, the keyboard needs another way to scroll it. */}
      <div className={styles.content} tabIndex={access || joins.fundingBlocked ? 0 : undefined}>
        {leaveResult !== null && (
          <StatusBox severity={leaveResult ? 'info' : 'warning'}>
            {t(leaveResult ? 'Cash:launcher.declined' : LEAVE_POOL_FAILED_MESSAGE)}
          </StatusBox>
        )}
        {access && <StatusBox severity="warning">{access}</StatusBox>}
        {joins.authenticated && <OpenQuickJoins pools={pools} {...props} />}
        {pools.length === 0 && <p className={styles.empty}>{t('Cash:launcher.noPools')}</p>}
        {quickJoinGames.map((game) => (
          <QuickJoinGameCard
            key={game.type}
            gameType={game.type}
            label={t(game.textKey)}
            pools={pools.filter(({ room }) => room.type === game.type)}
            onChoose={(room) => onChoose(game, room)}
          />
        ))}
      </div>
    </>
  );
}

/**
 * Matches the props that are left after QuickJoinHome has taken out the two it uses itself. A prop
 * added there reaches OpenQuickJoins through the spread unless it is taken out too.
 */
type OpenQuickJoinsProps = Omit<QuickJoinHomeProps, 'leaveResult' | 'onChoose'>;

function OpenQuickJoins({ pools, participations, onReview, onLeaveResult }: OpenQuickJoinsProps) {
  const { fundingNotice } = useCashQuickJoin();
  // A request id can be empty, for a seat that no request explains, so the room id then serves as
  // key. The room is looked up by pool and is undefined once that pool is no longer listed, which
  // the status component allows for.
  return (
    <section className={styles.open} aria-label={t('Cash:launcher.joins')}>
      {fundingNotice && (
        <StatusBox severity={fundingNotice === 'checking' ? 'info' : 'warning'}>
          {t(CASH_FUNDING_NOTICE_MESSAGES[fundingNotice])}
        </StatusBox>
      )}
      <StorageFaults />
      {participations.map((participation) => (
        <QuickJoinParticipationStatus
          key={participation.requestId || participation.roomId}
          participation={participation}
          room={pools.find(({ room }) => room.quickJoinGroupId === participation.quickJoinGroupId)?.room}
          onReview={onReview}
          onLeaveResult={onLeaveResult}
        />
      ))}
    </section>
  );
}

/**
 * The first obstacle wins, so the order matters: a signed-out player without a connection is told
 * to sign in, not to wait for the link.
 */
function describeAccess({ authenticated, connected, discoveryAvailable }: CashQuickJoin): string | null {
  if (!authenticated) return t('Cash:access.signIn');
  if (!connected) return t('Cash:access.reconnect');
  // While the recovery feature is off, unavailable discovery is not mentioned; the last text needs
  // the feature on and discovery away.
  if (discoveryAvailable || !quickJoinRecoveryFeature.ENABLED) return null;
  return t('Cash:access.discoveryAway');
}
