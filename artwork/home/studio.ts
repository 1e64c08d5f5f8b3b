import { toPng } from '../lib/raster';
import { photograph } from '../lib/rayTrace';
import type { Format } from '../lib/rayTrace';

export type Vector = readonly [x: number, y: number, z: number];

export const vector = (values: readonly number[]): string => `<${values.map((value) => Number(value.toFixed(4))).join(',')}>`;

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

/** How bright the studio is where a polished thing mirrors it, for the directions x, y and z. */
const brightness = [
  '.05+.16*max(0,y)',
  '.95*exp(9*(-.80*x*1+.42*y-.43*z-1))',
  '.5*exp(30*(.93*x+.2*y-.3*z-1))',
  '.55*exp(5*(.1*x+.92*y+.38*z-1))',
].join('+');

/** One large lamp above on the left; the dark room around it shows only in what is polished. */
const studio = `
  light_source{<-7,11,-9> rgb<1.16,1.08,1> area_light <4.6,0,0>,<0,3.25,3.25>,7,7 adaptive 1 circular orient}
  sphere{0,1 no_image no_shadow hollow pigment{function{min(1,${brightness})} color_map{
    [0 rgb<.02,.008,.014>][.1 rgb<.12,.06,.07>][.4 rgb<.8,.66,.6>][1 rgb<2.7,2.5,2.3>]}}
    finish{emission 1 diffuse 0} scale 60}`;

export function shoot(things: string, { from, to, angle }: View, format: Format): Buffer {
  const scene = `#version 3.7;
    global_settings{assumed_gamma 1 max_trace_level 8
      radiosity{pretrace_start .08 pretrace_end .02 count 60 nearest_count 8 error_bound .7 recursion_limit 1 brightness 1}}
    camera{location ${vector(from)} right x*${format.width / format.height} up y angle ${angle} look_at ${vector(to)}}
    ${studio}${things}`;
  return photograph(scene, skins, format);
}

const COVE = 5;

/** Ground and wall of one colour that run into each other, with a soft light on the wall behind `x`. */
export function stage(ground: string, wall: string, x: number): string {
  const cloth = (hex: string) =>
    `pigment{${color(hex)}} finish{ambient 0 diffuse .85 specular .08 roughness .08 reflection{.01,.22 fresnel on}} interior{ior 1.4}`;
  return `plane{y,0 ${cloth(ground)}}
    difference{box{<-80,.001,6>,<80,40,${6 + COVE + 1}>} cylinder{<-81,${COVE},6>,<81,${COVE},6>,${COVE}} box{<-81,${COVE},5>,<81,41,${6 + COVE}>}
      pigment{gradient y color_map{[0 ${color(ground)}][.35 ${color(wall)}][1 ${color(wall)}]} scale 12} finish{ambient 0 diffuse .85}}
    light_source{<${x},6,3> rgb<1,.9,.86>*.55 spotlight radius 24 falloff 62 point_at <${x},4,12> shadowless}`;
}
