/** Whatever would fetch a picture, or take its value from elsewhere. */
const REACHES_OUT = /(?:url|image|(?:-webkit-)?image-set|cross-fade|element|paint|var)\s*\(/i;

/** A colour or a gradient that is safe to draw, else null. */
export function sanitizeSwatchColor(color: unknown): string | null {
  if (typeof color !== 'string' || color.trim() === '' || REACHES_OUT.test(color)) return null;
  return color.trim();
}
