/*
 * Turns cash hands into the rows of the list and says how each column draws its part of a row. The
 * ids of the columns are also the names by which the tab sorts. Made rows are remembered for the
 * whole module, so the tab can pass its full list again whenever another page arrives.
 */
import { useTexts } from '../../../i18n';
import { isMobileLayout } from '../../../ui/isMobileLayout';
import { cashHandNet } from '../data/historyFormat';
import type { CashHandHistoryItem } from '../data/historyRecords';
import type { CashHistoryColumn } from '../data/historySort';
import { CopyIdButton } from '../pieces/CopyIdButton';
import { HistoryAmount, HistoryMoney } from '../pieces/HistoryAmount';
import { GameTypeBadge } from '../pieces/HistoryBadge';
import { HistoryDate } from '../pieces/HistoryDate';
import type { HistoryListColumn, HistoryRow } from '../pieces/HistoryList';
import { describeBlindsOfHand } from './cashHandStory';

interface CashHandRow extends HistoryRow {
  hand: CashHandHistoryItem;
}

/**
 * Held by the hand object itself, not by its id. The entry goes once nothing else holds the hand,
 * although the row points back to it.
 */
const knownRows = new WeakMap<CashHandHistoryItem, CashHandRow>();

/** A hand keeps its row when others come after it, so that only those are drawn. */
export function toCashHandRows(hands: readonly CashHandHistoryItem[]): CashHandRow[] {
  return hands.map((hand, index) => {
    // Key and shade come from the place where the hand was first seen: at index 3 it gets the key
    // "3" and a shaded row, for good. This suits a list that grows only at its end; a hand must
    // not move within it.
    const row = knownRows.get(hand) ?? {
      key: String(index),
      isShaded: index % 2 === 1,
      canOpen: hand.gameId !== null,
      hand,
    };
    knownRows.set(hand, row);
    return row;
  });
}

/**
 * The minimum widths add up to 295 on mobile, where four columns remain, and to 730 with all
 * seven. Keep the sum in mind when widening one.
 */
export const cashHandColumns: HistoryListColumn<CashHandRow, CashHistoryColumn>[] = [
  {
    id: 'id',
    textKey: 'History:columns.id',
    align: 'center',
    share: 0,
    minWidth: isMobileLayout ? 32 : 46,
    render: ({ hand }, isTabStop) => <CopyIdButton id={hand.gameId} kind="game" isTabStop={isTabStop} />,
  },
  {
    id: 'room',
    textKey: 'History:columns.room',
    share: 1.4,
    minWidth: 56,
    render: ({ hand }) => hand.roomName ?? <UnknownRoom />,
  },
  {
    id: 'type',
    textKey: 'History:columns.type',
    share: 0,
    minWidth: isMobileLayout ? 63 : 68,
    render: ({ hand }) => <GameTypeBadge gameType={hand.gameType} />,
  },
  {
    id: 'blinds',
    textKey: 'GameRoom:gameInfo.labels.blinds',
    share: 1.2,
    minWidth: 192,
    desktopOnly: true,
    render: ({ hand }) => describeBlindsOfHand(hand),
  },
  {
    id: 'pot',
    textKey: 'GameRoom:gameInfo.labels.pot',
    share: 1.2,
    minWidth: 124,
    desktopOnly: true,
    render: ({ hand }) => <HistoryMoney amount={hand.pot} currency={hand.currency} />,
  },
  {
    id: 'date',
    textKey: 'History:columns.date',
    share: 1.4,
    minWidth: 100,
    desktopOnly: true,
    render: ({ hand }) => <HistoryDate time={hand.startedAt} />,
  },
  {
    id: 'pl',
    textKey: 'History:columns.net',
    align: 'end',
    share: 1.3,
    minWidth: 144,
    render: ({ hand }) => <HistoryAmount amount={cashHandNet(hand)} currency={hand.currency} />,
  },
];

/**
 * A component and not a call within render: the text comes from a hook, and only some rows need
 * it, which would upset the order of hooks.
 */
function UnknownRoom() {
  return useTexts('History')('History:unknownRoom');
}
