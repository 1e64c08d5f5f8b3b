import { toPng } from '../lib/raster';
import { photograph } from '../lib/rayTrace';
import type { Format } from '../lib/rayTrace';

export type Vector = readonly [x: number, y: number, z: number];

export const vector = (values: readonly number[]): string =>
  `<${values.map((value) => Number(value.toFixed(4))).join(',')}>`;

export const color = (hex: string): string =>
  `srgb ${vector([1, 3, 5].map((start) => parseInt(hex.slice(start, start + 2), 16) / 255))}`;

export interface Pose {
  /** Degrees around the axes x, y and z, in this order. */
  turn?: Vector;
  at?: Vector;
  scale?: number;
}

export const pose = (thing: string, { turn = [0, 0, 0], at = [0, 0, 0], scale = 1 }: Pose): string =>
  `union{${thing} scale ${scale} rotate ${vector(turn)} translate ${vector(at)}}`;

const skins = new Map<string, Buffer>();

/** Paints a drawing that a thing of the scene wears, and gives its name. */
export function skin(name: string, svg: string, width = 640): string {
  const file = `${name}.png`;
  if (!skins.has(file)) skins.set(file, toPng(svg, width));
  return file;
}

interface View {
  from: Vector;
  to: Vector;
  /** Degrees from the left edge to the right one. */
  angle: number;
}

/** Soft lights that show only in what is polished: where they hang, how bright and how small they are. */
const reflectors = [
  { at: [-0.8, 0.42, -0.43], brightness: 0.95, focus: 9 },
  { at: [-0.9, -0.12, -0.42], brightness: 0.85, focus: 14 },
  { at: [0.93, 0.2, -0.3], brightness: 0.5, focus: 30 },
  { at: [0.86, -0.1, -0.5], brightness: 0.4, focus: 40 },
  { at: [0.1, 0.92, 0.38], brightness: 0.55, focus: 5 },
] as const;

const shine = reflectors
  .map(({ at: [x, y, z], brightness, focus }) => `${brightness}*exp(${focus}*(${x}*x+${y}*y+${z}*z-1))`)
  .join('+');

/** One large lamp above on the left, in a dark room. */
const studio = `
  light_source{<-7,11,-9> rgb<1.16,1.08,1> area_light <4.6,0,0>,<0,3.25,3.25>,7,7 adaptive 1 circular orient}
  sphere{0,1 no_image no_shadow hollow pigment{function{min(1,.05+.16*max(0,y)+${shine})} color_map{
    [0 rgb<.02,.008,.014>][.1 rgb<.12,.06,.07>][.4 rgb<.8,.66,.6>][1 rgb<2.7,2.5,2.3>]}}
    finish{emission 1 diffuse 0} scale 60}`;

export function shoot(things: string, { from, to, angle }: View, format: Format): Promise<Buffer> {
  const scene = `#version 3.7;
    global_settings{assumed_gamma 1 max_trace_level 8
      radiosity{pretrace_start .08 pretrace_end .02 count 60 nearest_count 8 error_bound .7 recursion_limit 1}}
    camera{location ${vector(from)} right x*${format.width / format.height} up y angle ${angle} look_at ${vector(to)}}
    ${studio}${things}`;
  return photograph(scene, skins, format);
}

/** Where the ground begins to bend upwards, and how wide the bend is. */
const COVE = { from: 6, radius: 5 };

/** Ground and wall that run into each other, with a soft light on the wall behind `x`. */
export function stage(ground: string, wall: string, x: number): string {
  const { from, radius } = COVE;
  const back = from + radius;
  return `
    plane{y,0 no_reflection pigment{${color(ground)}} interior{ior 1.4}
      finish{ambient 0 diffuse .85 specular .08 roughness .08 reflection{.01,.22 fresnel on}}}
    difference{box{<-80,.001,${from}>,<80,40,${back + 1}>} cylinder{<-81,${radius},${from}>,<81,${radius},${from}>,${radius}}
      box{<-81,${radius},${from - 1}>,<81,41,${back}>} finish{ambient 0 diffuse .85}
      pigment{gradient y color_map{[0 ${color(ground)}][.35 ${color(wall)}][1 ${color(wall)}]} scale 12}}
    light_source{<${x},6,3> rgb<.55,.495,.473> shadowless spotlight radius 24 falloff 62 point_at <${x},4,12>}`;
}

interface Horizon {
  left: number;
  bottom: number;
  width: number;
  height: number;
}

/** A picture that shines far behind the things. */
export const horizon = (name: string, svg: string, { left, bottom, width, height }: Horizon): string =>
  `box{0,<1,1,.01> no_shadow pigment{image_map{png "${skin(name, svg, 1600)}" interpolate 2 once}}
    finish{emission 1 diffuse 0} scale <${width},${height},1> translate <${left},${bottom},5.9>}`;
