/*
 * Holds the drawings of a set of adventurers, each as two background colours and a string of SVG
 * shapes. The strings are put together once, when the module loads, from small local helpers and
 * the shared ones in `parts`. `artwork/portraits.ts` then merges them with the other characters
 * and turns each into a picture of its own. Coordinates are laid out around a vertical middle at x
 * 50, and shapes are listed from back to front, because later ones cover earlier ones.
 */
import { both, eyes, jacket, line, shape, type Portrait } from './parts';

/**
 * Numbers go into the markup as they are, without rounding, so the rings of dots computed with
 * sine and cosine below carry long decimals, which SVG accepts. The circle has no outline, so the
 * radius is its full visible size: a dot at x 50 with radius 25 reaches exactly from 25 to 75.
 * This matters where dots are stacked to make rims, as on the diver's helmet, where 25 under 20.5
 * leaves a ring 4.5 wide.
 */
const dot = (x: number, y: number, radius: number, fill: string) =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="${fill}"/>`;

/**
 * The ear comes first so that the face covers its inner part: it spans x 21 to 31, while the face
 * begins at 25, leaving about 4 units in sight. The face runs from y 28 to 87 and is symmetric
 * about x 50, so hair, beards and hats drawn for one character fit it only while these limits
 * hold. Hair that falls behind the head must be listed before this call, and beards, eyes and hats
 * after it, as the pirate and the wizard do.
 */
const head = (skin: string) => `${both(dot(26, 57, 5, skin))}
  ${shape(skin, 'M50 28C66 28 75 40 75 55C75 73 64 87 50 87S25 73 25 55C25 40 34 28 50 28Z')}`;

/**
 * Only the brow left of the middle is described, and `both` receives it. `y` is the height of the
 * inner end; the outer end sits 1 lower and the control point 3 higher. With 50 the stroke runs
 * from 32 51 to 43 50, bent towards 37 47, but a quadratic curve passes only halfway to its
 * control point, so its middle lies at 48.75. Callers pass a value 7 or 8 less than the first
 * number they give `eyes`, such as 50 with 57, so change the two together.
 */
const brows = (color: string, y = 46) => both(line(`M32 ${y + 1}Q37 ${y - 3} 43 ${y}`, 2.6, color));

/**
 * Each key becomes the file name of the finished picture, so renaming one renames its file, and a
 * key shared with another set would replace or be replaced in the merge. The clip id `v` may
 * appear in two drawings because each is rendered alone. Computed rings must close: the diver's
 * eight rivets step by 0.785, about an eighth of a turn, at radius 22.8, inside the rim between
 * 20.5 and 25. The explorer's 22 tufts step by 0.2856, and their even number keeps the two colours
 * alternating where the ring meets its start.
 */
export const adventurers: Readonly<Record<string, Portrait>> = {
  astronaut: {
    light: '#6470d8',
    dark: '#0d1033',
    drawing: `${[
      [6, 14],
      [90, 8],
      [96, 40],
      [2, 50],
      [20, 2],
    ]
      .map(([x, y]) => dot(x!, y!, 1.4, '#fff'))
      .join('')}
      ${shape('#e9edf4', 'M6 112C4 92 24 84 50 84S96 92 94 112Z')}${shape('#ef1552', 'M14 98L28 91L32 112H22Z')}${shape('#2f6fe0', 'M72 96H86V105H72Z')}
      ${dot(50, 50, 37, '#f4f7fb')}${both(`<rect x="9" y="42" width="9" height="20" rx="4" fill="#c3ccda"/>`)}
      ${shape('#c3ccda', 'M20 72Q50 94 80 72Q70 87 50 87T20 72Z')}
      <ellipse cx="50" cy="50" rx="29" ry="26" fill="#131a3a"/><clipPath id="v"><ellipse cx="50" cy="50" rx="26.5" ry="23.5"/></clipPath>
      <g clip-path="url(#v)"><path fill="#1f2c63" d="M20 20H80V80H20Z"/>${shape('#b9744d', 'M50 32C63 32 69 42 69 53C69 67 61 76 50 76S31 67 31 53C31 42 37 32 50 32Z')}
      ${shape('#2a1712', 'M30 50Q30 28 50 28T70 50Q66 38 50 39Q34 38 30 50Z')}${eyes(54, 9, 3.4)}${line('M45 65Q50 70 55 65', 2.2, '#5c2417')}</g>
      ${line('M28 42Q31 33 39 29', 3, '#ffffffb0')}`,
  },
  'deep-diver': {
    light: '#3fb2c4',
    dark: '#062b3d',
    drawing: `${[
      [12, 20, 4],
      [20, 8, 2.5],
      [88, 14, 3.5],
      [93, 30, 2],
    ]
      .map(
        ([x, y, radius]) =>
          `<circle cx="${x}" cy="${y}" r="${radius}" fill="none" stroke="#c9f4ff" stroke-width="1.4"/>`,
      )
      .join('')}
      ${shape('#a8642b', 'M4 112C2 94 22 84 50 84S98 94 96 112Z')}${dot(28, 98, 2.4, '#6b3b14')}${dot(72, 98, 2.4, '#6b3b14')}${dot(50, 102, 2.4, '#6b3b14')}
      ${dot(50, 48, 36, '#c98a3c')}${shape('#a8692a', 'M16 60Q50 92 84 60Q76 84 50 84T16 60Z')}${shape('#e5b266', 'M26 28Q36 15 54 15Q40 20 32 34Z')}
      ${both(`${dot(17, 50, 8, '#8f5a22')}${dot(16.5, 50, 5, '#bfeaf2')}`)}
      ${dot(50, 50, 25, '#8f5a22')}${dot(50, 50, 20.5, '#d3f3f7')}
      <clipPath id="v"><circle cx="50" cy="50" r="20.5"/></clipPath><g clip-path="url(#v)">${shape('#f0b890', 'M50 33Q65 33 65 52T50 74T35 52T50 33Z')}
      ${shape('#c54a22', 'M33 56Q40 60 50 58Q60 60 67 56V76H33Z')}${shape('#c54a22', 'M33 44Q38 30 50 31T67 44Q58 37 50 38T33 44Z')}${eyes(50, 7.5, 3)}${line('M45 63Q50 66 55 63', 2.2, '#fff')}</g>
      ${Array.from({ length: 8 }, (_, index) => dot(50 + 22.8 * Math.cos(index * 0.785 + 0.39), 50 + 22.8 * Math.sin(index * 0.785 + 0.39), 1.4, '#e5b266')).join('')}`,
  },
  aviator: {
    light: '#9fd0ee',
    dark: '#3a6a94',
    drawing: `${shape('#6b4226', 'M4 112C2 90 24 82 50 82S98 90 96 112Z')}${shape('#f1e4cf', 'M18 90Q30 78 50 80Q70 78 82 90L74 102Q50 90 26 102Z')}
      ${head('#f4c9a4')}${shape('#ef1552', 'M28 82Q50 96 72 82L74 92Q50 104 26 92Z')}${shape('#c70f44', 'M66 90L88 100L82 110L60 96Z')}
      ${shape('#7d4c2b', 'M50 14C24 14 16 36 17 56Q18 74 27 82L33 78Q24 62 29 44Q50 36 71 44Q76 62 67 78L73 82Q82 74 83 56C84 36 76 14 50 14Z')}
      ${both(`${dot(37, 32, 11.5, '#c9a24a')}${dot(37, 32, 8.5, '#8fe0ee')}${line('M32 31Q33 27 37 26', 2, '#ffffffd0')}`)}${line('M48 31H52', 4, '#c9a24a')}
      ${eyes(57, 11, 4)}${brows('#8a5a34', 50)}${line('M42 72Q50 80 58 72', 2.6, '#8d4a36')}${both(dot(33, 67, 4.4, '#f59c86'))}`,
  },
  pirate: {
    light: '#e08a4c',
    dark: '#4a1626',
    drawing: `${jacket('#8c1d2f', '#f1e4cf')}${both(shape('#2a1b1a', 'M34 30Q16 40 20 66Q14 76 22 86L34 74Z'))}${head('#dba177')}
      ${shape('#2a1b1a', 'M25 58Q30 66 38 66Q50 60 62 66Q70 66 75 58Q77 80 62 90Q55 98 50 98T38 90Q23 80 25 58Z')}
      ${shape('#dba177', 'M42 72Q50 68 58 72Q56 79 50 79T42 72Z')}${line('M44 73.5Q50 78 56 73.5', 2.4, '#5c2417')}
      ${line('M24 42L76 54', 2.6, '#16121a')}${shape('#16121a', 'M52 47Q62 44 71 49Q71 61 62 62Q53 61 52 47Z')}
      <ellipse cx="38" cy="53" rx="4" ry="4.6" fill="#1b1420"/>${dot(36.8, 51.4, 1.4, '#fff')}${line('M31 45Q37 42 43 45', 3, '#2a1b1a')}
      ${shape('#1d1a26', 'M6 34Q14 30 22 14Q36 4 50 5T78 14Q86 30 94 34Q74 44 50 36T6 34Z')}${line('M8 34Q30 42 50 34T92 34', 2.4, '#f6c445')}
      ${dot(50, 18, 6, '#f4f1f5')}${dot(47.6, 17.5, 1.5, '#1d1a26')}${dot(52.4, 17.5, 1.5, '#1d1a26')}<path fill="#f4f1f5" d="M47 22H53V26H47Z"/>
      ${dot(25, 66, 3, '#f6c445')}`,
  },
  'polar-explorer': {
    light: '#c9e6f7',
    dark: '#4c7ba8',
    drawing: `${shape('#e2552f', 'M4 112C2 90 24 80 50 80S98 90 96 112Z')}${line('M50 96V112', 2.4, '#a83414')}
      ${shape('#e2552f', 'M50 8C20 8 8 34 10 58Q12 84 50 94Q88 84 90 58C92 34 80 8 50 8Z')}
      ${Array.from({ length: 22 }, (_, index) => dot(50 + 32 * Math.cos(index * 0.2856), 55 + 34 * Math.sin(index * 0.2856), 7, index % 2 ? '#f5ead9' : '#e8d7bf')).join('')}
      ${shape('#c98d5e', 'M50 28C66 28 76 40 76 56C76 73 64 85 50 85S24 73 24 56C24 40 34 28 50 28Z')}
      ${shape('#201815', 'M25 46Q32 30 50 31T75 46Q62 38 50 39T25 46Z')}${eyes(56, 11, 3.8)}${brows('#201815', 48)}
      ${both(dot(33, 66, 5, '#e5705c'))}${line('M42 71Q50 78 58 71', 2.6, '#7c3a22')}${both(line('M45 84V100', 2.4, '#f5ead9'))}`,
  },
  knight: {
    light: '#d0647a',
    dark: '#33163f',
    drawing: `${shape('#8e99ad', 'M4 112C2 92 20 84 50 84S98 92 96 112Z')}${both(shape('#b9c3d3', 'M4 112C2 96 14 88 30 88L24 112Z'))}
      ${shape('#ef1552', 'M52 16Q48-6 72-4Q98 0 94 30Q84 14 70 18Q60 20 56 22Z')}${line('M58 14Q74 0 88 14', 2, '#a80d3a')}
      ${shape('#c3ccda', 'M50 14C74 14 82 32 82 52V70Q82 84 50 92Q18 84 18 70V52C18 32 26 14 50 14Z')}
      ${shape('#e6ebf2', 'M50 14C74 14 82 32 82 46Q66 40 50 40V14Z')}${shape('#9aa5b8', 'M18 60Q50 72 82 60V70Q82 84 50 92Q18 84 18 70Z')}
      ${shape('#1a1722', 'M22 47Q50 38 78 47L76 58Q50 50 24 58Z')}${both(`<ellipse cx="37" cy="50.5" rx="4.2" ry="3.6" fill="#fff"/>${dot(38, 50.5, 2.2, '#2f6fe0')}`)}
      ${both(line('M34 70V80M40 72V83M46 73V84', 2.2, '#3c4454'))}${shape('#f6c445', 'M48 14H52V92H48Z')}${both(dot(20, 54, 3, '#f6c445'))}`,
  },
  wizard: {
    light: '#6ea2f0',
    dark: '#281a66',
    drawing: `${shape('#3a2a8f', 'M4 112C2 90 24 80 50 80S98 90 96 112Z')}${both(shape('#e4e8f0', 'M30 38Q14 54 20 84L34 74Z'))}${head('#f3cdb0')}
      ${shape('#f4f6fa', 'M25 58Q30 68 38 66Q50 60 62 66Q70 68 75 58Q80 84 62 98L50 112L38 98Q20 84 25 58Z')}
      ${both(shape('#dde3ec', 'M50 67Q42 62 35 67Q28 73 22 66Q26 80 40 75Q48 73 50 69Z'))}${line('M45 77Q50 80 55 77', 2.4, '#8d5443')}
      ${eyes(53, 11, 3.8)}${both(shape('#f4f6fa', 'M30 47Q36 40 45 46Q38 44 31 50Z'))}${both(`<circle cx="39" cy="53" r="8" fill="none" stroke="#f6c445" stroke-width="1.8"/>`)}${line('M47 52H53', 1.8, '#f6c445')}
      ${shape('#4a38b5', 'M24 36Q38 16 44-6Q62-10 72-2Q60 0 62 8Q66 24 76 36Q50 26 24 36Z')}${shape('#4a38b5', 'M4 38Q50 22 96 38Q76 48 50 42T4 38Z')}${shape('#f6c445', 'M24 36Q50 25 76 36L78 39Q50 30 22 39Z')}
      ${[
        [47, 12, 4],
        [58, 22, 3],
      ]
        .map(([x, y, size]) =>
          shape(
            '#f6c445',
            `M${x} ${y! - size!}L${x! + size! * 0.3} ${y! - size! * 0.3}L${x! + size!} ${y}L${x! + size! * 0.3} ${y! + size! * 0.3}L${x} ${y! + size!}L${x! - size! * 0.3} ${y! + size! * 0.3}L${x! - size!} ${y}L${x! - size! * 0.3} ${y! - size! * 0.3}Z`,
          ),
        )
        .join('')}`,
  },
  detective: {
    light: '#c9a66b',
    dark: '#3a2a1c',
    drawing: `${both(shape('#5a2317', 'M50 24Q20 24 20 56Q16 78 28 86L42 74Z'))}${shape('#b98d55', 'M4 112C2 90 24 80 50 80S98 90 96 112Z')}
      ${head('#f0c3a0')}${shape('#f4f1f5', 'M38 86L50 100L62 86L58 112H42Z')}${shape('#1f3a5f', 'M47 94H53L55 112H45Z')}
      ${both(shape('#a27843', 'M14 90Q22 76 34 78L46 104L38 112L20 100Z'))}
      ${shape('#7a3220', 'M25 56Q24 36 50 34T75 56Q66 46 62 40Q46 50 25 56Z')}${eyes(58, 11, 3.8)}${brows('#5a2317', 50)}
      ${both(line('M31 56L27.5 53.5', 1.8))}${shape('#c2324b', 'M44 74Q50 71 56 74Q50 79 44 74Z')}
      ${shape('#6b5138', 'M28 32Q28 8 42 9Q50 13 58 9Q72 8 72 32Z')}${shape('#2c2119', 'M27.5 25H72.5L73 32H27Z')}${shape('#6b5138', 'M8 34Q50 22 92 34Q88 42 50 39T12 42Z')}
      <circle cx="72" cy="72" r="12.5" fill="#d8f3ff59" stroke="#f6c445" stroke-width="3"/>${line('M81 81L94 96', 5, '#5a3a1c')}${line('M65 69Q67 64 72 63.5', 2, '#ffffffd0')}`,
  },
};
