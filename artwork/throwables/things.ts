/*
 * Collects drawings of objects as SVG fragments on the 96 by 96 grid, keyed by the name their file
 * will get. They refer to gradients by url(#name) and leave it to the script to define them. The
 * hands are built from limb strokes and share one heart outline with the plain heart, while the
 * coin takes its two shapes from the emblem, so a change to the emblem changes the coin.
 */
import { emblem } from '../lib/emblem';

/**
 * Shows as the rim of each limb: the path is stroked 3 wider in this colour first, which leaves
 * 1.5 on either side of the lighter stroke. A limb sets neither fill nor line caps, so it needs a
 * group around it with fill="none" and round caps. A later limb covers the rim of an earlier one,
 * so their order decides which finger lies in front.
 */
const skinEdge = '#c77a14';

/** A finger or an arm as a thick line with a darker rim. */
const limb = (path: string, width: number) =>
  `<path d="${path}" stroke="${skinEdge}" stroke-width="${width + 3}"/>
    <path d="${path}" stroke="#ffcf45" stroke-width="${width}"/>`;

/**
 * Begins and ends at the lower tip and mirrors itself about x = 48, reaching from 6 to 90. Users
 * that shrink it must move it back to the middle: with translate(31 0) scale(.36) the centre lands
 * on 31 + 17.28 = 48.28, and with translate(28 33) scale(.42) on 48.16.
 */
const heart =
  'M48 88C36 74 6 58 6 34C6 18 18 9 30 9C38 9 45 13 48 21C51 13 58 9 66 9C78 9 90 18 90 34C90 58 60 74 48 88Z';

/**
 * The coin's thickness is a dark ellipse of the same size, 6 further right and 3 lower, drawn
 * under the gold one. In heart-fingers the sleeve follows the limbs, to hide where the hand ends.
 * In heart-hands the heart comes first, so that the fingers lie over it, and the group h holds a
 * hand with its sleeve, which the matrix repeats at 96 - x; a change to one hand therefore reaches
 * both. The bottle is drawn upright and tilted as a whole around 48,48, so its label and its shine
 * stay in line.
 */
export const things: Record<string, string> = {
  banana: `<path d="M23 20C12 54 38 94 80 84Q88 80 84 73C62 71 44 50 40 18Z" fill="url(#banana)"/>
    <path d="M23 20C12 54 38 94 80 84L83 79C48 82 28 56 31 19Z" fill="#d98c0a" opacity=".45"/>
    <path d="M38 30C42 50 54 66 70 73" fill="none" stroke="#fffbd0" stroke-width="4" stroke-linecap="round"
    opacity=".8"/>
    <path d="M22 21L20 8Q27 3 34 6L41 19Q32 17 22 21Z" fill="#8a6a1c"/>
    <path d="M80 84Q88 80 84 73Q78 74 76 78T80 84Z" fill="#5b3a12"/>`,

  beer: `<path d="M64 40H74Q88 40 88 54V62Q88 76 74 76H64" fill="none" stroke="#ffe7b3" stroke-width="8"
    opacity=".9"/>
    <path d="M14 28H68V82Q68 91 59 91H23Q14 91 14 82Z" fill="url(#beer)"/>
    <path d="M26 44V78M41 44V78M56 44V78" stroke="#fff" stroke-width="6" stroke-linecap="round" opacity=".32"/>
    <path d="M14 40C4 36 5 22 16 21C18 9 32 6 39 14C46 5 60 8 62 18C74 16 80 30 70 38C68 40 66 40 64 40V50Q64 56 59 56T54 50V41H30V46Q30 51 25.5 51T21 46V41Q17 42 14 40Z" fill="url(#foam)"/>`,

  bomb: `<path d="M58 24Q64 8 76 14T86 22" fill="none" stroke="#c9a368" stroke-width="5" stroke-linecap="round"/>
    <path d="M87 6L89 17L96 22L88 26L85 36L80 27L70 25L79 19Z" fill="url(#flame)"/>
    <path d="M44 22L60 14L68 29L54 38Z" fill="#5a6078"/><circle cx="40" cy="57" r="34" fill="url(#iron)"/>
    <path d="M16 50Q20 36 32 32" fill="none" stroke="#fff" stroke-width="6" stroke-linecap="round"
    opacity=".5"/>`,

  bottle: `<g transform="rotate(28 48 48)"><path d="M40 16H56V30C56 38 66 42 66 54V86Q66 93 59 93H37Q30 93 30 86V54C30 42 40 38 40 30Z" fill="url(#glassGreen)"/>
    <path d="M39 2H57V22H39Z" fill="url(#gold)"/>
    <path d="M38 8H58" stroke="#a5640a" stroke-width="2" opacity=".6"/>
    <path d="M30 58H66V80H30Z" fill="url(#paper)"/><path d="M48 61L54 69L48 78L42 69Z" fill="#ef1552"/>
    <path d="M36 52Q37 44 43 38" fill="none" stroke="#fff" stroke-width="4" stroke-linecap="round"
    opacity=".55"/></g>`,

  coin: `<ellipse cx="51" cy="50" rx="41" ry="42" fill="#a9620a"/>
    <ellipse cx="45" cy="47" rx="41" ry="42" fill="url(#gold)"/>
    <ellipse cx="45" cy="47" rx="32" ry="33" fill="none" stroke="#b06f0c" stroke-width="3" opacity=".65"/>
    <g transform="translate(22.5 22) scale(.45 .5)" fill="#a9620a"><path d="${emblem.letter}"/>
    <path d="${emblem.gem}"/></g>
    <path d="M14 36Q20 18 38 13" fill="none" stroke="#fff" stroke-width="5" stroke-linecap="round"
    opacity=".75"/>`,

  crown: `<path d="M14 62H82L78 84H18Z" fill="#a90835"/>
    <path d="M8 26L28 46L48 12L68 46L88 26L80 74H16Z" fill="url(#gold)"/>
    <path d="M15 70H81L79 86Q48 92 17 86Z" fill="url(#gold)"/>
    <path d="M15 71Q48 78 81 71" fill="none" stroke="#a5640a" stroke-width="2.5" opacity=".6"/>
    <g fill="url(#red)"><circle cx="8" cy="24" r="6"/><circle cx="88" cy="24" r="6"/>
    <circle cx="48" cy="10" r="7"/><path d="M48 48L55 57L48 67L41 57Z"/></g>
    <g fill="url(#blue)"><circle cx="28" cy="60" r="4.5"/><circle cx="68" cy="60" r="4.5"/></g>
    <path d="M26 80H27M48 83H49M69 80H70" stroke="#fff" stroke-width="6" stroke-linecap="round" opacity=".85"/>`,

  eyes: `<ellipse cx="26" cy="48" rx="21" ry="32" fill="url(#white)"/>
    <ellipse cx="70" cy="48" rx="21" ry="32" fill="url(#white)"/>
    <ellipse cx="18" cy="53" rx="11" ry="15" fill="#3a2033"/>
    <ellipse cx="62" cy="53" rx="11" ry="15" fill="#3a2033"/>
    <circle cx="14" cy="47" r="4.5" fill="#fff"/><circle cx="58" cy="47" r="4.5" fill="#fff"/>`,

  heart: `<path d="${heart}" fill="url(#red)"/>
    <path d="M16 34Q17 21 29 19" fill="none" stroke="#fff" stroke-width="7" stroke-linecap="round"
    opacity=".65"/>`,

  'heart-fingers': `<path transform="translate(31 0) scale(.36)" d="${heart}" fill="url(#red)"/>
    <g fill="none" stroke-linecap="round"
    stroke-linejoin="round">${limb('M44 78V74', 26)}${limb('M36 70L56 41', 15)}
    ${limb('M61 70L42 40', 15)}${limb('M46 63H66', 12)}${limb('M44 74H64', 12)}</g>
    <path d="M27 81Q27 78 30 78H62Q65 78 65 81V90Q65 94 61 94H31Q27 94 27 90Z" fill="url(#red)"/>`,

  'heart-hands': `<path transform="translate(28 33) scale(.42)" d="${heart}" fill="url(#red)"/>
    <g id="h"><g fill="none" stroke-linecap="round" stroke-linejoin="round">${limb('M15 80L19 62', 19)}
    ${limb('M17 58C7 38 14 17 28 16C35 16 38 21 39 28', 15)}${limb('M19 59C24 68 32 74 39 80', 14)}</g>
    <path d="M3 77Q3 73 7 74L24 77Q27 78 26 81L24 91Q23 94 20 94L3 91Q0 90 1 87Z" fill="url(#red)"/></g>
    <use href="#h" transform="matrix(-1 0 0 1 96 0)"/>`,

  zzz: `<g fill="url(#dream)" stroke="#33479c" stroke-width="2.5" stroke-linejoin="round">
      <path d="M6 48H46V59L25 80H47V92H5V81L26 60H6Z"/><path d="M44 22H74V31L59 46H75V55H43V46L58 31H44Z"/>
      <path d="M72 4H92V10L82 20H93V27H71V20L81 11H72Z"/></g>`,
};
