/*
 * Draws an art deco table and hall in emerald and gold around one motif, a half sun of stepped
 * arches and pointed windows. The same sunburst decorates both ends of the cloth and, larger or
 * smaller with the wall, the back of the room. The room is built in layers: a slightly blurred
 * wall, then a sharp floor that covers the wall's lower edge, then darkened corners. Gradients
 * come as a definition and a fill, and both have to end up in the same markup.
 */
import { atEnds, rimShape, type Felt, type FeltView } from '../lib/felt';
import { blurred, glow, gradient, relief } from '../lib/light';
import { onFloor, type Room, type RoomView } from '../lib/room';
import { shadeCorners } from '../lib/scenery';
import { around, at, draw, polygon, polyline, type Point } from '../lib/shapes';

const night = '#02100b';
const gold = '#d2ad52';
const origin: Point = [0, 0];

/** From straight left over the top to straight right. */
const ray = (share: number, radius: number): Point => around(origin, 0.5 + share / 2, radius);

/** A rising sun in steps, as over the door of a picture palace. */
function sunburst(radius: number): string {
  const rings = [0.3, 0.52, 0.74, 1];
  // Each arch is exactly half a circle, so the sweep flag of 1 is what sends it over the top
  // instead of below.
  const arches = rings
    .map((ring) => `M${at(ray(0, ring * radius))}A${ring * radius} ${ring * radius} 0 0 1 ${at(ray(1, ring * radius))}`)
    .join('');
  // Skipping the first ring shifts the index by one: outer is ring step + 1, and rings[step] is
  // the one inside it. Windows keep 12 clear of the inner arch and 16 of the outer; at a radius of
  // 560 the first row runs from 180 to about 275.
  const windows = rings.slice(1).flatMap((outer, step) => {
    const inner = rings[step]! * radius + 12;
    // Rows of 7, 11 and 15: odd counts, so one window in each row points straight up.
    const count = 7 + step * 4;
    return Array.from({ length: count }, (_window, index) => {
      // A window takes 68% of its share of the half circle and leaves 16% free on either side.
      const [left, right] = [(index + 0.16) / count, (index + 0.84) / count];
      return polygon([ray(left, inner), ray(right, inner), ray((left + right) / 2, outer * radius - 16)]);
    });
  });
  // The gold is strongest at the foot of the sun and nearly gone at the outermost arch.
  const fading = gradient(
    [0, 0],
    [0, -radius],
    [
      [0, gold, 0.62],
      [0.55, gold, 0.34],
      [1, gold, 0.08],
    ],
  );
  return `${fading.definition}<path d="${arches}" fill="none" stroke="${fading.fill}" stroke-width="7"/>
    <path d="${windows.join('')}" fill="${fading.fill}" fill-opacity=".55"/>`;
}

const steppedLines = (view: FeltView): string =>
  [
    [view.rail + 34, 5, 0.75],
    [view.rail + 48, 2.5, 0.5],
  ]
    .map(([inset, width, opacity]) =>
      rimShape(view, inset!, `fill="none" stroke="${gold}" stroke-width="${width}" stroke-opacity="${opacity}"`),
    )
    .join('');

export const emeraldDecoFelt: Felt = {
  name: 'emerald-deco',
  cloth: ['#0f6a4e', '#084330', '#032219'],
  nap: 0.3,
  quality: 58,
  rail: { tones: ['#14201b', '#0b1512', '#070d0b'], trim: gold, trimWidth: 14, polish: 0.7 },
  calm: 0.75,
  motif: (view) => atEnds(view, sunburst(view.name === 'desktop' ? 560 : 470)) + steppedLines(view),
  ornament: (view) =>
    relief(rimShape(view, view.rail * 0.42, `fill="none" stroke="${gold}" stroke-width="9"`), {
      edge: 2.5,
      polish: 0.6,
    }),
};

function paintWall(view: RoomView): string {
  const { width, floor } = view;
  const wide = view.name === 'desktop';
  const panel = wide ? 160 : 135;
  const wall = gradient(
    [0, 0],
    [0, floor],
    [
      [0, '#041a13'],
      [0.6, '#0b4634'],
      [1, '#06291e'],
    ],
  );
  // Half of what is left over after whole panels goes to the left, which centres the row. The
  // extra one closes the right side: a width of 1600 gives 11, from 0 to 1600.
  const pilasters = draw(Math.ceil(width / panel) + 1, (index) => {
    const x = index * panel + (width % panel) / 2;
    // Three strips of 4 with gaps of 3, together 18 wide and centred on x.
    return `<path fill="${gold}" d="M${x - 9} 0h4V${floor}h-4zM${x - 2} 0h4V${floor}h-4zM${x + 5} 0h4V${floor}h-4z"/>`;
  });
  const lamp = (x: number): string => {
    const foot: Point = [x, floor * 0.7];
    return `${glow([x, floor * 0.36], 150, floor * 0.55, { color: '#ffdf9a', opacity: 0.75, blend: 'screen' })}
      <path fill="#ffe9b8" d="${polygon([foot, [x - 26, floor * 0.34], [x + 26, floor * 0.34]])}"/>
      <path fill="${gold}" d="M${x - 30} ${floor * 0.33}h60v6h-60zM${x - 5} ${floor * 0.66}h10v${floor * 0.09}h-10z"/>`;
  };
  // These are multiples of the panel width, so the lamps hang on pilasters as long as the width
  // divides evenly.
  const lamps = wide ? [160, 480, 1120, 1440] : [135, 675];
  // The sun's foot lies 6 below the floor line, where the floor painted later hides it. At 0.96 of
  // the wall's height its top still stays inside the picture.
  const sun = `<g transform="translate(${width / 2} ${floor + 6})">${sunburst(floor * 0.96)}</g>`;
  // The plain panel goes between pilasters and sun; it is a little wider than the sun and keeps
  // the gold strips from showing through.
  return `${wall.definition}<rect width="${width}" height="${floor}" fill="${wall.fill}"/>
    <g opacity=".5">${pilasters}</g>
    <rect x="${width / 2 - floor}" width="${floor * 2}" height="${floor}" fill="#06291e"/>
    ${sun}${lamps.map(lamp).join('')}`;
}

/** Chevrons of polished stone that lead towards the far wall. */
function paintFloor(view: RoomView): string {
  const { width, height, floor } = view;
  const stone = gradient(
    [0, floor],
    [0, height],
    [
      [0, '#0c4433'],
      [0.4, '#07271d'],
      [1, '#03120d'],
    ],
  );
  const columns = 12;
  const rows = 16;
  const peak = view.name === 'desktop' ? 0.035 : 0.016;
  const inlays = draw(rows, (row) => {
    // The power crowds the rows towards 0: row 8 of 16 lies at 0.44, not 0.5. The last row with
    // its peak stays below 1.
    const away = (row / rows) ** 1.2;
    // 25 points from -3.2 to 3.2, with each second one pushed on by the peak, make the zigzag.
    const points = Array.from({ length: columns * 2 + 1 }, (_point, index) =>
      onFloor(view, (index / columns - 1) * 3.2, away + (index % 2 ? peak : 0)),
    );
    return polyline(points);
  });
  // The gold strip and the dark band come after the stone and cover the seam from 8 above the
  // floor line to 13 below.
  return `${stone.definition}<rect y="${floor}" width="${width}" height="${height - floor}" fill="${stone.fill}"/>
    <path d="${inlays}" fill="none" stroke="${gold}" stroke-opacity=".3" stroke-width="3"/>
    <rect y="${floor - 8}" width="${width}" height="5" fill="${gold}" opacity=".8"/>
    <rect y="${floor - 3}" width="${width}" height="16" fill="#02100b"/>
    ${glow([width / 2, floor + 20], width * 0.5, height * 0.2, { color: '#8fe0b8', opacity: 0.14, blend: 'screen' })}`;
}

export const emeraldDecoRoom: Room = {
  name: 'emerald-deco',
  night: night,
  calm: 0.5,
  // Blurring the wall alone sets it back behind the floor. The order matters, as the floor hides
  // the wall's soft lower edge.
  paint: (view) => blurred(paintWall(view), 1.6) + paintFloor(view) + shadeCorners(view, night),
};
