/*
 * Draws each flight as two elements: a picture that sets out from the source point and a stain on
 * the target point. The code works out only places, distances and names, and hands them to the
 * stylesheet as custom properties. A flight stays for as long as the caller keeps it in the list.
 */
import type { CSSProperties } from 'react';
import type { TableReactionFlight } from './TableThrowables';
import { tableReactionCatalog } from './tableReactionCatalog';
import './throwables.css';

const HALF_SIZE_PX = 44;
const LIFT_SHARE = 0.3;
const LEAST_LIFT_PX = 64;
const MOST_LIFT_PX = 150;

export interface TableReactionOverlayProps {
  /** In the order in which they were thrown. */
  reactions: readonly TableReactionFlight[];
}

/** What flies across the table, and the mark that it leaves. */
export function TableReactionOverlay({ reactions }: TableReactionOverlayProps) {
  return (
    <div className="poker-table-reaction-overlay" aria-hidden="true">
      {reactions.map((flight) => (
        <Flight key={flight.animationId} {...flight} />
      ))}
    </div>
  );
}

function Flight({ reactionId, source, target }: TableReactionFlight) {
  const { assetUrl, stainMotion, stainColor } = tableReactionCatalog[reactionId];
  const [dx, dy] = [target.x - source.x, target.y - source.y];
  // left and top set a corner, so half the size is taken off to bring the picture's middle onto
  // the source.
  const flight: CSSProperties = {
    left: source.x - HALF_SIZE_PX,
    top: source.y - HALF_SIZE_PX,
    '--reaction-dx': `${dx}px`,
    '--reaction-dy': `${dy}px`,
    '--reaction-lift': `${getFlightLift(dx, dy)}px`,
  };
  const stain: CSSProperties = {
    left: target.x,
    top: target.y,
    color: stainColor,
    '--reaction-stain-motion': `poker-table-reaction-stain-${stainMotion}`,
  };
  // The stain has the same file name in a sister folder: throwables/fish.svg becomes
  // stains/fish.svg. As a mask it gives only the shape, not the colour.
  const stainShape = `url("${assetUrl.replace('throwables', 'stains')}")`;
  return (
    <>
      <div className="poker-table-reaction-flyout" style={flight}>
        <img className="poker-table-reaction-flyout-image" src={assetUrl} alt="" />
      </div>
      <div className={`poker-table-reaction-stain poker-table-reaction-stain--${reactionId}`} style={stain}>
        <i style={{ maskImage: stainShape }} />
      </div>
    </>
  );
}

/** How high a throw rises above the straight line. */
export function getFlightLift(dx: number, dy: number): number {
  // A distance of 300 gives 90; one of 50 gives 15, which is raised to 64; beyond 500 it stays at
  // 150.
  return Math.min(MOST_LIFT_PX, Math.max(LEAST_LIFT_PX, LIFT_SHARE * Math.hypot(dx, dy)));
}
