import { bowTie, both, eyes, hat, jacket, line, nose, shape, smile, sunglasses, type Portrait } from './parts';

/** Also those of players who have chosen none. */
export const animals: readonly Portrait[] = [
  {
    light: '#3a7bd5',
    dark: '#16315f',
    drawing: `${jacket('#20242f')}${bowTie('#ef1552')}
      ${both(shape('#e8702a', 'M24 46L17 12Q34 16 44 32Z') + shape('#3a1a12', 'M25 34L21.5 19Q31 23 36 31Z'))}
      ${shape('#f58a3c', 'M50 28C70 28 82 42 84 56C74 62 64 84 50 84S26 62 16 56C18 42 30 28 50 28Z')}
      ${both(shape('#fff4e8', 'M16 56C28 52 42 58 45 68L50 84C36 84 26 62 16 56Z'))}${eyes(54)}${nose(74)}`,
  },
  {
    light: '#f0a93b',
    dark: '#8d4a0d',
    drawing: `${jacket('#5b2434')}${both(shape('#6b4a3a', 'M22 44L20 14Q34 20 46 26Z'))}
      ${shape('#7d5a47', 'M50 22C72 22 82 36 82 54C82 74 68 86 50 86S18 74 18 54C18 36 28 22 50 22Z')}
      ${both(`<circle cx="34" cy="50" r="15.5" fill="#f6e7d2"/>
        <circle cx="35" cy="50" r="9.5" fill="#f7b733"/>`)}${eyes(50, 15, 6)}
      ${shape('#f08a24', 'M50 56L57 64L50 74L43 64Z')}${line('M40 80Q43 83 46 80M54 80Q57 83 60 80M47 84Q50 87 53 84', 2, '#543827')}`,
  },
  {
    light: '#52b788',
    dark: '#123c34',
    drawing: `${jacket('#1d2a44')}${both(`<circle cx="25" cy="30" r="11.5" fill="#7a4a2c"/>
      <circle cx="25.5" cy="31" r="6" fill="#c78e63"/>`)}
      ${shape('#8c5836', 'M50 24C71 24 81 38 81 55C81 74 68 85 50 85S19 74 19 55C19 38 29 24 50 24Z')}
      <ellipse cx="50" cy="70" rx="16" ry="12.5" fill="#e2b48a"/>${nose(64, 5.5)}${smile(74, 6)}${sunglasses}`,
  },
  {
    light: '#d85a7f',
    dark: '#571a3a',
    drawing: `${jacket('#f4f1f5', '#d9d3dc')}${bowTie('#1f2230')}
      ${both(shape('#2b2a36', 'M21 48L19 12Q36 18 46 32Z') + shape('#e57f97', 'M25 34L23.5 20Q32 24 37 31Z'))}
      ${shape('#35333f', 'M50 27C71 27 82 41 82 57C82 75 68 85 50 85S18 75 18 57C18 41 29 27 50 27Z')}
      ${both(`<ellipse cx="35" cy="54" rx="8.5" ry="7.5" fill="#ffe066"/>
        <ellipse cx="35.5" cy="54" rx="2.8" ry="6.8" fill="#16141c"/>
        <circle cx="33" cy="51.5" r="1.6" fill="#fff"/>`)}
      ${nose(66, 3.6, '#ff8fa8')}${line('M44 73Q47 76 50 72.5Q53 76 56 73', 2.2, '#cfc9d6')}${line('M26 66L12 63M26 70L13 72M74 66L88 63M74 70L87 72', 1.5, '#cfc9d6')}`,
  },
  {
    light: '#7f8fd9',
    dark: '#252a5c',
    drawing: `${jacket('#101319')}${both(shape('#5d6679', 'M22 46L20 10Q36 20 44 32Z') + shape('#2f3543', 'M25 33L24 19Q31 24 35 31Z'))}
      ${shape('#76819a', 'M50 26C70 26 80 38 82 50L90 62L78 66Q66 85 50 85T22 66L10 62L18 50C20 38 30 26 50 26Z')}
      ${both(shape('#eef1f8', 'M20 62Q34 56 44 64L50 52V85Q34 85 22 66Z'))}${shape('#76819a', 'M43 30H57L54 66H46Z')}
      ${eyes(53, 14, 3.8)}${line('M29 44L42 49M71 44L58 49', 3, '#3b4356')}${nose(70, 5.5)}${smile(79, 5)}`,
  },
  {
    light: '#f26d5b',
    dark: '#7b1728',
    drawing: `${jacket('#1c1d26')}${bowTie('#ffc93a')}${both('<circle cx="25" cy="29" r="11.5" fill="#1c1d26"/>')}
      ${shape('#fbfafc', 'M50 23C72 23 82 38 82 55C82 74 68 85 50 85S18 74 18 55C18 38 28 23 50 23Z')}
      ${both(`<ellipse cx="34" cy="53" rx="9.5" ry="11.5" fill="#1c1d26" transform="rotate(28 34 53)"/>
        <circle cx="36" cy="53" r="4.2" fill="#fff"/>
        <circle cx="36.5" cy="53.5" r="2.6" fill="#1c1d26"/>`)}
      ${nose(66, 4.6)}${smile(75, 6)}`,
  },
  {
    light: '#2fb4a6',
    dark: '#0f4350',
    drawing: `${jacket('#7d1530')}${both(`<circle cx="26" cy="30" r="10.5" fill="#f0902e"/>
      <circle cx="26.5" cy="31" r="5.5" fill="#fff0dd"/>`)}
      ${shape('#fb9f3d', 'M50 24C72 24 82 38 82 55C82 74 68 85 50 85S18 74 18 55C18 38 28 24 50 24Z')}
      ${shape('#2a1a1c', 'M50 40L44 25Q50 23 56 25ZM36 38L33 28Q37 26 39 26ZM64 38L67 28Q63 26 61 26Z')}
      ${both(shape('#2a1a1c', 'M19 50L30 54L18.5 58ZM20 66L32 66L24 74Z') + shape('#fff4e4', 'M50 64C42 58 31 64 31 72Q36 85 50 85Z'))}
      ${eyes(52)}${nose(64, 5.5, '#d94b55')}${smile(74, 6)}`,
  },
  {
    light: '#8f7ae5',
    dark: '#32206b',
    drawing: `${jacket('#253a31')}${both(shape('#8c93a6', 'M22 42L18 20Q32 20 42 32Z'))}
      ${shape('#a9afc0', 'M50 26C72 26 84 42 88 60Q76 70 66 80Q58 86 50 86T34 80Q24 70 12 60C16 42 28 26 50 26Z')}
      ${both(shape('#f4f5fa', 'M16 58Q22 42 42 44L50 56V86Q32 84 16 58Z') + shape('#2a2c3a', 'M16 60Q24 46 40 48Q46 54 42 62Q32 70 16 60Z'))}
      ${both(`<circle cx="35" cy="56" r="4.6" fill="#fff"/>
        <circle cx="35.5" cy="56" r="3"
        fill="#12131a"/>`)}${nose(70, 5)}${smile(79, 5)}${hat('#2b2530', '#ef1552')}`,
  },
  {
    light: '#e0556e',
    dark: '#5a1027',
    drawing: `${shape('#a5541f', 'M50 8L60 14L72 13L77 24L88 30L87 43L94 54L86 64L85 77L73 82L64 92H36L27 82L15 77L14 64L6 54L13 43L12 30L23 24L28 13L40 14Z')}
      ${jacket('#1f2533')}${shape('#f6b64b', 'M50 26C68 26 77 39 77 55C77 73 66 85 50 85S23 73 23 55C23 39 32 26 50 26Z')}
      ${both(shape('#fff0d2', 'M50 62C42 58 33 64 33 72Q38 85 50 85Z'))}${eyes(52, 12)}${line('M32 44Q37 41 42 44M58 44Q63 41 68 44', 2.4, '#a5541f')}
      ${nose(62, 6, '#6b2d1b')}${smile(73, 6)}`,
  },
  {
    light: '#5cc3e8',
    dark: '#14507b',
    drawing: `${both(`${shape('#f4eef2', 'M34 36C22 24 22 4 30 2C40 2 46 20 46 34Z')}${shape('#f7a3b5', 'M35 30C28 20 28 9 31.5 8C37 9 41 20 42 30Z')}`)}
      ${jacket('#ef1552')}${shape('#fffafc', 'M50 30C70 30 80 43 80 58C80 75 67 85 50 85S20 75 20 58C20 43 30 30 50 30Z')}
      ${both('<circle cx="27" cy="67" r="5.5" fill="#ffb8c6"/>')}${eyes(56, 13, 5)}${nose(66, 3.4, '#ee6d8a')}${shape('#fff', 'M46 74H54V80Q50 82 46 80Z')}${line('M43 73Q46.5 76 50 72.5Q53.5 76 57 73M50 75V79', 1.8, '#a98c9a')}`,
  },
  {
    light: '#f4c84a',
    dark: '#a3580f',
    drawing: `${jacket('#24352b')}${both(`<circle cx="31" cy="33" r="13.5" fill="#4fae5a"/>
      <circle cx="31" cy="32" r="9" fill="#fff"/><circle cx="33" cy="33" r="5" fill="#16231a"/>
      <circle cx="31" cy="30.5" r="1.8" fill="#fff"/>`)}
      ${shape('#63c36b', 'M50 34C76 34 86 48 86 60C86 76 70 85 50 85S14 76 14 60C14 48 24 34 50 34Z')}
      ${shape('#c5ec9c', 'M17 66Q50 82 83 66Q78 85 50 85T17 66Z')}${line('M17 62Q50 80 83 62', 2.8, '#1f5c31')}
      ${line('M46 53H46.5M53.5 53H54', 3, '#1f5c31')}`,
  },
  {
    light: '#6a8fb5',
    dark: '#12243d',
    drawing: `${jacket('#0f1420')}${bowTie('#ef1552')}${shape('#4f6a86', 'M46 4Q66 14 64 34H38Q44 20 46 4Z')}
      ${shape('#6785a3', 'M50 22C72 22 84 40 84 58C84 76 68 85 50 85S16 76 16 58C16 40 28 22 50 22Z')}
      ${shape('#eef4fa', 'M17 62Q50 52 83 62Q80 85 50 85T17 62Z')}${eyes(48, 17, 4)}${line('M26 40L38 43M74 40L62 43', 2.8, '#34495f')}
      ${shape('#7c1230', 'M27 64Q50 57 73 64Q66 79 50 79T27 64Z')}
      ${shape('#fff', 'M30 63.5L35 70L39 62ZM40 61.8L45 69L50 60.8L55 69L60 61.8ZM61 62L65 70L70 63.5ZM36 75L40 70L44 78ZM45 78.5L50 72L55 78.5ZM56 78L60 70L64 75Z')}`,
  },
];
