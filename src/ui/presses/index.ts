/**
 * Whether a press counts. One that was meant for something else does nothing: whatever comes, moves or changes by itself
 * under the player's hand rests for half a second. What comes where nothing stood works at once, and so do a button that
 * does the same as the one before it, and a table to which the player has gone himself.
 *
 * - `watchPresses` swallows the presses that don't count, once for each window.
 * - `useRest` is for an element that comes by itself, or whose buttons change what they do.
 * - `useSteadyList` is for a list whose rows come, go and change places by themselves.
 * - `useSteadyRows` is for such a list that draws only the rows in sight, and lets them rest itself.
 * - `useRestWhenMoved` is for a column whose parts push each other about.
 * - `rest` is for whatever is no component: a window, a table that is raised. `restKeys` is for the keys alone.
 * - `noteChoice` says that the player himself has chosen what comes now.
 */
export { noteChoice, REST_MS, rest, restKeys } from './rest';
export { useRest } from './useRest';
export { useRestWhenMoved } from './useRestWhenMoved';
export { useSteadyList } from './useSteadyList';
export { useSteadyRows } from './useSteadyRows';
export { watchPresses } from './watchPresses';
