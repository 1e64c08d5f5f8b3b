/**
 * The marks of a chip run over its face and down its wall. Angles in degrees: 90 is the edge nearest to the player.
 * A mirrored chip has its marks where this one has its gaps, so chips on top of each other don't make stripes.
 */
const marksOnFace = [45, 105, 165, 225, 285, 345];
const marksOnWall = [45, 105, 165];
const HALF_A_MARK = 11;

const CENTER = { x: 20, y: 13 };
const EDGE = { x: 19, y: 12 };
const INNER_EDGE = { x: 13.6, y: 8.4 };
const WALL_HEIGHT = 7;

export const faceMarks = marksOnFace
  .map((angle) => {
    const outer = arcBetween(EDGE, angle - HALF_A_MARK, angle + HALF_A_MARK);
    const inner = arcBetween(INNER_EDGE, angle + HALF_A_MARK, angle - HALF_A_MARK);
    return `M${outer}L${inner}Z`;
  })
  .join('');

export const wallMarks = marksOnWall
  .map((angle) => {
    const top = arcBetween(EDGE, angle - HALF_A_MARK, angle + HALF_A_MARK);
    const bottom = arcBetween(EDGE, angle + HALF_A_MARK, angle - HALF_A_MARK, WALL_HEIGHT);
    return `M${top}L${bottom}Z`;
  })
  .join('');

function arcBetween(radius: typeof EDGE, from: number, to: number, lower = 0): string {
  const pointAt = (angle: number): string => {
    const radians = (angle * Math.PI) / 180;
    const x = CENTER.x + radius.x * Math.cos(radians);
    const y = CENTER.y + radius.y * Math.sin(radians) + lower;
    return `${x.toFixed(2)} ${y.toFixed(2)}`;
  };
  const isClockwise = to > from;
  return `${pointAt(from)}A${radius.x} ${radius.y} 0 0 ${isClockwise ? 1 : 0} ${pointAt(to)}`;
}
