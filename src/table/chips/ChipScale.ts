import { createContext } from 'react';

/** Chips of a small table are drawn larger than the table, to stay readable. */
export const ChipScale = createContext(1);
