/*
 * Holds drawings as fragments of SVG on a grid of 96 by 96, keyed by name, without the svg tag
 * around them. The script in throwables.ts wraps each fragment, writes it to a file named after
 * its key and adds the gradients it finds by searching the text for url(#name). A paint must
 * therefore be spelled exactly as in paints.ts, or the shape is left without its gradient. Within
 * a drawing, later shapes cover earlier ones.
 */
import { ink } from './paints';

/**
 * The ears come first, so that the head covers their inner sides, and the pale face goes on last.
 * The ears mirror each other about x = 48, the middle of the grid: 14 and 82 add up to 96. Both
 * monkeys start from this string, so a change here alters two pictures, and eyes or hands have to
 * be added after it.
 */
const monkeyHead = `<circle cx="14" cy="46" r="12" fill="url(#fur)"/>
  <circle cx="82" cy="46" r="12" fill="url(#fur)"/>
  <circle cx="14" cy="46" r="7" fill="url(#cream)"/><circle cx="82" cy="46" r="7" fill="url(#cream)"/>
  <path d="M48 8C53 3 60 5 61 9C77 14 84 30 83 50C82 74 68 88 48 88S14 74 13 50C12 28 24 10 48 8Z"
  fill="url(#fur)"/>
  <path d="M48 34C56 22 75 26 75 44C75 50 72 54 70 56C76 72 64 84 48 84S20 72 26 56C24 54 21 50 21 44C21 26 40 22 48 34Z" fill="url(#cream)"/>`;

/**
 * The nostrils are lines only 1 long; with a stroke of 4 and round caps each becomes a dot 5 wide
 * and 4 high, and without the caps they would be thin slivers. The smile is a curve whose control
 * point lies at y = 80, but it reaches only halfway there, to 73.5.
 */
const monkeyMouth = `<path d="M44 58H45M51 58H52" stroke="${ink}" stroke-width="4" stroke-linecap="round"/>
  <path d="M34 67Q48 80 62 67" fill="none" stroke="${ink}" stroke-width="4" stroke-linecap="round"/>`;

/**
 * The white glint moves and grows with the size and sits towards the upper left, where the
 * gradients are lightest too. dot(36, 45, 6) puts it at 34.2, 42.6 with a radius of 2.1. It must
 * follow the dark circle, which would otherwise hide it.
 */
const dot = (x: number, y: number, size: number) =>
  `<circle cx="${x}" cy="${y}" r="${size}" fill="${ink}"/>
    <circle cx="${x - size * 0.3}" cy="${y - size * 0.4}" r="${size * 0.35}" fill="#fff"/>`;

/**
 * The matrix in monkey-hands maps x to 96 - x, so the second hand mirrors the first and its edge
 * at 3 lands on 93. The hands cover the place of the eyes, which is why no dots are drawn there.
 * The id h is good for one file only: another drawing uses it as well, so the two cannot share a
 * page inline. The worm's body is one curve stroked twice, 25 wide and then 20 wide, moved by 1 up
 * and left, which leaves a dark rim that is thicker below and to the right.
 */
export const creatures: Record<string, string> = {
  'monkey-face': `${monkeyHead}${dot(36, 45, 6)}${dot(60, 45, 6)}${monkeyMouth}`,

  'monkey-hands': `${monkeyHead}${monkeyMouth}
    <g id="h"><path d="M3 84C2 70 10 56 20 48C22 36 28 30 33 34C37 29 42 31 42 36C47 34 50 39 47 44C50 50 46 58 38 61C30 68 25 74 24 84C22 95 4 95 3 84Z" fill="url(#fur)"/>
    <path d="M33 34Q29 40 29 46M42 36Q37 41 36 47M47 44Q42 46 40 50" fill="none" stroke="#4d2a14"
    stroke-width="2.5" stroke-linecap="round"/></g>
    <use href="#h" transform="matrix(-1 0 0 1 96 0)"/>`,

  fish: `<path d="M70 48C80 34 88 28 94 28C90 40 90 56 94 68C86 68 78 62 70 52Z" fill="url(#orange)"/>
    <path d="M34 26C40 10 56 8 66 14C62 20 62 26 64 32ZM42 72C46 82 54 86 62 84C60 78 60 74 62 68Z"
    fill="url(#orange)"/>
    <path d="M4 50C10 32 28 22 46 24C62 26 72 38 78 49C70 64 58 74 42 74C24 74 10 66 4 50Z" fill="url(#blue)"/>
    <path d="M38 25Q50 48 36 74M54 27Q64 48 51 73" fill="none" stroke="#eaf7ff" stroke-width="5"
    stroke-linecap="round" opacity=".85"/>
    <circle cx="22" cy="44" r="8" fill="#fff"/><circle cx="20" cy="44" r="4.5" fill="#10233f"/>
    <circle cx="18.5" cy="42" r="1.5" fill="#fff"/>
    <path d="M6 53Q12 58 18 57" fill="none" stroke="#0e3f88" stroke-width="3" stroke-linecap="round"/>`,

  ghost: `<path d="M48 6C70 6 80 22 80 42C80 50 92 48 92 56C92 63 84 65 80 64V84C80 92 72 92 69 86C66 92 58 92 55 86C52 92 44 92 41 86C38 92 30 92 27 86C24 92 16 92 16 84V64C11 65 4 63 4 56C4 48 16 50 16 42C16 22 26 6 48 6Z" fill="url(#ghost)"/>
    <ellipse cx="37" cy="38" rx="6" ry="9" fill="#29304d"/><ellipse cx="60" cy="37" rx="5" ry="7" fill="#29304d"/>
    <circle cx="35" cy="34" r="2.2" fill="#fff"/><circle cx="58" cy="34" r="1.8" fill="#fff"/>
    <path d="M34 53Q48 60 62 52Q62 62 57 64V70A8 8 0 0 1 41 70V66Q35 62 34 53Z" fill="#29304d"/>
    <path d="M42 61Q50 57 56 62V70A7 7 0 0 1 42 70Z" fill="#ff6f86"/>`,

  penguin: `<path d="M34 80C20 82 12 90 18 93H42Q46 93 45 88ZM62 80C76 82 84 90 78 93H54Q50 93 51 88Z"
    fill="url(#orange)"/>
    <path d="M22 44C10 52 4 66 8 76C14 76 22 70 26 64ZM74 44C86 52 92 66 88 76C82 76 74 70 70 64Z"
    fill="url(#navy)"/>
    <path d="M48 4C68 4 76 20 76 42C80 60 78 90 48 90S16 60 20 42C20 20 28 4 48 4Z" fill="url(#navy)"/>
    <path d="M48 28C54 18 70 20 69 35C68 42 66 44 67 50C72 68 66 85 48 85S24 68 29 50C30 44 28 42 27 35C26 20 42 18 48 28Z" fill="url(#white)"/>
    ${dot(37, 34, 4.5)}${dot(59, 34, 4.5)}
    <path d="M39 42Q48 36 57 42Q53 52 48 52T39 42Z" fill="url(#orange)"/>
    <path d="M40 43.5Q48 46 56 43.5" fill="none" stroke="#a6460a" stroke-width="1.8"/>`,

  turtle: `<path d="M26 68C18 72 14 80 18 86C26 88 34 82 36 76ZM60 74C62 82 70 88 78 84C80 78 76 70 70 66Z"
    fill="url(#leaf)"/>
    <path d="M8 66Q2 70 3 74Q12 76 20 70Z" fill="url(#leaf)"/>
    <path d="M64 62C64 50 68 34 80 32C92 31 95 42 92 50C89 58 80 58 78 66Q74 74 66 72Z" fill="url(#leaf)"/>
    <path d="M10 66C10 40 24 22 42 22S74 42 74 66Q74 72 68 72H16Q10 72 10 66Z" fill="url(#shell)"/>
    <path d="M42 34L54 42L50 56H34L30 42ZM42 34V23M54 42L65 38M50 56L55 71M34 56L29 71M30 42L19 38"
    fill="none" stroke="#1d4a2b" stroke-width="3" stroke-linejoin="round" stroke-linecap="round" opacity=".75"/>
    <path d="M9 66Q42 76 75 66Q77 74 69 75H16Q8 74 9 66Z" fill="url(#gold)"/>
    ${dot(83, 42, 4)}<path d="M82 51Q87 52 90 48" fill="none" stroke="#1d4a2b" stroke-width="2.5"
      stroke-linecap="round"/>`,

  worm: `<g fill="none" stroke-linecap="round" stroke-linejoin="round">
      <path d="M70 26C78 44 62 52 54 46C42 38 34 46 38 56C42 68 28 82 12 76" stroke="#a52c55" stroke-width="25"/>
      <path d="M69 25C77 43 61 50 53 44C41 36 33 45 37 55C41 66 27 80 12 74" stroke="#ee7593" stroke-width="20"/>
      <path d="M62 25C64 32 61 38 56 38C42 32 28 40 31 54C33 61 25 70 14 69" stroke="#ffc2cf" stroke-width="5"
      opacity=".75"/>
      <path d="M57 55Q63 46 58 36M33 46Q43 45 47 38M29 63Q39 62 47 58M17 84Q21 75 18 65" stroke="#b33560"
      stroke-width="3" opacity=".7"/></g>
    <circle cx="70" cy="24" r="17" fill="url(#pink)"/><circle cx="65" cy="20" r="6.5" fill="#fff"/>
    <circle cx="79" cy="20" r="6" fill="#fff"/>
    <circle cx="67" cy="21" r="3.2" fill="${ink}"/><circle cx="80" cy="21" r="3" fill="${ink}"/>
    <path d="M64 31Q72 38 80 30" fill="none" stroke="#7d1c40" stroke-width="3" stroke-linecap="round"/>`,

  skull: `<path d="M48 5C74 5 88 22 88 44C88 58 82 64 76 67V78Q76 90 64 90H32Q20 90 20 78V67C14 64 8 58 8 44C8 22 22 5 48 5Z" fill="url(#bone)"/>
    <path d="M18 48C18 37 26 34 33 35S44 42 42 51S33 62 27 61S18 56 18 48ZM78 48C78 37 70 34 63 35S52 42 54 51S63 62 69 61S78 56 78 48Z" fill="#232433"/>
    <path d="M48 57L55 69Q51 72 48 69Q45 72 41 69Z" fill="#232433"/>
    <path d="M34 77V89M43.5 78V90M52.5 78V90M62 77V89" stroke="#55566b" stroke-width="3"
    stroke-linecap="round"/>
    <circle cx="30" cy="48" r="3.5" fill="#ff4d70"/><circle cx="66" cy="48" r="3.5" fill="#ff4d70"/>`,

  poop: `<path d="M46 6C58 8 66 16 62 27C74 28 78 38 73 47C86 48 90 58 84 66C94 70 94 88 80 90H16C2 88 2 70 12 66C6 56 12 47 24 47C18 36 26 28 36 27C46 24 50 14 46 6Z" fill="url(#brown)"/>
    <path d="M28 46Q48 52 70 45M15 66Q48 74 81 65" fill="none" stroke="#4a2610" stroke-width="3.5"
    stroke-linecap="round" opacity=".5"/>
    <circle cx="36" cy="55" r="9" fill="#fff"/><circle cx="61" cy="55" r="9" fill="#fff"/>
    <circle cx="38" cy="56" r="4.5" fill="${ink}"/><circle cx="59" cy="56" r="4.5" fill="${ink}"/>
    <path d="M32 71H66Q62 84 49 84T32 71Z" fill="#fff"/>`,
};
