import Minus from 'lucide-react/icons/minus';
import Plus from 'lucide-react/icons/plus';
import { Fragment, useState } from 'react';
import { formatMoney, formatPlainMoney, type TableCurrency } from '../../figures/money';
import { useTexts } from '../../i18n';
import { setApart } from '../../i18n/setApart';
import type { PlayerTurnRecord, TableAction } from '../../protocol/room';
import { CardRow } from './CardRow';
import { listPositions } from './turnPicture';
import styles from './TurnSummaryTable.module.css';
import { nameAction, nameRound } from './turnTexts';

const BOARD_CARD_WIDTH = 40;
const HOLE_CARD_WIDTH = 32;

interface TurnSummaryTableProps {
  turns: readonly PlayerTurnRecord[];
  currency: TableCurrency;
}

/** Every turn of a hand, and on demand the table as it was then. */
export function TurnSummaryTable({ turns, currency }: TurnSummaryTableProps) {
  const t = useTexts('GameRoom');
  const [openTurns, setOpenTurns] = useState<ReadonlySet<number>>(new Set());
  const toggle = (index: number): void => {
    const next = new Set(openTurns);
    if (!next.delete(index)) next.add(index);
    setOpenTurns(next);
  };
  return (
    <div className={styles.scroll}>
      <table className={styles.table}>
        <thead>
          <tr>
            <td />
            <th>#</th>
            {['time', 'player', 'round', 'action', 'amount', 'pot'].map((column) => (
              <th key={column}>{t(`GameRoom:winnersDisplay.${column}`)}</th>
            ))}
          </tr>
        </thead>
        <tbody>
          {turns.map((turn, index) => {
            const isOpen = openTurns.has(index);
            const positions = listPositions(turn, turn.userId).map((position) => `(${position}) `);
            return (
              <Fragment key={index}>
                <tr>
                  <td>
                    <button
                      type="button"
                      className={styles.expand}
                      aria-label={t('GameRoom:results.turnDetails', { number: index + 1 })}
                      aria-expanded={isOpen}
                      onClick={() => toggle(index)}
                    >
                      {isOpen ? <Minus aria-hidden /> : <Plus aria-hidden />}
                    </button>
                  </td>
                  <td>{index + 1}</td>
                  <td>{turn.time}</td>
                  <td className={styles.player} title={turn.username}>
                    {positions}
                    {turn.username}
                  </td>
                  <td>{nameRound(turn.roundName)}</td>
                  <td>{nameAction(turn.selectedAction.action)}</td>
                  <td>{formatMoney(turn.selectedAction.amount, currency)}</td>
                  <td>{formatMoney(turn.pot, currency)}</td>
                </tr>
                {isOpen && (
                  <tr>
                    <td colSpan={8} className={styles.details}>
                      <TurnDetails turn={turn} currency={currency} />
                    </td>
                  </tr>
                )}
              </Fragment>
            );
          })}
        </tbody>
      </table>
    </div>
  );
}

function TurnDetails({ turn, currency }: { turn: PlayerTurnRecord; currency: TableCurrency }) {
  const t = useTexts('GameRoom');
  const { availableActions, communityCards = [] } = turn;
  const { playerBalances = [], playerCurrentBets = [], playerCards = [] } = turn;
  return (
    <>
      <div className={styles.situation}>
        <section>
          <h4>{t('GameRoom:winnersDisplay.availableActions')}</h4>
          <p className={styles.actions}>
            {availableActions
              ? availableActions.map((action) => <span key={action.type}>{describeAction(action, currency)}</span>)
              : t('GameRoom:winnersDisplay.noAvailableActions')}
          </p>
        </section>
        <section>
          <h4>{t('GameRoom:winnersDisplay.communityCards')}</h4>
          {communityCards.length > 0 ? (
            <CardRow cards={communityCards} size={BOARD_CARD_WIDTH} />
          ) : (
            t('GameRoom:winnersDisplay.noCommunityCardsYet')
          )}
        </section>
      </div>
      <h4>{t('GameRoom:winnersDisplay.playerInformation')}</h4>
      <table className={styles.players}>
        <thead>
          <tr>
            {['player', 'currentBet', 'balance', 'cards'].map((column) => (
              <th key={column}>{t(`GameRoom:winnersDisplay.${column}`)}</th>
            ))}
          </tr>
        </thead>
        <tbody>
          {playerBalances.map(({ userId, username, amount }) => (
            <tr key={userId}>
              <td>
                {username}
                {listPositions(turn, userId).map((position) => ` (${position})`)}
              </td>
              <td>{formatPlainMoney(playerCurrentBets.find((bet) => bet.userId === userId)?.amount ?? 0, currency)}</td>
              <td>{formatPlainMoney(amount, currency)}</td>
              <td>
                <CardRow
                  cards={playerCards.find((hand) => hand.userId === userId)?.cards ?? []}
                  size={HOLE_CARD_WIDTH}
                  hole
                />
              </td>
            </tr>
          ))}
        </tbody>
      </table>
    </>
  );
}

/** "raise ($4-$200)" */
function describeAction({ type, minAmount, maxAmount }: TableAction, currency: TableCurrency): string {
  const name = nameAction(type);
  if (minAmount <= 0) return name;
  return `${name} ${setApart(`(${formatPlainMoney(minAmount, currency)}-${formatPlainMoney(maxAmount, currency)})`)}`;
}
