import { lazy } from 'react';

/** The table's screen, fetched with the first table that is opened. */
export const TableView = lazy(() => import('../../table/view/GameRoomView'));
