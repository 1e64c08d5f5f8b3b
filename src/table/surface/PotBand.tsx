import { memo } from 'react';
import { PotTray } from '../../appearance/potTrays/PotTray';
import type { PotTrayPreset } from '../../appearance/potTrays/PotTrayPreset';
import { formatMoney, type TableCurrency } from '../../figures/money';
import { useTexts } from '../../i18n';
import ChipStack from '../chips/ChipStack';
import { POKER_CHIP_WIDTHS } from '../chips/chipSizes';
import { MICRO_DESKTOP_LAYOUT } from '../geometry/tableScale';
import { isAmountDecrease } from '../presentation/potArithmetic';
import { BET_CHIP_EXIT_FADE_MS } from '../presentation/timings';
import { EligiblePlayers, type EligiblePlayer } from './EligiblePlayers';
import styles from './PotBand.module.css';
import type { PotPicture } from './potPicture';
import type { SidePotPicture } from './sidePots';
import { useKeyedPresenceSlots } from './useKeyedPresenceSlots';
import { usePresenceWithExit } from './usePresenceWithExit';

const SIDE_POTS_PER_COLUMN = 2;

interface PotBandProps {
  pots: PotPicture;
  players: readonly EligiblePlayer[];
  currency: TableCurrency;
  isAof: boolean;
  isUpright: boolean;
  isMicroDesktop: boolean;
  tray: PotTrayPreset;
  /** Changes with the hand: its pots then come without a fade. */
  resetKey: string;
}

/** The pots under the board: the main pot, and the side pots beside it. */
export const PotBand = memo(function PotBand(props: PotBandProps) {
  const { pots, players, currency, isAof, isUpright, isMicroDesktop, tray, resetKey } = props;
  const t = useTexts('GameRoom');
  const hasPots = pots.shownPot > 0 || pots.sidePots.some(({ amount }) => amount > 0);
  const { rendered, isExiting } = usePresenceWithExit(hasPots ? pots : null, BET_CHIP_EXIT_FADE_MS, resetKey);
  const sidePots = useKeyedPresenceSlots(
    rendered?.sidePots ?? [],
    ({ key }) => key,
    BET_CHIP_EXIT_FADE_MS,
    `${resetKey}:side-pots`,
  );
  if (!rendered) return null;
  return (
    <div
      className={styles.lane}
      data-aof={isAof || undefined}
      data-micro={isMicroDesktop || undefined}
      data-chip-exiting={isExiting || undefined}
      data-poker-table-center="pot-band"
      data-poker-table-center-lane="true"
    >
      <div
        className={styles.cluster}
        data-poker-pot-cluster="true"
        data-poker-pot-presentation={isMicroDesktop ? 'aggregate' : 'layered'}
        data-poker-pot-tray-preset={tray.name}
      >
        <PotTray preset={tray} mobile={isUpright} microDesktop={isMicroDesktop} />
        <Pot
          name={t('GameRoom:pots.main')}
          amount={rendered.shownPot}
          chipWidth={POKER_CHIP_WIDTHS.mainPot[isUpright ? 'mobile' : 'desktop']}
          maxColumns={isMicroDesktop ? MICRO_DESKTOP_LAYOUT.aggregatePotColumns : 3}
          maxPerColumn={isMicroDesktop ? MICRO_DESKTOP_LAYOUT.aggregatePotChipsPerColumn : 6}
          anchor="pot"
          currency={currency}
          players={players}
          eligiblePlayerIds={rendered.eligiblePlayerIds}
          resetKey={`${resetKey}:main-pot`}
        />
        {sidePots.length > 0 && (
          <div className={styles.sidePots} data-poker-table-center="side-pots">
            {sidePots.map(({ key, value, slotIndex, isExiting }) => (
              <div key={key} style={sidePotGridCell(slotIndex)} data-chip-exiting={isExiting || undefined}>
                <SidePot
                  pot={value}
                  slotIndex={slotIndex}
                  currency={currency}
                  players={players}
                  resetKey={`${resetKey}:${key}:amount`}
                />
              </div>
            ))}
          </div>
        )}
      </div>
    </div>
  );
});

interface SidePotProps {
  pot: SidePotPicture;
  slotIndex: number;
  currency: TableCurrency;
  players: readonly EligiblePlayer[];
  resetKey: string;
}

function SidePot({ pot, slotIndex, ...props }: SidePotProps) {
  const t = useTexts('GameRoom');
  return (
    <Pot
      {...props}
      name={t('GameRoom:pots.side', { number: slotIndex + 1 })}
      amount={pot.amount}
      chipWidth={POKER_CHIP_WIDTHS.sidePot}
      maxColumns={3}
      maxPerColumn={4}
      anchor={`side-pot-${pot.anchorIndex ?? slotIndex}`}
      eligiblePlayerIds={pot.eligiblePlayerIds}
      isSidePot
    />
  );
}

interface PotProps {
  name: string;
  amount: number;
  chipWidth: number;
  maxColumns: number;
  maxPerColumn: number;
  /** Chips fly to it and from it. */
  anchor: string;
  currency: TableCurrency;
  players: readonly EligiblePlayer[];
  eligiblePlayerIds: readonly string[];
  resetKey: string;
  isSidePot?: boolean;
}

function Pot(props: PotProps) {
  const { amount, chipWidth, maxColumns, maxPerColumn, anchor, currency, players, eligiblePlayerIds } = props;
  const { name, resetKey, isSidePot } = props;
  const { rendered, isExiting } = usePresenceWithExit(
    amount > 0 ? amount : null,
    BET_CHIP_EXIT_FADE_MS,
    resetKey,
    isAmountDecrease,
  );
  if (rendered === null) return null;
  return (
    <div
      className={styles.pot}
      role="img"
      aria-label={`${name}: ${formatMoney(rendered, currency)}`}
      data-side-pot={isSidePot}
      data-chip-anchor={anchor}
      data-chip-exiting={isExiting || undefined}
    >
      <ChipStack amount={rendered} chipWidth={chipWidth} maxColumns={maxColumns} maxPerColumn={maxPerColumn} />
      <span className={styles.amount} data-poker-pot-amount="true">
        {formatMoney(rendered, currency)}
      </span>
      <EligiblePlayers players={players} userIds={eligiblePlayerIds} />
    </div>
  );
}

/** Column by column, two to each. */
function sidePotGridCell(slotIndex: number): { gridColumn: number; gridRow: number } {
  return {
    gridColumn: Math.floor(slotIndex / SIDE_POTS_PER_COLUMN) + 1,
    gridRow: (slotIndex % SIDE_POTS_PER_COLUMN) + 1,
  };
}
