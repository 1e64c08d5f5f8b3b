/*
 * Shows a table's name, stakes and buy-in beside a chip, with a button that copies the game's id
 * if there is one. Amounts shown here go through one formatter bound to the table's currency. With
 * isAof the ante replaces the blinds. A tournament's prize line takes the place of the buy-in, but
 * not when isAof is set.
 */
import Copy from 'lucide-react/icons/copy';
import { memo, useState } from 'react';
import { formatMoney, type TableCurrency } from '../../../figures/money';
import { useTexts } from '../../../i18n';
import { setApart } from '../../../i18n/setApart';
import { IconButton } from '../../../ui/IconButton';
import type { TournamentTable } from '../../../tournaments/table/useTournamentTablePrizePool';
import { Tooltip } from '../../../ui/Tooltip';
import { useWindowContext } from '../../../ui/WindowContext';
import { ChipGlyph } from '../../chips/ChipGlyph';
import { POKER_CHIP_WIDTHS } from '../../chips/chipSizes';
import { StakeLine } from './StakeLine';
import { getTableChipDenom } from '../../picture/tableChip';
import styles from './TableInformation.module.css';
import { TournamentPrizeLine } from './TournamentPrizeLine';

/**
 * Time in milliseconds until a copy's outcome gives way to the usual tooltip, so one and a half
 * seconds.
 */
const COPY_STATUS_MS = 1500;

interface TableInformationProps {
  roomId: string;
  name: string;
  isAof: boolean;
  isFinalTournamentTable: boolean;
  smallBlind: number;
  bigBlind: number;
  ante: number;
  maxBuyIn: number;
  currency: TableCurrency;
  /** Null at a cash table. */
  tournament: TournamentTable | null;
  /** Absent: it isn't offered for copying. */
  gameId?: string;
  /**
   * Called only after the id has been written, not when the clipboard is absent or refuses.
   */
  onCopied: () => void;
}

/** What is played for at this table, in its corner. */
export const TableInformation = memo(function TableInformation(props: TableInformationProps) {
  const { roomId, name, isAof, isFinalTournamentTable, smallBlind, bigBlind, ante, currency, gameId, tournament } =
    props;
  const t = useTexts('GameRoom');
  const format = (amount: number): string => formatMoney(amount, currency);
  // An empty name is replaced by a text for display only. The chip takes the roomId in that case,
  // so its choice doesn't hang on a translated word.
  const shownName = name || t('labels.na');
  // Built ahead because it has two uses: as the line itself, or as the fallback handed to
  // TournamentPrizeLine.
  const buyIn = <StakeLine label={t('labels.buyIn')}>{format(props.maxBuyIn)}</StakeLine>;
  const stakes = isAof
    ? { label: t('GameRoom:gameInfo.labels.ante'), value: format(ante) }
    : { label: t('GameRoom:gameInfo.labels.blinds'), value: setApart(`${format(smallBlind)} / ${format(bigBlind)}`) };
  return (
    <div className={styles.information}>
      <span className={styles.chip}>
        <ChipGlyph denom={getTableChipDenom(name || roomId)} width={POKER_CHIP_WIDTHS.stakes.multiRow} />
      </span>
      <div>
        <p className={styles.name}>
          {isFinalTournamentTable ? t('GameRoom:room.final', { name: shownName }) : shownName}
        </p>
        <StakeLine label={stakes.label}>{stakes.value}</StakeLine>
        {tournament && !isAof ? <TournamentPrizeLine tournament={tournament} fallback={buyIn} /> : buyIn}
      </div>
      {gameId && <CopyGameId gameId={gameId} onCopied={props.onCopied} />}
    </div>
  );
});

function CopyGameId({ gameId, onCopied }: { gameId: string; onCopied: () => void }) {
  const t = useTexts('GameRoom');
  // Shadows the global window. The clipboard must belong to the window that the button stands in,
  // as browsers may refuse to write for a document without focus.
  const { window } = useWindowContext();
  const [status, setStatus] = useState<string | null>(null);

  const showStatus = (text: string): void => {
    setStatus(text);
    setTimeout(() => setStatus(null), COPY_STATUS_MS);
  };

  // The click handler drops this promise, so a refused write is caught in here. Otherwise it would
  // end as an unhandled rejection, and the viewer would see nothing.
  const copy = async (): Promise<void> => {
    // Pages that were not loaded over a safe connection have no clipboard.
    const clipboard = window.navigator.clipboard as Clipboard | undefined;
    if (!clipboard) return showStatus(t('GameRoom:header.copyUnavailable'));
    try {
      await clipboard.writeText(gameId);
      showStatus(t('GameRoom:tooltips.copied'));
      onCopied();
    } catch {
      showStatus(t('GameRoom:header.copyFailed'));
    }
  };

  return (
    <Tooltip content={status ?? t('GameRoom:tooltips.copyGameId')} side="bottom">
      <IconButton
        label={t('GameRoom:tooltips.copyGameId')}
        size="small"
        className={styles.copy}
        onClick={() => void copy()}
      >
        <Copy />
      </IconButton>
    </Tooltip>
  );
}
