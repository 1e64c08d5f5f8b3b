import { isMobileLayout } from '../../ui/isMobileLayout';
import { useMediaQueryMatch } from '../../ui/useMediaQueryMatch';

/**
 * A telephone that is held upright. Turned, it has the room for a table that lies, and so has a tablet. An open
 * keyboard makes a narrow one as low as a turned one, but none that is wider than the smallest turned one.
 */
const UPRIGHT_SCREEN = '(max-width: 450px), (max-width: 600px) and (max-aspect-ratio: 4/3)';
/** A recorded hand stands in a frame of any shape. No keyboard makes it lower, as it does a table's own screen. */
const UPRIGHT_FRAME = '(max-width: 600px) and (max-aspect-ratio: 3/4)';

/** Whether the table stands upright, with the viewer at its lower end. */
export function useUprightTable(viewMode: 'live' | 'replay' = 'live'): boolean {
  return useMediaQueryMatch(viewMode === 'replay' ? UPRIGHT_FRAME : UPRIGHT_SCREEN) && isMobileLayout;
}
