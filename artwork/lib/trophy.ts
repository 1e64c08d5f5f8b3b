/*
 * Holds pieces of gold artwork as SVG text: gradients, a cup, and a function that builds a laurel
 * wreath. The pieces refer to each other only by id, so the caller must put them into one drawing
 * under the ids they expect. The wreath needs no gradient, because its leaves carry plain fills.
 */
import { emblem } from './emblem';
import { short } from './svg';

/** Polished gold, lit from the left; `id` names the gradient for the shapes that use it. */
export const goldGradient = (id: string) => `
  <linearGradient id="${id}">
    <stop stop-color="#8f5d17"/><stop offset=".16" stop-color="#eec068"/><stop offset=".3" stop-color="#fff3c9"/>
    <stop offset=".46" stop-color="#e6ad48"/><stop offset=".74" stop-color="#a66d1c"/><stop offset=".9" stop-color="#efc46c"/>
    <stop offset="1" stop-color="#8f5d17"/>
  </linearGradient>`;

/** A cup with two handles in a box of 200 by 220; needs the gradients "g" (gold) and "d" (the dark foot). */
export const trophyCup = `
  <path fill="none" stroke="#7d4f12" stroke-width="11" d="M54 38C10 30 14 92 72 100M146 38C190 30 186 92 128 100"/>
  <path fill="none" stroke="#efc066" stroke-width="7" d="M54 38C10 30 14 92 72 100M146 38C190 30 186 92 128 100"/>
  <path fill="url(#g)" d="M48 22H152C153 82 138 122 100 130C62 122 47 82 48 22Z"/>
  <path fill="#fff" fill-opacity=".35" d="M62 30H74C73 70 80 100 92 120C72 108 62 74 62 30Z"/>
  <rect fill="url(#g)" x="42" y="12" width="116" height="13" rx="6.5"/>
  <path fill="#6b4210" fill-opacity=".5" d="M48 25H152V29H48Z"/>
  <path fill="url(#g)" d="M88 126H112L108 142Q108 152 124 162H76Q92 152 92 142Z"/>
  <rect fill="url(#g)" x="86" y="134" width="28" height="7" rx="3.5"/>
  <path fill="url(#g)" d="M70 162H130L136 174H64Z"/>
  <rect fill="url(#d)" x="56" y="174" width="88" height="28" rx="3"/>
  <rect fill="url(#g)" x="82" y="181" width="36" height="14" rx="2"/>
  <rect fill="url(#g)" x="48" y="202" width="104" height="9" rx="3"/>
  <g fill="#7a4a0e" transform="translate(78 48)scale(.44)"><path d="${emblem.letter}"/><path fill="#d5103f" d="${emblem.gem}"/></g>`;

/**
 * Runs from top to bottom, since `x2` is 0 and `y2` is 1. The id is fixed because the cup asks for
 * "d" by name.
 */
export const darkFoot = `
  <linearGradient id="d" x2="0" y2="1"><stop stop-color="#45383c"/><stop offset="1" stop-color="#171114"/></linearGradient>`;

/**
 * The leaf grows upwards from its stem at 0 0, so turning and scaling it leaves the stem in place.
 */
const leaf = 'M0 0C9-8 10-24 0-38C-8-25-8-9 0 0Z';

/**
 * `leaves` counts the pairs on one branch, so the whole wreath shows four times as many.
 */
type Wreath = { centerX: number; centerY: number; radius: number; leaves: number; leafSize: number; sweep: number };

/** An open laurel wreath: two branches that rise from the foot of a circle over `sweep` degrees each. */
export function laurelWreath({ centerX, centerY, radius, leaves, leafSize, sweep }: Wreath): string {
  const pairs = Array.from({ length: leaves }, (_, index) => {
    const along = (index + 0.5) / leaves;
    // With y pointing down, 90 is the foot. Ten leaves over a sweep of 120 run from 72 to -36, up
    // the right side.
    const angle = 90 - 12 - along * sweep;
    const x = short(Math.cos((angle * Math.PI) / 180) * radius);
    const y = short(Math.sin((angle * Math.PI) / 180) * radius);
    const size = short(leafSize * (1 - along * 0.3), 2);
    const leafAt = (turn: number, fill: string) =>
      `<path fill="${fill}" d="${leaf}" transform="translate(${x} ${y})rotate(${short(angle + turn)})scale(${size})"/>`;
    // Turned by `angle` alone, a leaf would follow the branch; 42 tips it outwards and -36
    // inwards.
    return leafAt(42, '#e9bd62') + leafAt(-36, '#b97f2b');
  });
  // The left branch is the right one mirrored about `centerX`. A second wreath in one drawing
  // would repeat the id "b".
  return `<g id="b" transform="translate(${centerX} ${centerY})">${pairs.join('')}</g>
    <use href="#b" transform="translate(${2 * centerX})scale(-1 1)"/>`;
}
