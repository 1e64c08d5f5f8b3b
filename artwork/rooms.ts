// Paints the rooms behind the tables: node scripts/run.mjs artwork/rooms.ts
import { toWebp } from './lib/raster';
import { lean, reportPictures, writePicture } from './lib/svg';

// Wall, carpet, dusk and night of a room differ in lightness alone: WebP shows a change of tint in
// the dark as rings.
type Room = {
  kind: string;
  lamp: string;
  lampStrength: number;
  wall: string;
  carpet: string;
  dusk: string;
  night: string;
};

const rooms: readonly Room[] = [
  {
    kind: '',
    lamp: '#ffbe85',
    lampStrength: 0.36,
    wall: '#26242b',
    carpet: '#35333a',
    dusk: '#15131a',
    night: '#0a080f',
  },
  {
    kind: '-tournament',
    lamp: '#ff5468',
    lampStrength: 0.4,
    wall: '#2a2024',
    carpet: '#3a3034',
    dusk: '#170d11',
    night: '#0d0307',
  },
  {
    kind: '-tournament-final',
    lamp: '#ffd48a',
    lampStrength: 0.5,
    wall: '#2a261f',
    carpet: '#3d3932',
    dusk: '#171310',
    night: '#0c0805',
  },
];

type View = { name: 'desktop' | 'mobile'; width: number; height: number; wallHeight: number; lamps: number[] };

const views: readonly View[] = [
  { name: 'desktop', width: 1600, height: 900, wallHeight: 250, lamps: [130, 480, 1120, 1470] },
  { name: 'mobile', width: 810, height: 1620, wallHeight: 330, lamps: [90, 720] },
];

const panelWidth = 50;

/** A quiet card room, out of focus: fluted wall, wall lamps, and a carpet lit where the table stands. */
function drawRoom(room: Room, { width, height, wallHeight, lamps }: View): string {
  const panels = Array.from(
    { length: Math.ceil(width / panelWidth) },
    (_, index) => `<rect x="${index * panelWidth}" width="${panelWidth}" height="${wallHeight}" fill="url(#panel)"/>`,
  ).join('');
  const lights = lamps
    .map(
      (x) => `<ellipse cx="${x}" cy="${wallHeight * 0.42}" rx="190" ry="${wallHeight * 0.95}" fill="url(#lamp)"/>
        <rect x="${x - 5}" y="${wallHeight * 0.3}" width="10" height="${wallHeight * 0.24}" rx="5" fill="${room.lamp}" opacity=".85"/>`,
    )
    .join('');
  return lean(`<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">
    <defs>
      <linearGradient id="panel"><stop stop-color="#000" stop-opacity=".45"/><stop offset=".3" stop-color="#fff" stop-opacity=".05"/>
        <stop offset="1" stop-color="#000" stop-opacity=".25"/></linearGradient>
      <radialGradient id="lamp"><stop stop-color="${room.lamp}" stop-opacity="${room.lampStrength}"/>
        <stop offset=".45" stop-color="${room.lamp}" stop-opacity="${room.lampStrength * 0.28}"/>
        <stop offset="1" stop-color="${room.lamp}" stop-opacity="0"/></radialGradient>
      <radialGradient id="floor" cy=".42" r=".62"><stop stop-color="${room.carpet}"/><stop offset="1" stop-color="${room.dusk}"/></radialGradient>
      <radialGradient id="edge" r=".75"><stop offset=".55" stop-color="${room.night}" stop-opacity="0"/>
        <stop offset="1" stop-color="${room.night}" stop-opacity=".8"/></radialGradient>
      <pattern id="carpet" width="64" height="40" patternUnits="userSpaceOnUse">
        <path fill="none" stroke="${room.lamp}" stroke-opacity=".09" stroke-width="2" d="M0 0L32 20L64 0M0 40L32 20L64 40"/></pattern>
      <filter id="near" x="-5%" y="-5%" width="110%" height="110%"><feGaussianBlur stdDeviation="5"/></filter>
    </defs>
    <rect width="${width}" height="${height}" fill="${room.night}"/>
    <g filter="url(#near)">
      <rect y="${wallHeight}" x="-40" width="${width + 80}" height="${height - wallHeight + 40}" fill="url(#floor)"/>
      <rect y="-40" x="-40" width="${width + 80}" height="${wallHeight + 40}" fill="${room.wall}"/>
      ${panels}${lights}
      <rect y="${wallHeight - 10}" x="-40" width="${width + 80}" height="14" fill="${room.night}" opacity=".8"/>
    </g>
    <rect y="${wallHeight}" width="${width}" height="${height - wallHeight}" fill="url(#carpet)"/>
    <rect width="${width}" height="${height}" fill="url(#edge)"/>
  </svg>`);
}

reportPictures(
  views.flatMap((view) =>
    rooms.map((room) =>
      writePicture(
        `table/${view.name}${room.kind}-background.webp`,
        toWebp(drawRoom(room, view), view.width, 82),
      ),
    ),
  ),
);
