/*
 * Draws a beach hut theme: a felt with carved faces and a bamboo rail, and a room that looks out
 * on a bay at sunset. One face drawing serves both the cloth and the totem, with a different bone
 * colour passed in. The room is layered from far to near: the bay, then the hut around it, then
 * the furniture as a separate layer. Pieces are drawn around a local origin and placed afterwards,
 * and uneven edges are computed from the index, so they come out alike every time.
 */
import { alongRim, besideBoard, type Felt, type FeltView } from '../lib/felt';
import { relief } from '../lib/light';
import type { RoomView } from '../lib/room';
import { boardSeams, drawFloor, furnishedRoom, mirrored, shine, standing } from '../lib/scenery';
import { draw, place, type Point } from '../lib/shapes';

/**
 * The first colour is also the trim of the rail, so a change here shows on the faces, the drink
 * and the rail together.
 */
const [coral, lagoon, sand] = ['#e0712c', '#3fae8c', '#efd9a8'];

// The felt: a carved face with leaves for hair, on bark cloth.

const leaf = (turn: number, length: number, tone: string): string =>
  `<path d="M0 0Q${length * 0.24} ${-length * 0.5} 0 ${-length}Q${-length * 0.24} ${-length * 0.5} 0 0Z" fill="${tone}"
    transform="rotate(${turn})"/>`;

/**
 * Leaves come in pairs from the outside in, and the middle one is drawn last, on top. The face
 * follows after them and covers their roots. Lengths run 128, 144, 160 and start over, while the
 * two greens alternate, so left and right do not match exactly.
 */
const carvedFace = (bone: string): string => `
  <g transform="translate(0 -120)">
  ${[-78, 78, -52, 52, -26, 26, 0]
    .map((turn, index) => leaf(turn, 128 + (index % 3) * 16, [lagoon, '#2f8a6d'][index % 2]!))
    .join('')}</g>
  <path d="M-112 -130H112L126 -20L104 130Q60 186 0 190Q-60 186 -104 130L-126 -20Z" fill="#a8682e"/>
  <path d="M-92 -110H92L84 -72Q40 -96 0 -66Q-40 -96 -84 -72Z" fill="${coral}"/>
  <path d="M-92 -56Q-50 -84 -18 -48Q-26 -8 -60 -8Q-92 -14 -92 -56ZM92 -56Q50 -84 18 -48Q26 -8 60 -8Q92 -14 92 -56Z"
    fill="${bone}"/><circle cx="-54" cy="-38" r="17" fill="#2a170b"/><circle cx="54" cy="-38" r="17" fill="#2a170b"/>
  <path d="M-16 -50H16L34 30Q0 52 -34 30Z" fill="#7a4520"/>
  <path d="M-84 62Q0 40 84 62L70 132Q0 158 -70 132Z" fill="#2a170b"/>
  <path d="M-70 72L-44 66V92H-66ZM-34 64L-6 62V92H-34ZM6 62L34 64V92H6ZM44 66L70 72L66 92H44ZM-58 130V108H-34
    V138ZM-24 140V108H-2V142ZM8 142V108H30V138ZM40 136V108H60V130Z" fill="${bone}"/>
  <path d="M-116 10L-96 18M-114 34L-94 40M116 10L96 18M114 34L94 40" stroke="${lagoon}" stroke-width="9"/>`;

const barkCloth = (view: FeltView): string => {
  // Triangles alternate in direction and colour, pale for an even index and dark for an odd one.
  // If the number of places is odd, the first and the last are of the same kind.
  const places = alongRim(view, view.rail + 40, view.name === 'desktop' ? 100 : 74);
  return places
    .map(({ point, turn }, index) =>
      place(
        `<path d="${index % 2 ? 'M-22 24H22L0 -24Z' : 'M-22 -24H22L0 24Z'}"
      fill="${index % 2 ? '#1f0f06' : '#b5803f'}"/>`,
        point,
        { turn },
      ),
    )
    .join('');
};

const drawMotif = (view: FeltView): string =>
  `<g opacity=".5">${barkCloth(view)}</g><g opacity=".5">
    ${besideBoard(view)
      .map(([x, y]) => place(carvedFace('#b08c58'), [x, y + 16], { scale: view.name === 'desktop' ? 0.92 : 0.84 }))
      .join('')}</g>`;

/** Canes of bamboo, tied where they meet. */
const bamboo = (view: FeltView): string => {
  const places = alongRim(view, view.rail * 0.46, view.name === 'desktop' ? 48 : 40);
  const half = view.rail * 0.5;
  // Places 0, 4, 8 and so on get a binding, the others a plain node made of a dark line and a
  // bright one. The four cords of a binding start at -26, -13, 0 and 13 and are 13 wide, so they
  // touch without a gap. Lengths are taken from half the rail, so the pattern follows its
  // thickness.
  const joints = places.map(({ point, turn }, index) =>
    place(
      index % 4
        ? `<path d="M0 ${-half * 1.1}Q9 0 0 ${half}" stroke="#7a6420" stroke-width="9" fill="none"/>
          <path d="M9 ${-half * 1.1}Q18 0 9 ${half}" stroke="#fff0b0" stroke-width="5" fill="none"/>`
        : `<g fill="#6d3f1c" stroke="#3a1f0c" stroke-width="3">
          ${[-20, -7, 6, 19]
            .map(
              (x) => `<rect x="${x - 6}" y="${-half * 1.12}" width="13" height="${half * 2.12}"
            rx="5"/>`,
            )
            .join('')}</g>`,
      point,
      { turn },
    ),
  );
  // The pieces are joined before relief is applied, so one call shapes the whole ring.
  return relief(joints.join(''), { edge: 3, height: 0.6 });
};

// The room: a hut on the beach that only regulars find.

function drawBay({ width, floor, name }: RoomView): string {
  const isWide = name === 'desktop';
  const sea = floor * (isWide ? 0.56 : 0.6);
  // The centre lies 6 above the horizon and the sea is painted later, so the water hides the lower
  // part. With a radius of 70, the sun stands 76 out of the sea.
  const sun: Point = [width * (isWide ? 0.5 : 0.58), sea - 6];
  // The trunk rises from the floor line and ends at x + lean, and the crown is moved to that same
  // point. Both must use the same sum, or the leaves would float beside the trunk.
  const palm = (x: number, height: number, lean: number): string =>
    `<path d="M${x} ${floor}Q${x + lean * 0.2} ${floor - height * 0.6} ${x + lean} ${floor - height}" fill="none"
      stroke="#2a1a20" stroke-width="13"/><g transform="translate(${x + lean} ${floor - height})">
      ${[-110, -74, -38, 0, 40, 76, 112]
        .map((turn) => `<path d="M0 0Q40 -46 96 -6Q46 -22 0 0Z" fill="#2a1a20" transform="rotate(${turn - 40})"/>`)
        .join('')}</g>`;
  // The sea is given the height of the whole floor and so runs far below the floor line. That does
  // no harm because drawHut paints its floor over it.
  return `<rect x="-40" y="-40" width="${width + 80}" height="${sea + 42}"
    fill="down #2a3f66 #a8506a@50 #ff9a4f@88 #ffd07a"/><circle cx="${sun[0]}" cy="${sun[1]}" r="${isWide ? 70 : 84}"
    fill="#fff0b8"/>
    <path d="M${width * 0.62} ${sea}Q${width * 0.72} ${sea - 74} ${width * 0.78} ${sea - 30}T${width * 0.96} ${sea}Z"
      fill="#5a3a5c"/>
    <rect x="-40" y="${sea}" width="${width + 80}" height="${floor}" fill="down #f2a06a #3f8a94@40 #1f5a6a"/>
    <path d="M${sun[0] - 70} ${sea + 15}h140M${sun[0] - 46} ${sea + 36}h96M${sun[0] - 60} ${sea + 60}h110"
      stroke="#ffe6a8" stroke-width="8"/>
    ${palm(width * 0.36, floor * 0.78, -60)}${palm(width * 0.7, floor * 0.7, 50)}`;
}

function drawHut(view: RoomView): string {
  const { width, floor, name } = view;
  const isWide = name === 'desktop';
  // A post is 38 wide and centred on its share of the width. The five rings are 42 wide, so they
  // stand out by 2 on each side, at heights 20 to 300 in steps of 70.
  const posts = (isWide ? [0.2, 0.8] : [0.06, 0.94]).map(
    (share) => `<rect x="${width * share - 19}" y="-40" width="38" height="${floor + 44}"
      fill="across #7a5a20 #e6c46a@40 #6d4c18"/>
      ${draw(
        5,
        (joint) => `<path d="M${width * share - 21} ${joint * 70 + 20}h42" stroke="#5a3f14"
        stroke-width="7"/>`,
      )}`,
  );
  // Tufts are 29 wide at the top but only 17 apart, so they overlap and leave no holes. Their tips
  // end between 38 and 63: index 0 gives 38, index 1 gives 49. The three extra tufts carry the
  // roof past the right edge.
  const thatch = draw(
    Math.ceil(width / 17) + 3,
    (index) => `M${index * 17 - 24} -40L${index * 17 - 12} ${38 + ((index * 37) % 26)}L${index * 17 + 5} -40Z`,
  );
  // A cane every 30 with a width of 27 leaves a slit of 3 through which the bay shows. The canes
  // reach to 1.02 of the floor height, and the floor covers their lower ends.
  const canes = draw(
    Math.ceil(width / 30) + 2,
    (index) =>
      `<rect x="${index * 30 - 30}" y="${floor * 0.8}" width="27" height="${floor * 0.22}"
      fill="across #7a5a20 #d9b55a@40 #6d4c18"/>`,
  );
  // The order is the depth of the scene: bay, railing, posts, roof, floor. The thatch is drawn
  // twice from the same path; the lighter copy sits 22 higher, so the darker tips show below it as
  // a second layer.
  return `${drawBay(view)}${canes}<rect x="-40" y="${floor * 0.77}" width="${width + 80}" height="15" fill="#5a3418"/>
    ${posts.join('')}
    <rect x="-40" y="-40" width="${width + 80}" height="66" fill="#6d4a20"/><path d="${thatch}" fill="#a87a38"/>
    <path d="${thatch}" fill="#d9ac5c" transform="translate(8 -22)"/>
    ${drawFloor(
      view,
      'down #8a5c34 #55361f@26 #1c130c',
      `<path d="${boardSeams(view, 16)}" stroke="#1c0f08"
      stroke-opacity=".6" stroke-width="7"/>`,
    )}`;
}

/** A tall carved post with two faces. */
const totem = `
  <path d="M-100 0H100V-30H-100Z" fill="across #3a1f0c #8a5a2c@40 #3a1f0c"/><g transform="translate(0 -200) scale(.86)">
  ${carvedFace(sand)}</g><g transform="translate(0 -470) scale(.74)">${carvedFace(sand)}</g>`;

/** A drink in half a coconut, on a barrel. */
const drink = `
  <path d="M-94 0Q-116 -90 -94 -180H94Q116 -90 94 0Z" fill="across #3a1f0c #a8703a@38 #3a1f0c"/>
  <path d="M-100 -36H100M-100 -148H100" stroke="#5d534d" stroke-width="13"/>
  <ellipse cy="-180" rx="94" ry="20" fill="#c98c4e"/>
  <path d="M-74 -268Q-70 -188 0 -186Q70 -188 74 -268Z" fill="across #3a1f12 #8a5a3a@40 #3a1f12"/>
  <ellipse cy="-268" rx="74" ry="17" fill="#fff6e6"/><ellipse cy="-266" rx="58" ry="11" fill="#ffb04a"/>
  <path d="M20 -270L60 -380" stroke="${coral}" stroke-width="9"/>
  <path d="M-70 -326Q-20 -392 42 -344L-8 -322Z" fill="${coral}"/>
  <path d="M-44 -344L-10 -322L2 -366L-8 -322L42 -344" stroke="#fff0c8" stroke-width="4" fill="none"/>
  <path d="M-12 -324L-2 -270" stroke="#c9a06a" stroke-width="5"/>
  <g transform="translate(62 -278)">
  ${[0, 72, 144, 216, 288]
    .map((turn) => `<ellipse cy="-19" rx="14" ry="20" fill="#ff7a9a" transform="rotate(${turn})"/>`)
    .join('')}
      <circle r="9" fill="#ffe08a"/></g>`;

const torch = `<path d="M-9 0L-7 -330H7L9 0Z" fill="across #7a5a20 #e6c46a@40 #6d4c18"/>
  <path d="M-30 -326H30L17 -262H-17Z" fill="#6d3f1c"/><path d="M-28 -316H28M-23 -296H23M-19 -278H19" stroke="#c98c4e"
    stroke-width="5"/>
  <path d="M-26 -326Q-44 -376 -10 -412Q-8 -384 4 -380Q2 -424 26 -446Q24 -400 34 -386Q46 -352 26 -326Z"
    fill="down #ff6a2c #ffb84a@55 #fff3b8"/>`;
/**
 * The glow is painted first here, so the torch stands in front of its own light. It is centred 370
 * above the foot before scaling: at 0.7 that is 259, so a torch at y 330 shines around y 71.
 */
const litTorch = (point: Point, scale: number): string =>
  `${shine([point[0], point[1] - 370 * scale], 300 * scale, '#ff9a3c', 0.65)}
    ${standing(torch, point, { scale, foot: 40 })}`;

/** A float of green glass in its net. */
const float = `<path d="M0 -260V-54" stroke="#3a2414" stroke-width="5"/>
  <circle r="54" fill="round #e6fff0 #4fc9a0@50 #1f6a5a"/>
  <path d="M-54 0Q0 30 54 0M-46 -28Q0 0 46 -28M0 -54Q-36 0 0 54M0 -54Q36 0 0 54" fill="none" stroke="#3a2414"
    stroke-width="5"/>`;
/**
 * The given point is the middle of the ball, not the upper end of the cord. The cord starts 260
 * above it, so at a scale of 0.66 and a y of 74 it begins near -98, above the top of the picture.
 * Here the glow lies over the glass.
 */
const litFloat = (point: Point, scale: number, color: string): string =>
  place(float, point, { scale }) + shine(point, 190 * scale, color, 0.6);

/**
 * The leaves share one root at the origin, so the whole plant is placed by its foot. Three greens
 * serve five leaves by going round: the fourth takes the first tone again.
 */
const fronds = [-66, -36, -8, 22, 50]
  .map(
    (turn, index) => `<g transform="rotate(${turn})">
  <path d="M0 0Q70 -120 0 -290Q-70 -120 0 0Z" fill="${['#1f5a42', '#2f7a56', '#3f9a6a'][index % 3]}"/>
  <path d="M0 0V-280" stroke="#7acb94" stroke-width="5"/></g>`,
  )
  .join('');

/**
 * Positions are fixed for each layout, so a piece that is moved has to be moved in each of them.
 * The tall layout has room for one torch and one float, and puts the drink and the leaves far
 * down, around y 1600. Later pieces stand in front, such as the totem before the leaves on the
 * desktop.
 */
const drawFurniture = ({ name }: RoomView): string =>
  name === 'desktop'
    ? `${place(fronds, [56, 690], { scale: 1 })}${standing(totem, [134, 600], { scale: 0.78, foot: 120 })}
      ${litTorch([262, 330], 0.7)}${litFloat([560, 74], 0.66, '#5ff0c0')}${litFloat([1050, 66], 0.74, '#5ff0c0')}
      ${litTorch([1340, 330], 0.7)}${standing(drink, [1460, 560], { scale: 0.94, foot: 120 })}
      ${place(mirrored(fronds), [1560, 800], { scale: 0.9 })}`
    : `${standing(totem, [72, 490], { scale: 0.56, foot: 120 })}${litTorch([740, 470], 0.7)}
      ${litFloat([560, 150], 0.7, '#5ff0c0')}${place(fronds, [720, 1640], { scale: 0.9 })}
      ${standing(drink, [140, 1590], { scale: 0.8, foot: 120 })}`;

export const tikiHideawayFelt: Felt = {
  name: 'tiki-hideaway',
  cloth: ['#6a4122', '#4a2d18', '#2a180b'],
  rail: { tones: ['#f0d27a', '#c9a044', '#7d5f1e'], trim: coral, polish: 0.25 },
  motif: drawMotif,
  ornament: bamboo,
  quality: 50,
};

export const tikiHideawayRoom = furnishedRoom({
  name: 'tiki-hideaway',
  night: '#150e0a',
  lamp: '#ffab5a',
  surroundings: drawHut,
  things: drawFurniture,
});
