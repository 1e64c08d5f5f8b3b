/*
 * Builds the icons for notifications as SVG text, by name. A few helpers return shapes for one box
 * of 26 by 26, and most drawings are a colored disc with a dark sign on top, so the disc has to
 * come first. All of it happens once, when the module loads.
 */
import { lean } from '../lib/svg';

const tints = { blue: '#6bd2ff', green: '#3de361', red: '#ff5c7c', amber: '#ffb14a', gold: '#ffcf5a', dark: '#14151a' };

/**
 * Fills the box around its middle at 13 and leaves a margin of one unit on each side.
 */
const disc = (color: string) => `<circle cx="13" cy="13" r="12" fill="${color}"/>`;

/**
 * The round ends reach half the width beyond the path, 1.7 by default, so paths have to stop short
 * of where the line should end.
 */
const line = (path: string, color = tints.dark, width = 3.4) =>
  `<path d="${path}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;

/**
 * With its round ends the stem reaches from 10.3 to 20.2. The dot ends at 9.2, which keeps a gap
 * of about one unit between them.
 */
const letterI = `${line('M13 12V18.5')}<circle cx="13" cy="7" r="2.2" fill="${tints.dark}"/>`;

const cup = `<path d="M7 2H19V9C19 14 16 16 13 16S7 14 7 9Z" fill="${tints.gold}"/>
  ${line('M7 5H3C3 10 5 12 8 12M19 5H23C23 10 21 12 18 12', tints.gold, 2.4)}
  <path d="M11.5 15H14.5V19H18C19 19 20 20 20 21V24H6V21C6 20 7 19 8 19H11.5Z" fill="#e09b2d"/>`;

/** Icons of 13 pixels, drawn on a grid of half pixels so that their edges stay sharp. */
const drawings: Record<string, string> = {
  info: disc(tints.blue) + letterI,
  success: disc(tints.green) + line('M7.5 13.5L11.5 17.5L18.5 9'),
  error: disc(tints.red) + line('M9 9L17 17M17 9L9 17', '#fff'),
  'tournament-trophy': cup,
  'tournament-info': disc(tints.gold) + letterI,
  'tournament-pause': disc(tints.amber) + line('M10 9V17M16 9V17'),
  'tournament-resume': `${disc(tints.green)}<path d="M10 7.5L19 13L10 18.5Z" fill="${tints.dark}"
    stroke="${tints.dark}" stroke-width="1.5" stroke-linejoin="round"/>`,
  'tournament-success': `<path d="M2 5H24V10A3 3 0 0 0 24 16V21H2V16A3 3 0 0 0 2 10Z" fill="${tints.green}"/>
    ${line('M8.5 13L12 16.5L18 9.5', tints.dark, 3)}`,
  'tournament-eliminated': `<path d="M13 1C20 1 24 6 24 12C24 16 22 18 19 19V23Q19 25 17 25H9Q7 25 7 23V19C4 18 2 16 2 12C2 6 6 1 13 1Z"
    fill="${tints.red}"/><g fill="${tints.dark}"><circle cx="8.5" cy="12" r="3"/><circle cx="17.5" cy="12" r="3"/>
    <path d="M13 15L15 18.5H11Z"/><path d="M10.2 21H11.8V25H10.2ZM14.2 21H15.8V25H14.2Z"/></g>`,
  'tournament-blinds': `<path d="M2 16H8V25H4Q2 25 2 23ZM10 11H16V25H10ZM18 6H24V23Q24 25 22 25H18Z" fill="${tints.blue}"/>
    ${line('M3 10L11 3M6 2.5H11.5V8', '#fff', 2.6)}`,
};

export const notificationIcons: Record<string, string> = Object.fromEntries(
  Object.entries(drawings).map(([name, drawing]) => [
    name,
    lean(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 26 26">${drawing}</svg>`),
  ]),
);
