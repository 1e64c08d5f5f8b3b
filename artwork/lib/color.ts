// Colours are mixed in OKLCH, where equal steps look equal and a darker tone keeps its hue.

type Lch = { lightness: number; chroma: number; hue: number };
/**
 * Linear light, not the stored sRGB values. Channels run from 0 to 1, but `toRgb` can return
 * values outside that range.
 */
type Rgb = [number, number, number];

const toLinear = (channel: number) => (channel <= 0.04045 ? channel / 12.92 : ((channel + 0.055) / 1.055) ** 2.4);

const fromLinear = (channel: number) => (channel <= 0.0031308 ? channel * 12.92 : 1.055 * channel ** (1 / 2.4) - 0.055);

/**
 * Needs the full form of # and six digits; a short one such as #fff leaves the last channel NaN.
 */
function readHex(hex: string): Rgb {
  const channel = (start: number) => toLinear(parseInt(hex.slice(start, start + 2), 16) / 255);
  return [channel(1), channel(3), channel(5)];
}

/**
 * Takes linear RGB to three cone-like responses, their cube roots, and from there to lightness and
 * two colour axes. The hue is an angle in radians; for greys it is only rounding noise, as both
 * axes are almost 0.
 */
function toLch(hex: string): Lch {
  const [r, g, b] = readHex(hex);
  const l = Math.cbrt(0.4122214708 * r + 0.5363325363 * g + 0.0514459929 * b);
  const m = Math.cbrt(0.2119034982 * r + 0.6806995451 * g + 0.1073969566 * b);
  const s = Math.cbrt(0.0883024619 * r + 0.2817188376 * g + 0.6299787005 * b);
  const a = 1.9779984951 * l - 2.428592205 * m + 0.4505937099 * s;
  const bb = 0.0259040371 * l + 0.7827717662 * m - 0.808675766 * s;
  return {
    lightness: 0.2104542553 * l + 0.793617785 * m - 0.0040720468 * s,
    chroma: Math.hypot(a, bb),
    hue: Math.atan2(bb, a),
  };
}

/**
 * Undoes `toLch`: cubing reverses the cube roots. Not every mix of lightness, chroma and hue
 * exists on a screen, so callers have to check the result.
 */
function toRgb({ lightness, chroma, hue }: Lch): Rgb {
  const a = chroma * Math.cos(hue);
  const b = chroma * Math.sin(hue);
  const l = (lightness + 0.3963377774 * a + 0.2158037573 * b) ** 3;
  const m = (lightness - 0.1055613458 * a - 0.0638541728 * b) ** 3;
  const s = (lightness - 0.0894841775 * a - 1.291485548 * b) ** 3;
  return [
    4.0767416621 * l - 3.3077115913 * m + 0.2309699292 * s,
    -1.2684380046 * l + 2.6097574011 * m - 0.3413193965 * s,
    -0.0041960863 * l - 0.7034186147 * m + 1.707614701 * s,
  ];
}

/**
 * The small tolerance keeps rounding in the matrices from rejecting colours on the border, such as
 * pure white.
 */
const isShowable = (rgb: Rgb) => rgb.every((channel) => channel >= -0.0005 && channel <= 1.0005);

function toHex(color: Lch): string {
  let chroma = color.chroma;
  // Gives up chroma in steps of 3% until the colour fits, because cutting off channels directly
  // would shift hue and lightness. About 23 steps halve it. The limit of 0.001 ends the loop even
  // if nothing fits, and the clamp below takes care of what is left.
  while (chroma > 0.001 && !isShowable(toRgb({ ...color, chroma }))) chroma *= 0.97;
  const channels = toRgb({ ...color, chroma }).map((channel) =>
    Math.round(fromLinear(Math.min(1, Math.max(0, channel))) * 255)
      .toString(16)
      .padStart(2, '0'),
  );
  return `#${channels.join('')}`;
}

/** The same hue at another lightness (0 black, 1 white), with its chroma scaled. */
export function atLightness(hex: string, lightness: number, chromaScale = 1): string {
  const { chroma, hue } = toLch(hex);
  return toHex({ lightness, chroma: chroma * chromaScale, hue });
}

/** The same hue at another lightness, neither duller nor louder than the given chroma; greys stay grey. */
export function clothTone(hex: string, lightness: number, softest: number, loudest: number): string {
  const { chroma, hue } = toLch(hex);
  // Without this exception, raising a grey to `softest` would bring out its accidental hue. With
  // limits of 0.08 and 0.15, a chroma of 0.05 becomes 0.08, 0.2 becomes 0.15, and 0.01 stays.
  const isGrey = chroma < 0.02;
  return toHex({ lightness, chroma: isGrey ? chroma : Math.min(loudest, Math.max(softest, chroma)), hue });
}

export const lightnessOf = (hex: string) => toLch(hex).lightness;

/** A blend on the straight line between two colours: `share` 0 gives the first, 1 the second. */
export function mix(first: string, second: string, share: number): string {
  // Blends the cube roots of the linear channels, not OKLCH, so no hue angle is involved: black
  // and white at 0.5 give 0.125 in linear light, which is #636363. Nothing is clamped here, so
  // `share` has to stay between 0 and 1.
  const from = readHex(first).map(Math.cbrt);
  const to = readHex(second).map(Math.cbrt);
  const channels = from.map((channel, index) => {
    const linear = (channel + ((to[index] ?? 0) - channel) * share) ** 3;
    return Math.round(fromLinear(linear) * 255)
      .toString(16)
      .padStart(2, '0');
  });
  return `#${channels.join('')}`;
}
