import type { AppearanceViewport } from '../AppearanceViewport';

/** As the drawn felts have it, in percent, so that looks which are cut to a felt keep their shape. */
const outlines: Readonly<Record<AppearanceViewport, string>> = {
  desktop: 'x="2.5%" y="4.5%" width="95%" height="87.5%" ry="43.75%"',
  mobile: 'x="6%" y="2%" width="88%" height="94%" rx="44%"',
};

/** A felt that needs no file. No table may be without one, whatever can't be had. */
export const plainFelts: Readonly<Record<AppearanceViewport, string>> = {
  desktop: drawPlainFelt(outlines.desktop),
  mobile: drawPlainFelt(outlines.mobile),
};

function drawPlainFelt(outline: string): string {
  const drawing = `<svg xmlns="http://www.w3.org/2000/svg"><clipPath id="c"><rect ${outline}/></clipPath>
    <rect ${outline} clip-path="url(#c)" fill="#5a3634" stroke="#2a2426" stroke-width="7.8%"/></svg>`;
  return `data:image/svg+xml,${encodeURIComponent(drawing)}`;
}
