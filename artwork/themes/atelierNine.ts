/*
 * Draws a studio theme as SVG strings: poster shapes for the two ends of the felt, and a room with
 * a mural, window light and a few pieces of furniture. The posters and furniture are fixed markup
 * built once when the module loads, each around its own origin. The functions then place that
 * markup by view, with one layout for the desktop and another for the rest. The two exports hand
 * these functions over, so nothing is placed until a view is given.
 */
import { besideBoard, type Felt, type FeltView } from '../lib/felt';
import type { RoomView } from '../lib/room';
import { boardSeams, furnishedRoom, shine, standing } from '../lib/scenery';
import { draw, place } from '../lib/shapes';

const [red, yellow, cream, ink] = ['#e2583e', '#f0c24b', '#efe6d6', '#1d2c40'];
/** On the cloth, where white texts lie, the same colours are deeper. */
const [brick, ochre, haze] = ['#cf4f38', '#9c741d', '#8296ae'];

// The felt: cut shapes in felt of other colours, composed like a poster at each end.

const leftPoster = `
  <circle r="250" fill="${brick}"/><path d="M0 -250A250 250 0 0 1 0 250Z" fill="#a33b29"/>
  <rect x="-330" y="-28" width="360" height="56" fill="${haze}"/>
  <path d="M120 300L360 300L360 60Z" fill="${ochre}"/>
  ${draw(5, (index) => `<rect x="${150 + index * 44}" y="-300" width="20" height="190" fill="${haze}"/>`)}`;

/**
 * The ochre shape is a quarter disc around its corner at -120, -330: both straight sides are 350
 * long, the same as the arc's radius. Change one of these numbers and the others have to follow.
 */
const rightPoster = `
  <path d="M-120 -330H230A350 350 0 0 1 -120 20Z" fill="${ochre}"/>
  <rect x="-310" y="-330" width="170" height="170" fill="${brick}"/>
  <g fill="none" stroke="${haze}" stroke-width="26"><circle cx="90" cy="200" r="150"/>
  <circle cx="90" cy="200" r="92"/></g>
  <circle cx="90" cy="200" r="40" fill="${brick}"/>
  <rect x="-330" y="120" width="230" height="26" fill="${haze}"/><rect x="-330" y="170" width="160" height="26"
  fill="${haze}"/>`;

function drawMotif(view: FeltView): string {
  const [first, second] = besideBoard(view);
  const scale = view.name === 'desktop' ? 0.92 : 0.74;
  // The opacity sits on the group and not on the shapes, so overlapping shapes are merged first
  // and do not show through one another.
  return `<g opacity=".66">${place(leftPoster, first, { scale })}${place(rightPoster, second, { scale })}</g>`;
}

// The room: a studio with a mural, in the light of a factory window.

const windowLight = (width: number, floor: number): string =>
  draw(3, (column) =>
    draw(2, (row) => {
      // Panes are 0.115 of the width and step by 0.13, which leaves the bars between them. Down
      // the wall they step by 0.42 of the floor line and are 0.36 high: with floor 500 the rows
      // cover 40 to 220 and 250 to 430. The slant to the right is 0.14 of the floor line, whatever
      // the width.
      const [x, y] = [width * 0.3 + column * width * 0.13, floor * (0.08 + row * 0.42)];
      return `<path d="M${x} ${y}h${width * 0.115}l${floor * 0.14} ${floor * 0.36}h${-width * 0.115}Z" fill="#fff1d0"
        opacity=".34"/>`;
    }),
  );

/**
 * The shapes are drawn around the middle of the wall and reach from x -505 to 430, so they are 935
 * wide at full size and about 860 at 0.92. The darker half disc lies on the red one and has to
 * come after it.
 */
const mural = ({ width, floor, name }: RoomView): string => {
  const size = name === 'desktop' ? 1 : 0.92;
  const shapes = `<circle cx="-330" cy="30" r="175" fill="${red}"/>
    <path d="M-330 -145A175 175 0 0 1 -330 205Z" fill="#ba432d"/>
    <path d="M-60 170L110 -120L280 170Z" fill="${yellow}"/><rect x="250" y="-160" width="180" height="180"
    fill="#2f5f8f"/>
    <path d="M430 20A180 180 0 0 1 250 200V20Z" fill="${cream}"/>
    ${draw(5, (index) => `<rect x="${-160 + index * 36}" y="-170" width="16" height="150" fill="${ink}"/>`)}`;
  return place(shapes, [width / 2, floor * 0.5], { scale: size });
};

/**
 * Paints the floor as well as the wall, from back to front, with the window light over the mural
 * so that it falls on the paint. The wall runs down to floor + 20 and the skirting ends at floor +
 * 4, exactly where the floor begins, so no gap can show. Fills such as "across" with a list of
 * tones are shorthand and not SVG paint, so the markup needs translating before a browser can draw
 * it.
 */
const drawWall = (view: RoomView): string => {
  const { width, height, floor } = view;
  return `<rect x="-40" y="-40" width="${width + 80}" height="${floor + 60}" fill="across #8d8577 #b9ae9b@40 #6f695f"/>
    ${mural(view)}${windowLight(width, floor)}
    <rect x="-40" y="${floor - 14}" width="${width + 80}" height="18" fill="#e9e0cf"/>
    <rect x="-40" y="${floor + 4}" width="${width + 80}" height="${height}" fill="down #9a7450 #6b4d34@35 #3f2e22"/>
    <path d="${boardSeams(view, 22)}" stroke="#2e2018" stroke-opacity=".5" stroke-width="4" fill="none"/>`;
};

/** A tall lamp on a jointed arm. */
const studioLamp = `
  <path d="M-74 0Q0 -34 74 0Z" fill="down #4b4b50 #1c1c1f"/>
  <path d="M0 -14L-34 -330L70 -540" stroke="${red}" stroke-width="13" fill="none" stroke-linejoin="round"/>
  <path d="M12 -40L-20 -328L78 -520" stroke="#8f2f1f" stroke-width="5" fill="none"/>
  <circle cx="-30" cy="-330" r="16" fill="#2a2a2d"/>
  <path d="M44 -584L102 -532L172 -420Q80 -386 8 -470Z" fill="slant #ff9679 #d04c34 #8f2f1f"/>
  <path d="M8 -470Q80 -386 172 -420Q120 -470 8 -470Z" fill="#fff3c9"/>`;

/** A chair of bent steel tube. */
const tubeChair = `
  <g fill="none" stroke-linejoin="round" stroke-linecap="round">
    <path d="M96 -6H-96V-170H84L112 -400" stroke="#4c5158" stroke-width="17"/>
    <path d="M96 -9H-92V-173H82L109 -400" stroke="#eef2f5" stroke-width="6"/></g>
  <path d="M-104 -192H86L90 -166H-104Z" fill="down #3c4c63 #1b2636"/><path d="M80 -210L104 -398L128 -396L106 -206Z"
  fill="across #3c4c63 #1b2636"/>`;

/** Three shelves with what a studio collects. */
const shelf = `
  <g fill="#2a2a2d"><rect x="-120" y="-420" width="8" height="420"/><rect x="112" y="-420" width="8" height="420"/></g>
  ${draw(4, (row) => `<rect x="-128" y="${-420 + row * 130}" width="256" height="12" fill="#d9b27c"/>`)}
  <circle cx="-60" cy="-336" r="40" fill="${yellow}"/><path d="M10 -290L50 -380L90 -290Z" fill="#2f5f8f"/>
  <rect x="-96" y="-240" width="22" height="80" fill="${red}"/>
  <rect x="-70" y="-226" width="18" height="66" fill="${cream}"/>
  <rect x="-48" y="-250" width="26" height="90" fill="#2f5f8f"/><path d="M30 -160V-200Q30 -240 60 -240T90 -200V-160Z"
  fill="${cream}"/>
  <rect x="-90" y="-110" width="90" height="80" fill="#7d6a55"/><circle cx="58" cy="-62" r="32" fill="${red}"/>`;

/**
 * The glow is placed by hand at the lamp's head and does not follow the lamp. On the desktop the
 * point 102, -420 of the lamp lands near 132 + 102 * 1.05 = 239 and 640 - 420 * 1.05 = 199, hence
 * [240, 200]. Move or rescale the lamp and the glow must move too.
 */
const drawFurniture = ({ name }: RoomView): string =>
  name === 'desktop'
    ? `${standing(studioLamp, [132, 640], { scale: 1.05, foot: 90 })}${shine([240, 200], 330, '#ffe3a1', 0.5)}
      ${standing(shelf, [1490, 470], { scale: 0.98, foot: 130 })}
      ${standing(tubeChair, [1400, 800], { scale: 0.72, foot: 120 })}`
    : `${standing(studioLamp, [70, 560], { scale: 0.78, foot: 90 })}${shine([150, 225], 240, '#ffe3a1', 0.5)}
      ${standing(shelf, [715, 470], { scale: 0.8, foot: 130 })}
      ${standing(tubeChair, [650, 1560], { scale: 0.9, foot: 120 })}`;

export const atelierNineFelt: Felt = {
  name: 'atelier-nine',
  cloth: ['#315178', '#25405f', '#182b42'],
  rail: { tones: ['#e6c291', '#b98c58', '#7d5a36'], trim: cream, polish: 0.15 },
  motif: drawMotif,
};

export const atelierNineRoom = furnishedRoom({
  name: 'atelier-nine',
  night: '#1e1a1c',
  lamp: '#ffe3b0',
  surroundings: drawWall,
  things: drawFurniture,
});
