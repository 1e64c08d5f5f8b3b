import type { TableCurrency } from '../../figures/money';
import type { TableThrowables } from '../throwables/TableThrowables';
import type { GameRoomViewProps } from './GameRoomViewProps';
import type { GameRoomViewState } from './GameRoomViewState';
import type { TableViewModel } from './TableViewModel';
import type { TableWishes } from './tableWishes';
import type { TableAppearance } from './useTableAppearance';
import type { ViewerAtTable } from './viewer';

/** A table at which hands are played now, as the parts around the felt are given it. */
export interface LiveTable {
  readonly props: GameRoomViewProps;
  readonly state: GameRoomViewState;
  readonly model: TableViewModel;
  readonly throwables: TableThrowables;
  readonly viewer: ViewerAtTable;
  readonly wishes: TableWishes;
  readonly currency: TableCurrency;
  readonly formatCurrency: (amount: number) => string;
  readonly isMicroDesktop: boolean;
  readonly appearance: TableAppearance;
}
