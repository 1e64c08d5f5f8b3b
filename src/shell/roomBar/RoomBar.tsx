/*
 * Picks the strip for the layout, mobile or desktop, and adds the notice of a turn elsewhere to
 * either. They share one `tables` object, so this must be drawn inside `TableWindows`.
 */
import { isMobileLayout } from '../../ui/isMobileLayout';
import { DesktopRoomBar } from './DesktopRoomBar';
import { MobileTabStrip } from './MobileTabStrip';
import { useTableWindows } from './TableWindows';
import { TurnElsewhere } from './TurnElsewhere';

/** The strip of open tables and games. */
export function RoomBar() {
  const tables = useTableWindows();
  return (
    <>
      {isMobileLayout ? <MobileTabStrip tables={tables} /> : <DesktopRoomBar tables={tables} />}
      <TurnElsewhere tables={tables} />
    </>
  );
}
