import { lean } from '../lib/svg';

export const cardWidth = 123;
export const cardHeight = 174;
const cornerRadius = 9;

/** The rounded rectangle that lies `inset` inside the card's edge. */
export function panel(inset: number, attributes: string): string {
  const width = cardWidth - 2 * inset;
  const height = cardHeight - 2 * inset;
  const radius = Math.max(2, cornerRadius - inset * 0.7);
  return `<rect x="${inset}" y="${inset}" width="${width}" height="${height}" rx="${radius}" ${attributes}/>`;
}

/** A gradient from the top of the card to its foot. */
export const shade = (id: string, top: string, bottom: string) => `
  <linearGradient id="${id}" x2="0" y2="1">
    <stop stop-color="${top}"/><stop offset="1" stop-color="${bottom}"/>
  </linearGradient>`;

// A card fills the box that it is given, even one that is a hair off its own proportions.
export const cardPicture = (content: string) =>
  lean(`<svg xmlns="http://www.w3.org/2000/svg" width="${cardWidth}" height="${cardHeight}"
    viewBox="0 0 ${cardWidth} ${cardHeight}" preserveAspectRatio="none">${content}</svg>`);
