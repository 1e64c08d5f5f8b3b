/*
 * Shows one cash hand in full, in place of the list it was opened from. While the details are
 * being fetched, the list's own record fills the summary at the top; once they are there, the same
 * summary is drawn from them, followed by players, showdown, actions and winners. Where the
 * details lack the room's name, the start time, the id, the board or the player's cards, the
 * list's record fills the gap.
 */
import { useQuery } from '@tanstack/react-query';
import { useTexts } from '../../../i18n';
import { setApart } from '../../../i18n/setApart';
import { nameHand } from '../../../table/presentation/nameHand';
import { isMobileLayout } from '../../../ui/isMobileLayout';
import {
  cashHandNet,
  difference,
  formatHistoryDateTime,
  formatHistoryGain,
  formatHistoryMoney,
} from '../data/historyFormat';
import { cashHandDetailsQuery } from '../data/historyQueries';
import type { CashHandDetailsRecord, CashHandHistoryItem } from '../data/historyRecords';
import { GameTypeBadge } from '../pieces/HistoryBadge';
import { HistoryAmount } from '../pieces/HistoryAmount';
import { HistoryCardBacks, HistoryCardRow } from '../pieces/HistoryCardRow';
import { HistoryDetails } from '../pieces/HistoryDetails';
import { HistorySection } from '../pieces/HistorySection';
import { HistoryEmptyState, HistoryErrorState, HistoryLoadingState } from '../pieces/HistoryStates';
import { HistoryIdLine, HistoryStat } from '../pieces/HistorySummary';
import { HistoryTable, HistoryTableCell, HistoryTableRow } from '../pieces/HistoryTable';
import { CashHandActionLog } from './CashHandActionLog';
import { describeStakes, findOwnCards, findPlayerCards, isAnteOnly } from './cashHandStory';
import styles from './CashHandDetailsView.module.css';

interface CashHandDetailsViewProps {
  userId: string;
  /** What the list says of the hand: shown until the whole of it has come. */
  summary: CashHandHistoryItem;
  /**
   * The view cannot close itself: the tab that opened it holds the open hand and forgets it here.
   */
  onBack: () => void;
}

/**
 * What the query holds decides what is drawn under the title. Undefined without an error means
 * still loading, null means that the answer came without a hand, and a record gives the whole
 * story. An error goes before a record, so if fetching again fails, the error takes the place of a
 * story already shown.
 */
export function CashHandDetailsView({ onBack, summary, userId }: CashHandDetailsViewProps) {
  const t = useTexts('History', 'Tournament', 'GameRoom');
  const { data: details, isError } = useQuery(cashHandDetailsQuery({ userId, gameId: summary.gameId ?? '' }));
  return (
    <HistoryDetails
      title={details?.roomName ?? summary.roomName ?? t('History:hand.title')}
      subtitle={formatHistoryDateTime(details?.startedAt ?? summary.startedAt)}
      rightContent={details?.gameType && <GameTypeBadge gameType={details.gameType} />}
      onBack={onBack}
    >
      {isError && <HistoryErrorState />}
      {details === null && <HistoryEmptyState message={t('History:hand.unavailable')} />}
      {details === undefined && !isError && (
        <>
          <HandSummary
            hand={summary}
            gameId={summary.gameId}
            board={summary.communityCards}
            ownCards={summary.user.holeCards}
          />
          <HistoryLoadingState />
        </>
      )}
      {details && !isError && <HandStory details={details} summary={summary} userId={userId} />}
    </HistoryDetails>
  );
}

/**
 * The summary is still needed beside the details, as the fallback for cards, board and id.
 */
interface HandStoryProps {
  details: CashHandDetailsRecord;
  summary: CashHandHistoryItem;
  userId: string;
}

/**
 * Settles the player's cards and the board once and passes them down, so that the summary, the
 * table of players and the action log cannot disagree on them.
 */
function HandStory({ details, summary, userId }: HandStoryProps) {
  const t = useTexts('History', 'Tournament', 'GameRoom');
  const ownCards = findOwnCards(details, summary, userId);
  // An empty board in the details counts as not told. One source is taken whole, never a mixture:
  // with three cards in the details and five in the summary, the three are shown.
  const board = details.communityCards.length > 0 ? details.communityCards : summary.communityCards;
  // An empty showdown or list of winners takes its whole section away, while the sections for
  // players and actions stay and say that there are none.
  const { currency, players, showdownCards, winners } = details;
  return (
    <>
      <HandSummary hand={details} gameId={details.gameId ?? summary.gameId} board={board} ownCards={ownCards} />
      <HistorySection title={t('Tournament:info.players')}>
        {players.length === 0 ? (
          <p className={styles.none}>{t('History:hand.noPlayers')}</p>
        ) : (
          <PlayerTable details={details} userId={userId} ownCards={ownCards} />
        )}
      </HistorySection>
      {showdownCards.length > 0 && (
        <HistorySection title={t('History:hand.showdown')}>
          <ul className={styles.lines}>
            {showdownCards.map((shown, index) => (
              <li key={index}>
                <span className={styles.name}>
                  {shown.username ?? shown.userId ?? t('History:hand.player', { number: index + 1 })}
                </span>
                {!isMobileLayout && (
                  <span className={styles.rank}>
                    {shown.handRankName ? nameHand(shown.handRankName) : t('History:hand.unknownRank')}
                  </span>
                )}
                <HistoryCardRow hole cards={shown.cards} />
              </li>
            ))}
          </ul>
        </HistorySection>
      )}
      <HistorySection title={t('History:hand.actionLog')}>
        <CashHandActionLog actions={details.turnHistory} board={board} currency={currency} />
      </HistorySection>
      {winners.length > 0 && (
        <HistorySection title={t('History:hand.winners')} isWin>
          <ul className={styles.lines}>
            {winners.map((winner, index) => (
              <li key={index}>
                <span className={styles.name}>
                  {winner.username ?? winner.userId ?? t('History:hand.winner', { number: index + 1 })}
                </span>
                <span className={styles.rank}>{winner.handRankName && nameHand(winner.handRankName)}</span>
                <span className={styles.won}>{formatHistoryGain(winner.amount, currency)}</span>
              </li>
            ))}
          </ul>
        </HistorySection>
      )}
    </>
  );
}

/**
 * Id, board and cards come apart from the hand, because the caller may have had to take them from
 * another record than the hand itself.
 */
interface HandSummaryProps {
  hand: CashHandDetailsRecord | CashHandHistoryItem;
  gameId: string | null;
  board: readonly string[];
  ownCards: readonly string[];
}

/**
 * Serves both the list's record and the details. The label of the stakes follows the hand: blinds
 * of 0 and 0 with an ante of 1 are headed as stakes, whereas 1 and 2 are headed as blinds, even
 * with an ante beside them.
 */
function HandSummary({ board, gameId, hand, ownCards }: HandSummaryProps) {
  const t = useTexts('History', 'Tournament', 'GameRoom');
  const { currency, pot } = hand;
  return (
    <HistorySection>
      <HistoryIdLine label={t('History:hand.gameId')} id={gameId} kind="game" />
      <div className={styles.facts}>
        <HistoryStat
          label={t(isAnteOnly(hand) ? 'Tournament:columns.stakes' : 'GameRoom:gameInfo.labels.blinds')}
          value={describeStakes(hand, t)}
        />
        <HistoryStat label={t('GameRoom:gameInfo.labels.pot')} value={formatHistoryMoney(pot, currency)} />
        <HistoryStat
          label={t('History:columns.net')}
          value={<HistoryAmount amount={cashHandNet(hand)} currency={currency} />}
        />
      </div>
      <div className={styles.facts}>
        <HistoryCardRow hole label={t('History:hand.hole')} cards={ownCards} />
        <HistoryCardRow label={t('History:hand.board')} cards={board} />
      </div>
    </HistorySection>
  );
}

interface PlayerTableProps {
  details: CashHandDetailsRecord;
  userId: string;
  /**
   * Already settled by the story, and used for the player's own row if that row brings no cards.
   */
  ownCards: string[];
}

/**
 * Headings, widths and the cells of a row must agree in number and order: three on mobile, where
 * the stack is left out, and four elsewhere. Worked out once, when the module loads.
 */
const playerColumns = [
  'Tournament:players.player',
  ...(isMobileLayout ? [] : ['History:hand.stack']),
  'History:columns.net',
  'GameRoom:winnersDisplay.cards',
];
/**
 * One track for each heading. The last is fixed at 76px for the cards, and the others share what
 * remains: 3, 4 and 2 parts on desktop, where the stack holds two amounts.
 */
const PLAYER_WIDTHS = isMobileLayout
  ? 'minmax(0, 1fr) minmax(0, 1fr) 76px'
  : 'minmax(0, 3fr) minmax(0, 4fr) minmax(0, 2fr) 76px';

/**
 * One row for each player, in the order of the answer. The net comes from the two balances of the
 * player and not from the list of winners, so those who lost have one as well.
 */
function PlayerTable({ details, ownCards, userId }: PlayerTableProps) {
  const t = useTexts('History', 'Tournament', 'GameRoom');
  const { currency, players } = details;
  return (
    <HistoryTable
      label={t('Tournament:info.players')}
      columns={playerColumns.map((textKey) => t(textKey))}
      widths={PLAYER_WIDTHS}
    >
      {players.map((player, index) => {
        // Renamed because "userId" here already means the player who is looking; mixing up the two
        // would mark the wrong row as their own.
        const { finalBalance, initialBalance, userId: playerId, username } = player;
        // An empty list means that the cards are not known, and the row then shows card backs. A
        // player without a name or an id is called by position, counted from 1.
        const cards = findPlayerCards(player, details, userId, ownCards);
        return (
          <HistoryTableRow key={index} isOwn={playerId === userId}>
            <HistoryTableCell>
              {username ?? playerId ?? t('History:hand.player', { number: index + 1 })}
            </HistoryTableCell>
            {!isMobileLayout && (
              <HistoryTableCell>
                {setApart(
                  [initialBalance, finalBalance].map((amount) => formatHistoryMoney(amount, currency)).join(' → '),
                )}
              </HistoryTableCell>
            )}
            <HistoryTableCell>
              <HistoryAmount amount={difference(finalBalance, initialBalance)} currency={currency} />
            </HistoryTableCell>
            <HistoryTableCell>
              {cards.length > 0 ? <HistoryCardRow hole cards={cards} /> : <HistoryCardBacks />}
            </HistoryTableCell>
          </HistoryTableRow>
        );
      })}
    </HistoryTable>
  );
}
