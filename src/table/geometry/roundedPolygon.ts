type Point = readonly [x: number, y: number];

/** The outline of a polygon whose corners are rounded off, as path data. */
export function buildRoundedPolygonPath(points: readonly Point[], radius: number): string {
  const corners = points.map((corner, index) => {
    const previous = points.at(index - 1)!;
    const next = points[(index + 1) % points.length]!;
    const entry = write(towards(corner, previous, radius));
    const exit = write(towards(corner, next, radius));
    return `${index === 0 ? 'M' : 'L'}${entry} Q${write(corner)} ${exit}`;
  });
  return `${corners.join(' ')} Z`;
}

/** A point on the edge to a neighbour: at the radius, but never beyond the edge's middle. */
function towards([x, y]: Point, [otherX, otherY]: Point, radius: number): Point {
  const length = Math.hypot(otherX - x, otherY - y);
  const share = Math.min(radius / length, 1 / 2);
  return [x + (otherX - x) * share, y + (otherY - y) * share];
}

function write([x, y]: Point): string {
  return `${x.toFixed(2)} ${y.toFixed(2)}`;
}
