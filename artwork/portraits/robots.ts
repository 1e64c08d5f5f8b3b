/*
 * Holds robot portraits by name, each with two ground colours and a finished string of SVG markup.
 * The strings are put together once, when the module loads, and later reads get the same objects.
 * Within a drawing the order of the fragments is the order of painting: a body or jacket comes
 * first, the head goes over the neck and the face over the head. A fragment moved to an earlier
 * place can therefore vanish behind its neighbours.
 */
import { bowTie, both, jacket, line, shape, type Portrait } from './parts';

const steel = '#c6cfdb';
/**
 * Shared by croupier's side boxes and voltage's stalks, so a new value recolours both portraits.
 */
const shade = '#8c98ab';

/**
 * Only rx is written, and SVG then uses it for ry too. A radius of half the height gives round
 * ends, as in beep's bar, 5 high with a radius of 2.5.
 */
const box = (x: number, y: number, width: number, height: number, radius: number, fill: string) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${fill}"/>`;

/**
 * Discs on one centre make rings if the larger comes first. Cyclops stacks radii 19, 14.5, 9.5 and
 * 4.5; in reverse order only the disc of 19 would be seen.
 */
const dot = (x: number, y: number, radius: number, fill: string) =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="${fill}"/>`;

/** An eye that shines from within. */
const lamp = (x: number, y: number, size: number, color: string) =>
  `${dot(x, y, size, '#1a1d29')}${dot(x, y, size * 0.66, color)}${dot(x - size * 0.22, y - size * 0.24, size * 0.2, '#fff')}`;

/**
 * The neck reaches from y 74 to 90 and the torso, painted after it, starts at 88, so they overlap
 * by 2 units and leave no gap. detail is raw markup laid over the torso and is empty by default.
 * It has to stay above y 104.5, where drawPortrait's square ends; rusty's bolts sit at 100.
 */
const body = (
  color: string,
  detail = '',
) => `${box(42, 74, 16, 16, 2, '#5b6577')}${line('M42 79H58M42 84H58', 1.6, '#3c4454')}
  ${shape(color, 'M10 112V98Q10 88 22 88H78Q90 88 90 98V112Z')}${detail}`;

/**
 * Hidden overlaps join the parts: croupier's side boxes span 12 to 22, and the head, painted later
 * from 18, leaves 6 units of each in sight. In jukebox each bar starts 1 further left and is 2
 * wider than the one before, giving 40 to 60, 39 to 61 and 38 to 62, all centred on 50. Porthole's
 * ten rivets stand 0.628 apart, about a tenth of a full turn in radians, at 28.5 from the centre,
 * midway between the discs of radius 25 and 32.
 */
export const robots: Readonly<Record<string, Portrait>> = {
  croupier: {
    light: '#5fbf9b',
    dark: '#0e3b36',
    drawing: `${jacket('#1c202c')}${bowTie('#ef1552')}${both(box(12, 48, 10, 18, 4, shade))}
      ${box(18, 26, 64, 56, 16, steel)}${box(25, 42, 50, 22, 11, '#1a1d29')}${dot(38, 53, 5, '#62f0c2')}${dot(62, 53, 5, '#62f0c2')}
      ${line('M41 72H59M45 69.5V74.5M50 69.5V74.5M55 69.5V74.5', 2, '#6a7588')}
      ${shape('#1d7f56', 'M18 36Q18 20 50 20T82 36L94 44Q50 30 6 44Z')}${shape('#2fb37c', 'M18 36Q50 24 82 36L94 44Q50 30 6 44Z')}`,
  },
  rusty: {
    light: '#e0b07a',
    dark: '#5e3413',
    drawing: `${body('#8a4a22', `${dot(22, 100, 3, '#5e3013')}${dot(78, 100, 3, '#5e3013')}`)}
      ${line('M50 24V10', 3.4, '#7b431f')}${dot(50, 8, 5, '#ffd166')}${both(box(11, 46, 9, 20, 2, '#7b431f'))}
      ${box(18, 24, 64, 56, 4, '#c5733a')}${shape('#a95a29', 'M18 62L34 70L30 80H22Q18 80 18 76ZM66 24L82 38V28Q82 24 78 24Z')}
      ${shape('#d98b50', 'M24 28H48L42 34H24Z')}${lamp(36, 46, 10, '#ffd166')}${lamp(65, 48, 7, '#ffd166')}
      ${box(34, 64, 32, 9, 2, '#4a2510')}${line('M40 64V73M46 64V73M52 64V73M58 64V73', 1.8, '#c5733a')}
      ${[
        [22, 28],
        [78, 76],
        [78, 28.5],
      ]
        .map(([x, y]) => dot(x!, y!, 1.7, '#6b3616'))
        .join('')}`,
  },
  beep: {
    light: '#8fd8ff',
    dark: '#1c4f8f',
    drawing: `${body('#f4f7fb', box(36, 95, 28, 5, 2.5, '#6bd2ff'))}${line('M34 28L26 10M66 28L74 10', 2.8, '#dfe7f0')}${dot(26, 9, 4.4, '#ef1552')}${dot(74, 9, 4.4, '#ef1552')}
      ${both(`<ellipse cx="15" cy="54" rx="6" ry="10" fill="#6bd2ff"/>`)}
      <ellipse cx="50" cy="53" rx="35" ry="30" fill="#f7fafd"/>${shape('#dbe5ef', 'M15.5 58Q50 84 84.5 58Q80 83 50 83T15.5 58Z')}
      <ellipse cx="50" cy="53" rx="27" ry="20" fill="#14213a"/>
      ${line('M33 52Q37 44 41 52M59 52Q63 44 67 52', 3.6, '#6bf0ff')}${line('M43 61Q50 67 57 61', 3.2, '#6bf0ff')}`,
  },
  voltage: {
    light: '#8b74f0',
    dark: '#241258',
    drawing: `${body('#2c2f45', shape('#ffd23f', 'M53 91L44 101H49L46 110L57 99H51Z'))}
      ${both(`${line('M27 28V14', 4, shade)}${line('M22 24H32M22 20H32M22 16H32', 2.4, '#ffb03a')}${dot(27, 10, 5, '#ffe27a')}`)}
      ${line('M33 10L41 14L45 6L53 14L58 6L67 10', 2.4, '#fff3b8')}
      ${shape('#ffd23f', 'M28 26H72L84 42V66L72 82H28L16 66V42Z')}${shape('#e5ae1d', 'M16 62L28 76H72L84 62V66L72 82H28L16 66Z')}
      ${shape('#1a1d29', 'M24 44L46 50L44 59L28 57ZM76 44L54 50L56 59L72 57Z')}${shape('#7df9ff', 'M29 48.5L42 52L40.5 56L31 54.5ZM71 48.5L58 52L59.5 56L69 54.5Z')}
      ${line('M36 70L41 66L46 70L50 66L54 70L59 66L64 70', 2.8, '#1a1d29')}`,
  },
  porthole: {
    light: '#4fb8c9',
    dark: '#0b3344',
    drawing: `${body('#d9a441', line('M20 98H80', 2.4, '#a87724'))}${line('M64 24V10H74', 6, '#c18d2f')}${box(72, 5, 8, 10, 2, '#7df9ff')}
      ${both(`${dot(17, 54, 8, '#b88328')}${dot(17, 54, 3.4, '#7a5313')}`)}
      ${dot(50, 52, 32, '#d9a441')}${dot(50, 52, 25, '#a87724')}${dot(50, 52, 21.5, '#d8f6ff')}
      ${shape('#4aa6c4', 'M28.5 56Q36 51 43 56T57 56T71.5 56Q69 73.5 50 73.5T28.5 56Z')}
      ${dot(42, 48, 5, '#14213a')}${dot(58, 48, 5, '#14213a')}${dot(40.5, 46, 1.7, '#fff')}${dot(56.5, 46, 1.7, '#fff')}${line('M44 62Q50 67 56 62', 2.6, '#14213a')}
      ${Array.from({ length: 10 }, (_, index) => dot(50 + 28.5 * Math.cos(index * 0.628), 52 + 28.5 * Math.sin(index * 0.628), 1.5, '#7a5313')).join('')}`,
  },
  jukebox: {
    light: '#ff8fb8',
    dark: '#6b1148',
    drawing: `${body('#3a1436', line('M30 96H70M30 102H70', 2.4, '#ff8fb8'))}
      ${shape('#ffd166', 'M16 82V46Q16 10 50 10T84 46V82Z')}${shape('#ff4f7b', 'M22 82V47Q22 16 50 16T78 47V82Z')}
      ${shape('#5fe3d0', 'M28 82V48Q28 22 50 22T72 48V82Z')}${shape('#2a1030', 'M33 82V49Q33 27 50 27T67 49V82Z')}
      ${dot(42, 48, 6, '#fff6da')}${dot(58, 48, 6, '#fff6da')}${dot(43.5, 49, 3, '#2a1030')}${dot(56.5, 49, 3, '#2a1030')}
      ${[62, 67, 72].map((y, index) => box(40 - index, y, 20 + index * 2, 3, 1.5, ['#ffd166', '#ff4f7b', '#5fe3d0'][index]!)).join('')}
      ${both(dot(19, 62, 2, '#fff6da') + dot(19, 70, 2, '#fff6da'))}`,
  },
  cyclops: {
    light: '#f2795c',
    dark: '#5a1416',
    drawing: `${body('#39414f', `${dot(50, 100, 5, '#ff5a3c')}${dot(48.5, 98.5, 1.6, '#fff')}`)}
      ${shape('#59647a', 'M14 82Q10 26 50 22Q90 26 86 82Q50 90 14 82Z')}${shape('#6f7b93', 'M20 56Q20 30 50 27Q80 30 80 56Q50 44 20 56Z')}
      ${line('M50 22V12', 4, '#59647a')}${box(38, 6, 24, 7, 3.5, '#ff5a3c')}
      ${dot(50, 54, 19, '#2a303c')}${dot(50, 54, 14.5, '#ff5a3c')}${dot(50, 54, 9.5, '#5a0f0c')}${dot(50, 54, 4.5, '#ffd9a8')}${dot(43, 47, 3.4, '#fff')}
      ${line('M38 78Q50 81 62 78', 3, '#2a303c')}${both(dot(21, 72, 2.2, '#2a303c'))}`,
  },
  teapot: {
    light: '#b6d879',
    dark: '#2f5a23',
    drawing: `${jacket('#5a3a76')}${bowTie('#ffd166')}${line('M20 46Q0 44 4 60Q8 72 22 68', 6, '#3f8fd2')}
      ${shape('#3f8fd2', 'M76 66Q90 64 89 46Q89 38 99 34L95 27Q80 30 79 46Z')}
      <ellipse cx="50" cy="56" rx="33" ry="27" fill="#58a9ea"/>${shape('#3f8fd2', 'M17.5 62Q50 82 82.5 62Q78 83 50 83T17.5 62Z')}
      ${shape('#3f8fd2', 'M26 33Q50 22 74 33Q76 38 70 39Q50 33 30 39Q24 38 26 33Z')}${dot(50, 21, 6, '#ffd166')}
      ${dot(38, 53, 7, '#fff')}${dot(62, 53, 7, '#fff')}${dot(39.5, 54, 3.8, '#14213a')}${dot(60.5, 54, 3.8, '#14213a')}
      ${line('M43 67Q50 73 57 67', 2.8, '#14213a')}${both(dot(28, 64, 4, '#ff9db0'))}`,
  },
};
