import { short } from './svg';
import type { Point } from './shapes';

// Each of these brings its own definitions, so it can stand anywhere in a drawing.
let lastId = 0;
const nextId = (kind: string): string => `${kind}${(lastId += 1)}`;

type Stop = readonly [offset: number, color: string, opacity?: number];

const drawStops = (stops: readonly Stop[]): string =>
  stops
    .map(([offset, color, opacity = 1]) => {
      const transparency = opacity === 1 ? '' : ` stop-opacity="${short(opacity, 3)}"`;
      return `<stop offset="${short(offset, 3)}" stop-color="${color}"${transparency}/>`;
    })
    .join('');

/** A colour that runs from one point to another: fill with `fill`, and put `definition` before it. */
export function gradient(from: Point, to: Point, stops: readonly Stop[]): { fill: string; definition: string } {
  const id = nextId('run');
  const line = `x1="${short(from[0])}" y1="${short(from[1])}" x2="${short(to[0])}" y2="${short(to[1])}"`;
  return {
    fill: `url(#${id})`,
    definition: `<linearGradient id="${id}" gradientUnits="userSpaceOnUse" ${line}>${drawStops(stops)}</linearGradient>`,
  };
}

interface Glow {
  color: string;
  /** In the middle; it fades to nothing at the edge. */
  opacity?: number;
  /** `screen` for light on something dark. */
  blend?: 'normal' | 'screen' | 'multiply' | 'overlay' | 'soft-light';
}

/** A soft spot of light, or of shade. */
export function glow([x, y]: Point, radiusX: number, radiusY: number, { color, opacity = 1, blend }: Glow): string {
  const id = nextId('glow');
  const stops = drawStops([0, 0.25, 0.5, 0.75, 1].map((way): Stop => [way, color, opacity * fade(way)]));
  const blending = blend && blend !== 'normal' ? ` style="mix-blend-mode:${blend}"` : '';
  return `<radialGradient id="${id}">${stops}</radialGradient><ellipse cx="${short(x)}" cy="${short(y)}"
    rx="${short(radiusX)}" ry="${short(radiusY)}" fill="url(#${id})"${blending}/>`;
}

/** Falls softly at both ends, as light does. */
const fade = (way: number): number => (1 + Math.cos(Math.PI * way)) / 2;

export const blurred = (markup: string, radius: number): string => {
  const id = nextId('blur');
  return `<filter id="${id}" x="-20%" y="-20%" width="140%" height="140%"
    color-interpolation-filters="sRGB"><feGaussianBlur stdDeviation="${short(radius)}"/></filter>
      <g filter="url(#${id})">${markup}</g>`;
};

interface Relief {
  /** How round its edges are, in pixels. */
  edge: number;
  /** How high it stands. */
  height?: number;
  /** 0 is dull cloth, 1 is polished metal. */
  polish?: number;
}

/** Lights whatever is drawn as if it stood out of its ground, by a lamp above the picture's top edge. */
export function relief(markup: string, { edge, height = 1, polish = 0 }: Relief): string {
  const id = nextId('relief');
  const lamp = '<feDistantLight azimuth="262" elevation="48"/>';
  const scale = short(edge * height * 1.6);
  // The bump has 256 steps, and each of them would throw its own light.
  const smooth = short(edge / 4);
  const shine = `<feSpecularLighting in="bump" surfaceScale="${scale}" specularConstant="${short(polish, 2)}"
      specularExponent="18" lighting-color="#fff">${lamp}</feSpecularLighting>
    <feGaussianBlur stdDeviation="${smooth}" result="shine"/>
    <feComposite in="shine" in2="SourceAlpha" operator="in" result="shine"/>
    <feComposite in="lit" in2="shine" operator="arithmetic" k2="1" k3=".75"/>`;
  return `<filter id="${id}" x="-10%" y="-10%" width="120%" height="120%" color-interpolation-filters="sRGB">
      <feGaussianBlur in="SourceAlpha" stdDeviation="${short(edge)}" result="bump"/>
      <feDiffuseLighting in="bump" surfaceScale="${scale}" diffuseConstant="1.34">${lamp}</feDiffuseLighting>
      <feGaussianBlur stdDeviation="${smooth}" result="light"/>
      <feComposite in="SourceGraphic" in2="light" operator="arithmetic" k1="1" result="toned"/>
      <feComposite in="toned" in2="SourceAlpha" operator="in" result="lit"/>
      ${polish > 0 ? shine : ''}
    </filter><g filter="url(#${id})">${markup}</g>`;
}
