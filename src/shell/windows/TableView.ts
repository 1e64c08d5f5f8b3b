import { lazyPart } from '../../ui/lazyPart';

/** The table's screen, fetched with the first table that is opened. */
export const TableView = lazyPart(() => import('../../table/view/GameRoomView'));
