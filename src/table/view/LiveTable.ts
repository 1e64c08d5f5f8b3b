/*
 * Declares the read-only bundle that the live parts of a table take as their single prop, so that
 * they share one set of props, state, model and derived picture.
 */
import type { TableCurrency } from '../../figures/money';
import type { TableThrowables } from '../throwables/TableThrowables';
import type { GameRoomViewProps } from '../model/GameRoomViewProps';
import type { GameRoomViewState } from '../presentation/GameRoomViewState';
import type { TableViewModel } from '../model/TableViewModel';
import type { TablePicture } from '../picture/drawTable';
import type { TableAppearance } from './useTableAppearance';
import type { ViewerAtTable } from '../picture/viewer';

/** A table at which hands are played now, as the parts around the felt are given it. */
export interface LiveTable {
  readonly props: GameRoomViewProps;
  readonly state: GameRoomViewState;
  readonly model: TableViewModel;
  readonly throwables: TableThrowables;
  readonly viewer: ViewerAtTable;
  readonly picture: TablePicture;
  /**
   * Required spares the parts a fallback: the type and the precision can be read from it directly.
   */
  readonly currency: Required<TableCurrency>;
  readonly formatCurrency: (amount: number) => string;
  readonly isMicroDesktop: boolean;
  readonly appearance: TableAppearance;
}
