/** The colours of all throwables, lit from the upper left: light, body, shade. */
export const paints = {
  face: ['#fff2a6', '#ffd145', '#ee9a1a'],
  nose: ['#ffe79a', '#f9b53b', '#cf7410'],
  flame: ['#fff6c4', '#ffc22e', '#ff5a1f'],
  banana: ['#fff08a', '#ffd023', '#eda40d'],
  gold: ['#fff3b8', '#ffc93a', '#d0820d'],
  beer: ['#ffdc6e', '#f7ac22', '#cf7607'],
  foam: ['#ffffff', '#fff7e2', '#ecd3a4'],
  iron: ['#7b8299', '#353a4c', '#12141d'],
  glassGreen: ['#8fe0ae', '#2f9a63', '#0f5234'],
  paper: ['#fffdf6', '#f7ecd8', '#dcc7a4'],
  red: ['#ff8da3', '#f12a4e', '#a90835'],
  devil: ['#ff8a6e', '#dd3030', '#8d0f23'],
  white: ['#ffffff', '#eef1fa', '#b9c1dd'],
  ghost: ['#ffffff', '#e3ebff', '#9fb1ea'],
  cloud: ['#ffffff', '#dcedff', '#9dc2ee'],
  blue: ['#a5dcff', '#3d9bf3', '#1250ad'],
  orange: ['#ffd08a', '#ff9a2e', '#d95c0a'],
  brown: ['#c78c5a', '#8f5a33', '#532c15'],
  fur: ['#c08a5c', '#8c5833', '#5a3218'],
  cream: ['#ffeccf', '#f5cf9f', '#d59c63'],
  navy: ['#5d7fa6', '#26405f', '#0d1b2e'],
  bone: ['#ffffff', '#e9e9f0', '#a7a7bb'],
  leaf: ['#c2ec8a', '#63ba4d', '#22743a'],
  shell: ['#a8d06a', '#4d8f3c', '#1f5530'],
  pink: ['#ffc2cf', '#ee7593', '#b33560'],
  dream: ['#e4efff', '#8db2f2', '#4b69c4'],
  note: ['#b9f2a4', '#4fb75b', '#1c7a42'],
} as const;

export type PaintName = keyof typeof paints;

/** Dark lines are tinted, never black, so that the pictures stay warm on a dark table. */
export const ink = '#4a2413';

function gradient(name: PaintName): string {
  const [light, body, shade] = paints[name];
  return (
    `<radialGradient id="${name}" cx=".36" cy=".26" r=".82"><stop stop-color="${light}"/>` +
    `<stop offset=".45" stop-color="${body}"/><stop offset="1" stop-color="${shade}"/></radialGradient>`
  );
}

/** The gradients that a drawing names with url(#name). */
export function paintsFor(drawing: string): string {
  const names = Object.keys(paints) as PaintName[];
  return names
    .filter((name) => drawing.includes(`url(#${name})`))
    .map(gradient)
    .join('');
}
