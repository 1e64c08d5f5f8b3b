/*
 * Shows a player's chance of winning as a pressable chip, with the pots listed in a popover. While
 * new figures are being worked out, the chip keeps the last known value and marks itself busy. The
 * same equity view feeds the short text, the spoken description and the popover, and pot ids are
 * turned into names in one place for all three.
 */
import { memo, type SyntheticEvent } from 'react';
import { formatMoney, type TableCurrency } from '../../figures/money';
import { t, useLoadedTexts } from '../../i18n';
import { classNames } from '../../ui/classNames';
import { Popover } from '../../ui/Popover';
import type { UpdatingPot } from '../presentation/EquityPresentation';
import {
  formatCompactEquityPercent,
  formatEquityPercent,
  type PlayerEquityView,
  type PlayerPotEquity,
} from '../presentation/playerEquityView';
import { ActionBadge } from './ActionBadge';
import styles from './EquityChip.module.css';

/**
 * With 'hidden' excluded, the code below has two modes to handle: 'visible' with full figures, and
 * 'updating' with a stale value that may be null.
 */
type ShownEquity = Exclude<PlayerEquityView, { mode: 'hidden' }>;

interface EquityChipProps {
  userId: string;
  equity: ShownEquity;
  /** The player's all-in, which the chip then joins. */
  allInBadge: string | null;
  currency: TableCurrency;
  isUpright: boolean;
}

/**
 * The boundary counts as ahead: 50 gives 'ahead' and 49.9 gives 'behind'. Without a percentage
 * there is no tone at all.
 */
const EVEN_CHANCE = 50;
const NO_VALUE = '—';

/** A player's chances in an all-in, with all pots behind them. */
export const EquityChip = memo(function EquityChip(props: EquityChipProps) {
  // The helpers below use the plain `t`, which is not a hook, so the component asks for their
  // texts here.
  useLoadedTexts('GameRoom');
  const { userId, equity, allInBadge, currency, isUpright } = props;
  const { mode, primary } = equity;
  // While updating, `primary` still names the pot, but the percentage has to come from `stale`. If
  // that is null, the chip shows the dash.
  const shown = mode === 'visible' ? equity.primary : equity.stale;
  const percent = shown?.equityPercentage;
  const compact = formatCompactEquityPercent(percent) ?? NO_VALUE;
  // For "side-2" the chip reads "S2" followed by the percentage; for the main pot it shows the
  // percentage alone.
  const sidePot = sidePotNumber(primary.potId);
  const text = sidePot ? `S${sidePot} ${compact}` : compact;
  const tone = percent === undefined ? undefined : percent >= EVEN_CHANCE ? 'ahead' : 'behind';
  return (
    // What is pressed in here is not meant for the seat around it.
    <div
      className={classNames(styles.chip, allInBadge && styles.joined)}
      onClick={stop}
      onPointerDown={stop}
      onKeyDown={stop}
      role="presentation"
      data-player-equity-joined-all-in={allInBadge ? true : undefined}
    >
      {allInBadge && <ActionBadge action={allInBadge} embedded />}
      <Popover
        label={describePot(primary.potId)}
        side="top"
        openOnHover
        className={styles.details}
        trigger={
          <button
            type="button"
            className={styles.value}
            style={{ width: chipWidth(sidePot !== null, isUpright) }}
            aria-label={describeEquity(equity, allInBadge !== null)}
            aria-busy={mode === 'updating'}
            aria-live={mode === 'updating' ? 'polite' : undefined}
            data-tone={tone}
            data-player-equity-primary="true"
            data-equity-mode={mode}
            data-player-equity-player-id={userId}
            data-player-equity-pot-id={primary.potId}
            data-player-equity-value={text}
          >
            {text}
          </button>
        }
      >
        {equity.mode === 'visible' ? (
          equity.details.map((pot) => <PotChances key={pot.potId} pot={pot} currency={currency} />)
        ) : (
          <UpdatingPots stale={equity.stale} pots={equity.details} currency={currency} />
        )}
      </Popover>
    </div>
  );
});

function PotChances({ pot, currency }: { pot: PlayerPotEquity; currency: TableCurrency }) {
  return (
    <dl className={styles.pot} data-player-equity-detail-pot-id={pot.potId}>
      <dt>
        {describePot(pot.potId)}: {formatMoney(pot.amount, currency)}
      </dt>
      <dd data-player-equity-detail-value={pot.equityPercentage}>
        {t('GameRoom:equity.equity', { percent: formatEquityPercent(pot.equityPercentage) })}
      </dd>
      <dd>
        {t('GameRoom:equity.winAndTie', {
          win: formatEquityPercent(pot.winPercentage),
          tie: formatEquityPercent(pot.tiePercentage),
        })}
      </dd>
      {pot.isApproximate && <dd>{t('GameRoom:equity.estimated')}</dd>}
    </dl>
  );
}

interface UpdatingPotsProps {
  stale: PlayerPotEquity | null;
  pots: readonly UpdatingPot[];
  currency: TableCurrency;
}

/**
 * Pot amounts are listed even while the chances are unknown. The last percentage appears once in
 * the heading, as it belongs to the stale figures and not to each pot in the list.
 */
function UpdatingPots({ stale, pots, currency }: UpdatingPotsProps) {
  const last = stale && formatEquityPercent(stale.equityPercentage);
  return (
    <dl className={styles.pot}>
      <dt>
        {t('GameRoom:equity.updating')} {last && t('GameRoom:equity.last', { percent: last })}
      </dt>
      {pots.map(({ potId, amount }) => (
        <dd key={potId}>
          {describePot(potId)}: {formatMoney(amount, currency)}
        </dd>
      ))}
    </dl>
  );
}

/**
 * Builds the button's spoken label, which replaces its terse visible text. Facts that do not apply
 * are false and get filtered out: without an all-in and with no further pots, only the chance and
 * the hint about details remain.
 */
function describeEquity(equity: ShownEquity, isAllIn: boolean): string {
  const { additionalPotCount: count } = equity;
  const facts = [
    isAllIn && t('GameRoom:equity.allIn'),
    describeChance(equity),
    count > 0 && t('GameRoom:equity.morePots', { count }),
    t('GameRoom:equity.details'),
  ];
  return facts.filter(Boolean).join('. ');
}

function describeChance(equity: ShownEquity): string {
  const pot = describePot(equity.primary.potId);
  if (equity.mode === 'visible') {
    const { equityPercentage, isApproximate } = equity.primary;
    const percent = formatEquityPercent(equityPercentage) ?? NO_VALUE;
    return t(isApproximate ? 'GameRoom:equity.ofPotEstimated' : 'GameRoom:equity.ofPot', { pot, percent });
  }
  // Without a stale value this is null, and the wording that mentions no percentage is used.
  const percent = equity.stale && formatEquityPercent(equity.stale.equityPercentage);
  return percent ? t('GameRoom:equity.ofPotUpdating', { pot, percent }) : t('GameRoom:equity.potUpdating', { pot });
}

function describePot(potId: string): string {
  const number = sidePotNumber(potId);
  return number ? t('GameRoom:pots.side', { number }) : t('GameRoom:pots.main');
}

/** "side-2" is 2; the main pot has none. */
function sidePotNumber(potId: string): string | null {
  // The digits stay a string, so even "side-0" would pass the truth tests as a side pot. An id
  // that does not match the whole pattern is treated as the main pot.
  return /^side-(\d+)$/.exec(potId)?.[1] ?? null;
}

/**
 * Widths are in pixels and depend on the kind of pot, not on the text, so the chip keeps its size
 * as the percentage changes. A side pot gets more room for its prefix: 72 instead of 50, or 58
 * instead of 40 when upright.
 */
function chipWidth(isSidePot: boolean, isUpright: boolean): number {
  if (isUpright) return isSidePot ? 58 : 40;
  return isSidePot ? 72 : 50;
}

/**
 * Without this, pressing the chip would also run the seat's own click handler, which opens the
 * reaction picker. React events bubble through the component tree, so presses inside the popover
 * stop here too.
 */
function stop(event: SyntheticEvent): void {
  event.stopPropagation();
}
