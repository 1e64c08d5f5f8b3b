/*
 * Draws one game's card in the launcher, with its number of buy-in options, its players and a
 * button that leads to the buy-in form. The figures are sums over the pools that the parent has
 * already filtered by game. Whether the button can be pressed depends on the quick join context
 * and on at least one open stake. A press hands the first pool's room to onChoose.
 */
import Users from 'lucide-react/icons/users';
import Zap from 'lucide-react/icons/zap';
import { formatNumber } from '../../figures/numbers';
import { useTexts } from '../../i18n';
import { Tooltip } from '../../ui/Tooltip';
import { describeLock } from '../buyIn/describeLock';
import { buyInAmountOptions } from '../buyIn/roomAmounts';
import { isStakeOpen, type PoolRoom } from '../buyIn/stakes';
import { useCashQuickJoin } from '../context/CashQuickJoinContext';
import type { QuickJoinPool } from '../context/groupQuickJoinPools';
import styles from './QuickJoinGameCard.module.css';

interface QuickJoinGameCardProps {
  gameType: 'aof' | 'texas';
  label: string;
  /** Of this game. */
  pools: readonly QuickJoinPool[];
  onChoose: (room: PoolRoom) => void;
}

/**
 * Names of the image files that decorate each game's card; they are put into the image path as
 * they stand.
 */
const cardsOf = { aof: ['AH', 'AD'], texas: ['AS', 'KS'] };

/** The way to one game's pools. */
export function QuickJoinGameCard({ gameType, label, pools, onChoose }: QuickJoinGameCardProps) {
  const t = useTexts('Cash');
  const joins = useCashQuickJoin();
  const buyInCount = pools.reduce((sum, { room }) => sum + countBuyIns(room), 0);
  const playerCount = pools.reduce((sum, pool) => sum + pool.playerCount, 0);
  // Not the same as a buyInCount above zero: the count looks at the room's own flag, whereas
  // isStakeOpen also takes the player's joins into account. Hence the two separate texts for an
  // unavailable game.
  const isAvailable = pools.some(({ room }) => isStakeOpen(joins, room));
  // The click handler reads pools[0] unchecked. That relies on describeLock turning the problem
  // passed here for an empty list into a lock, which disables the button.
  const lock = describeLock(joins, isAvailable ? null : t('Cash:lock.noPools'));
  // Undefined leaves the data-locked attribute out, whereas false would be written as the text
  // "false" and still match a selector for its presence.
  return (
    <article className={styles.card} data-game={gameType} data-locked={lock !== null || undefined}>
      <div className={styles.text}>
        <h3 className={styles.label}>{label}</h3>
        <span className={styles.badge}>{t(`Cash:launcher.${gameType}`)}</span>
        <p className={styles.options}>{t('Cash:launcher.options', { count: buyInCount })}</p>
        <p className={styles.players}>
          <Users aria-hidden />
          {t('Cash:launcher.players', { players: formatNumber(playerCount) })}
        </p>
        {buyInCount === 0 && <p className={styles.unavailable}>{t('Cash:launcher.unavailable')}</p>}
        {buyInCount > 0 && !isAvailable && <p className={styles.unavailable}>{t('Cash:lock.noPools')}</p>}
      </div>
      <span className={styles.cards} aria-hidden>
        {cardsOf[gameType].map((card) => (
          <img key={card} src={`images/deck-01/${card}.svg`} alt="" draggable={false} />
        ))}
      </span>
      <Tooltip content={lock ?? t('Cash:lock.choose')} side="left">
        <span className={styles.place}>
          <button
            type="button"
            className={styles.join}
            aria-label={t('Cash:launcher.quickJoinTo', { name: label })}
            disabled={lock !== null}
            onClick={() => onChoose(pools[0]!.room)}
          >
            <Zap aria-hidden />
          </button>
        </span>
      </Tooltip>
    </article>
  );
}

/** All-in-or-fold has one amount for a pool; other pools offer up to three. */
function countBuyIns(room: PoolRoom): number {
  if (room.quickJoinEnabled !== true) return 0;
  // An enabled pool counts at least once, even if no amounts are offered for it. Three pools of
  // the second kind with 3 amounts, no amounts and a closed door add 3 + 1 + 0 = 4.
  return room.type === 'aof' ? 1 : Math.max(1, buyInAmountOptions(room).length);
}
