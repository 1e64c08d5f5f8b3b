import Trophy from 'lucide-react/icons/trophy';
import X from 'lucide-react/icons/x';
import { formatMoney, type TableCurrency } from '../../figures/money';
import { useTexts } from '../../i18n';
import type { HandResult } from '../../protocol/gameplay';
import type { RoomPlayer } from '../../protocol/room';
import { CardRow } from './CardRow';
import { describeHandRank, listHandResults } from './handResults';
import styles from './HandResultsTable.module.css';

const CARD_WIDTH = 34;

interface HandResultsTableProps {
  players: readonly RoomPlayer[];
  winners: readonly HandResult[];
  nonWinners: readonly HandResult[];
  communityCards: readonly string[];
  currency: TableCurrency;
}

export function HandResultsTable(props: HandResultsTableProps) {
  const { players, winners, nonWinners, communityCards, currency } = props;
  const t = useTexts('GameRoom');
  const columns = ['result', 'username', 'amountWon', 'pot', 'communityCards', 'playerCards', 'handRank'];
  return (
    <div className={styles.scroll}>
      <table className={styles.table}>
        <thead>
          <tr>
            {columns.map((column) => (
              <th key={column}>{t(`GameRoom:winnersDisplay.${column}`)}</th>
            ))}
          </tr>
        </thead>
        <tbody>
          {listHandResults(players, winners, nonWinners).map((row) => {
            const { userId, isWinner, hasFolded, wonAmount = 0, pot = 0, cards } = row;
            const winningCards = row.handRank?.winningCards;
            const handRank = hasFolded ? t('GameRoom:winnersDisplay.folded') : describeHandRank(row);
            return (
              <tr key={userId} data-result={isWinner ? 'won' : hasFolded ? 'folded' : 'lost'}>
                <td className={styles.result}>
                  {isWinner ? (
                    <Trophy aria-label={t('GameRoom:results.won')} />
                  ) : (
                    <X aria-label={t(hasFolded ? 'GameRoom:winnersDisplay.folded' : 'GameRoom:results.lost')} />
                  )}
                </td>
                <td className={styles.name}>
                  {row.username}{' '}
                  {hasFolded && <span className={styles.folded}>{t('GameRoom:winnersDisplay.foldedLabel')}</span>}
                </td>
                <td className={styles.won} data-positive={wonAmount > 0}>
                  {formatMoney(wonAmount, currency)}
                </td>
                <td className={styles.pot} data-positive={pot > 0}>
                  {formatMoney(pot, currency)}
                </td>
                <td>
                  <CardRow cards={communityCards} size={CARD_WIDTH} winningCards={winningCards} />
                </td>
                <td>
                  <CardRow cards={cards} size={CARD_WIDTH} winningCards={winningCards} hole />
                </td>
                <td>{handRank ?? t('GameRoom:winnersDisplay.na')}</td>
              </tr>
            );
          })}
        </tbody>
      </table>
    </div>
  );
}
