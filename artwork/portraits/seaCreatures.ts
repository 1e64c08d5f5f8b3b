/*
 * Holds portraits of sea creatures by name, in the same form as the robots: two ground colours and
 * a string of SVG markup, put together when the module loads. What lies behind is written first,
 * such as bubbles, tentacles, fins or a jacket, and the body then covers the ends where those
 * parts join it. Faces are made in two ways. The shared eyes helper keeps both glints on the left
 * of their eyes, whereas eyes built from dots inside both are mirrored whole: the octopus has
 * pupils at 39 and 61, so it looks inwards, and glints at 37.2 and 62.8.
 */
import { bowTie, both, eyes, jacket, line, shape, smile, type Portrait } from './parts';

/**
 * The fill may carry its own opacity as a fourth or eighth hex digit group. The anglerfish's light
 * uses this: discs of radius 11 and 7 with alpha 30 and 70, about 19 and 44 percent, lie under a
 * solid one of 4.6, so the glow fades outwards.
 */
const dot = (x: number, y: number, radius: number, fill: string) =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="${fill}"/>`;

/**
 * Takes any number of bubbles and gives an empty string for none. The fill is white at 20 percent
 * and the rim white at about 56, so the ground shines through. The drawings that use it call it
 * first, which keeps the bubbles behind the creature. A centre may have a negative y, because
 * drawPortrait moves the drawing down by 8: the pufferfish's bubble at -6 ends up at 2.72, still
 * inside the square.
 */
const bubbles = (...places: readonly [x: number, y: number, radius: number][]) =>
  places
    .map(
      ([x, y, radius]) =>
        `<circle cx="${x}" cy="${y}" r="${radius}" fill="#fff3" stroke="#ffffff90" stroke-width="1.2"/>`,
    )
    .join('');

/**
 * The pufferfish's 20 spikes are triangles turned in steps of 0.314, about a twentieth of a full
 * turn in radians. At index 0 the base runs from 86, 59 to 86, 49 and the tip is at 96, 54. The
 * body, 38 wide to each side, reaches 88 and is painted later, so it hides the bases. The
 * jellyfish's strands start at y 62 beneath its bell. Each bends towards x - 8, and T mirrors that
 * bend towards x + 8 on the way down to 112; odd indexes are thicker and pinker.
 */
export const seaCreatures: Readonly<Record<string, Portrait>> = {
  octopus: {
    light: '#46a6e0',
    dark: '#0d2f5e',
    drawing: `${bubbles([10, 24, 4], [18, 10, 2.6], [90, 18, 3.4])}
      ${both(`${line('M38 82Q20 84 14 96T-4 98', 11, '#d9466f')}${line('M44 86Q34 94 32 112', 11, '#ee5f86')}${dot(16, 97, 2, '#ffc2d2')}${dot(24, 90, 2.2, '#ffc2d2')}${dot(33, 101, 2.2, '#ffc2d2')}`)}
      ${shape('#ee5f86', 'M50 8C76 8 86 28 82 48Q80 60 72 66Q74 84 50 88Q26 84 28 66Q20 60 18 48C14 28 24 8 50 8Z')}
      ${shape('#f98aa8', 'M30 26Q36 14 50 13Q40 20 36 32Z')}${both(dot(37, 56, 9, '#fff') + dot(39, 57, 5, '#1b1420') + dot(37.2, 55, 1.8, '#fff'))}
      ${line('M42 74Q50 80 58 74', 2.8, '#8f1f45')}${dot(66, 24, 4, '#d9466f')}${dot(58, 18, 2.6, '#d9466f')}${dot(70, 34, 2.4, '#d9466f')}`,
  },
  whale: {
    light: '#8fe3e0',
    dark: '#136a86',
    drawing: `${jacket('#16233f')}${bowTie('#ffd166')}${line('M50 24V12Q50 2 40 2T32 10M50 12Q50 2 60 2T68 10', 4.4, '#e8fbff')}
      ${shape('#3f6fc0', 'M50 22C78 22 92 40 92 58C92 76 74 86 50 86S8 76 8 58C8 40 22 22 50 22Z')}
      ${shape('#eaf3fb', 'M10 64Q50 82 90 64Q84 86 50 86T10 64Z')}${line('M10 64Q50 82 90 64', 2.4, '#1d3f7d')}
      ${line('M30 74Q31 80 34 83M42 77V84M58 77V84M70 74Q69 80 66 83', 1.8, '#b4cbe0')}${eyes(54, 27, 4)}${both(line('M18 46Q23 43 28 46', 2.2, '#274f94'))}
      ${shape('#5b89d6', 'M28 34Q38 27 50 27Q40 31 34 38Z')}`,
  },
  pufferfish: {
    light: '#5f8df0',
    dark: '#1a1f66',
    drawing: `${bubbles([50, 0, 3], [58, -6, 2])}
      ${Array.from({ length: 20 }, (_, index) => {
        const [x, y] = [Math.cos(index * 0.314), Math.sin(index * 0.314)];
        return shape(
          '#e09a1c',
          `M${(50 + 36 * x - 5 * y).toFixed(1)} ${(54 + 34 * y + 5 * x).toFixed(1)}L${(50 + 46 * x).toFixed(1)} ${(54 + 44 * y).toFixed(1)}L${(50 + 36 * x + 5 * y).toFixed(1)} ${(54 + 34 * y - 5 * x).toFixed(1)}Z`,
        );
      }).join('')}
      <ellipse cx="50" cy="54" rx="38" ry="36" fill="#ffc83d"/>${shape('#fff6df', 'M13 62Q50 76 87 62Q80 90 50 90T13 62Z')}
      ${both(`${dot(33, 48, 11, '#fff')}${dot(36, 49, 6, '#1b1420')}${dot(34, 46.5, 2.2, '#fff')}`)}
      <ellipse cx="50" cy="67" rx="7" ry="5.5" fill="#c9453c"/><ellipse cx="50" cy="67.5" rx="3.6" ry="2.6" fill="#5c1512"/>
      ${both(dot(24, 64, 4.6, '#ff9d6b'))}${[
        [42, 28],
        [58, 28],
        [50, 34],
        [28, 33],
        [72, 33],
      ]
        .map(([x, y]) => dot(x!, y!, 2, '#e09a1c'))
        .join('')}`,
  },
  'sea-turtle': {
    light: '#ffe08a',
    dark: '#1f8a8a',
    drawing: `${shape('#7a5a2b', 'M-2 112C-4 70 20 46 50 46S104 70 102 112Z')}${shape('#a9813f', 'M6 112C4 76 24 54 50 54S96 76 94 112Z')}
      ${both(shape('#7a5a2b', 'M50 60L34 72L36 92L20 98L8 112H2L18 94L32 90L30 70Z'))}
      ${shape('#3fa06b', 'M38 76H62V104Q50 112 38 104Z')}
      ${shape('#55bd82', 'M50 16C72 16 82 32 82 50C82 70 68 84 50 84S18 70 18 50C18 32 28 16 50 16Z')}
      ${shape('#3fa06b', 'M50 18L58 26L50 34L42 26ZM38 22L42 26L34 34L27 32Q31 25 38 22ZM62 22L58 26L66 34L73 32Q69 25 62 22Z')}
      ${shape('#c9eec0', 'M20 60Q50 70 80 60Q74 84 50 84T20 60Z')}${line('M20 60Q50 72 80 60', 2.4, '#23694a')}${eyes(48, 19, 4.8)}${line('M46 54H46.5M53.5 54H54', 2.6, '#23694a')}
      ${both(line('M24 39Q30 35 37 39', 2.4, '#23694a'))}`,
  },
  crab: {
    light: '#7fd6ff',
    dark: '#1c5a9c',
    drawing: `${both(`${line('M22 78Q6 72 8 52', 7, '#c8321f')}${shape('#ee4a30', 'M8 56Q-8 46-4 26Q0 12 12 10L8 28L20 14Q28 30 22 44Q18 54 8 56Z')}${line('M24 88L8 96M28 94L16 108', 5, '#c8321f')}`)}
      ${both(`${line('M36 48L33 32', 4.6, '#c8321f')}${dot(33, 27, 9, '#fff')}${dot(34.5, 28, 4.8, '#1b1420')}${dot(32.6, 26, 1.7, '#fff')}`)}
      ${shape('#ee4a30', 'M50 44C76 44 88 56 86 70Q82 92 50 94Q18 92 14 70C12 56 24 44 50 44Z')}${shape('#ff7a5c', 'M24 58Q32 49 50 48.5Q34 53 30 62Z')}
      ${shape('#7c1410', 'M36 70Q50 75 64 70Q62 84 50 84T36 70Z')}${shape('#fff', 'M39 71L43 76L47 72.5ZM53 72.5L57 76L61 71Z')}
      ${dot(70, 58, 2.6, '#c8321f')}${dot(76, 65, 2, '#c8321f')}${both(dot(25, 74, 4.4, '#ff9d8a'))}`,
  },
  jellyfish: {
    light: '#7a5ce0',
    dark: '#150a3d',
    drawing: `${bubbles([10, 60, 3], [92, 70, 4], [88, 54, 2])}
      ${[24, 35, 50, 65, 76].map((x, index) => line(`M${x} 62Q${x - 8} 74 ${x} 84T${x} 112`, index % 2 ? 6 : 4, index % 2 ? '#ff9be0' : '#c9a6ff')).join('')}
      ${shape('#e58bf0', 'M50 8C80 8 92 34 90 60Q84 70 78 62Q72 72 64 64Q58 74 50 65Q42 74 36 64Q28 72 22 62Q16 70 10 60C8 34 20 8 50 8Z')}
      ${shape('#f7b5f5', 'M50 14C72 14 82 32 82 48Q66 40 50 40T18 48C18 32 28 14 50 14Z')}${shape('#ffffff90', 'M28 30Q34 19 46 18Q36 24 33 33Z')}
      ${eyes(50, 13, 4.6)}${smile(58, 5)}${both(dot(28, 57, 4, '#ff6fb5'))}`,
  },
  anglerfish: {
    light: '#2f7d94',
    dark: '#04141f',
    drawing: `${line('M50 26Q44 4 66 2Q82 2 82 14', 3.2, '#5a4a78')}${dot(82, 19, 11, '#fff3a030')}${dot(82, 19, 7, '#fff3a070')}${dot(82, 19, 4.6, '#fff6b8')}
      ${both(shape('#4b3c6b', 'M14 58Q-4 50-2 72Q4 80 18 72Z'))}
      ${shape('#6a5795', 'M50 22C78 22 90 42 88 62Q86 92 50 94Q14 92 12 62C10 42 22 22 50 22Z')}${shape('#8270b0', 'M24 42Q32 29 50 28Q36 34 32 46Z')}
      ${both(`${dot(33, 48, 8.5, '#e8ffd0')}${dot(34.5, 49, 4, '#10131f')}${dot(32.6, 47, 1.6, '#fff')}`)}
      ${shape('#1d0f24', 'M16 64Q50 56 84 64Q82 88 50 88T16 64Z')}
      ${shape('#f2f7e6', 'M20 63.5L25 74L30 61.8ZM34 61L39 76L44 60.2ZM48 60L52 72L56 60.2ZM60 60.6L65 76L69 61.6ZM73 62.2L77 72L81 63.8ZM27 82L31 72L36 86ZM42 87.5L47 75L52 88ZM57 87L62 77L66 85ZM70 83L73 74L76 79Z')}`,
  },
  walrus: {
    light: '#d9eefc',
    dark: '#5588b5',
    drawing: `${jacket('#1f3a2d')}${shape('#9a6b4f', 'M50 20C74 20 86 36 86 56C86 76 72 88 50 88S14 76 14 56C14 36 26 20 50 20Z')}
      ${shape('#b58467', 'M26 36Q34 25 50 25Q38 30 33 40Z')}${both(shape('#fdf8ec', 'M37 72H46L43 104Q40 106 39 102Z'))}
      ${both(`<ellipse cx="38" cy="67" rx="14.5" ry="12" fill="#d6b096"/>${dot(32, 64, 1.2, '#7a5039')}${dot(38, 61, 1.2, '#7a5039')}${dot(33, 71, 1.2, '#7a5039')}${dot(40, 69, 1.2, '#7a5039')}${line('M27 68L13 70M27 73L15 79', 1.5, '#f4e6da')}`)}
      <ellipse cx="50" cy="57.5" rx="7" ry="5" fill="#3c2219"/>${eyes(46, 14, 4.2)}${both(line('M29 37Q35 33 41 37', 2.8, '#6f4631'))}
      ${shape('#1c2130', 'M30 24V2Q50-3 70 2V24Q50 18 30 24Z')}${shape('#ef1552', 'M30 24V16Q50 10 70 16V24Q50 18 30 24Z')}${shape('#1c2130', 'M16 26Q50 13 84 26Q85 31 80 31Q50 21 20 31Q15 31 16 26Z')}`,
  },
};
