/*
 * Wraps drawn content in an SVG with the gradients and classes that the content refers to by name.
 * First the full set of paints is written from the four colours, then lean shortens the markup,
 * and at last the paints that the content doesn't use are cut out. Content can therefore use any
 * of the classes without declaring them.
 */
import { atLightness, lightnessOf, mix } from '../lib/color';
import { lean } from '../lib/svg';
import type { Colors } from './looks';

export interface Size {
  width: number;
  height: number;
}

const INK = '#180d1d';

/** A picture in these colours. `units` is the size in which its content is drawn, where that isn't its own. */
export function paint(size: Size, colors: Colors, content: string, units = size): string {
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" width="${size.width}" height="${size.height}"
    viewBox="0 0 ${units.width} ${units.height}">${drawPaints(colors)}${content}</svg>`;
  // In the patterns of dropUnusedPaints a dot stops at a line break, so the style sheet and each
  // gradient must be on one line by then. That is why lean goes first.
  return dropUnusedPaints(lean(picture));
}

/** The stroke of a title is given in tenths, as its letters are. */
function drawPaints([ground, a, b, c]: Colors): string {
  // A ground of lightness 0.4 runs from 0.52 in the centre to 0.2 at the edge. One of 0.7 is held
  // at 0.62 in the centre, darker than the colour given.
  const centre = atLightness(ground, Math.min(0.62, lightnessOf(ground) + 0.12));
  const edge = atLightness(ground, Math.max(0.16, lightnessOf(ground) - 0.2));
  // These selectors weigh the same, so the later rule wins: .flat must follow the rule that gives
  // .a, .b and .c their stroke.
  return `<defs>
    <radialGradient id="ground" cx=".5" cy=".58" r=".75">
      <stop stop-color="${centre}"/><stop offset="1" stop-color="${edge}"/>
    </radialGradient>
    <radialGradient id="glow">
      <stop stop-color="#fff" stop-opacity=".42"/><stop offset="1" stop-color="#fff" stop-opacity="0"/>
    </radialGradient>
    ${[a, b, c].map((color, index) => shade('abc'[index]!, color)).join('')}
    ${fade('t', '#fff', mix(c, '#ffffff', 0.35))}</defs>
    <style>
      .a{fill:url(#a)}.b{fill:url(#b)}.c{fill:url(#c)}.k{fill:#2b2233}.w{fill:#fbf6ea}
      .red{fill:#d01f3c}.black{fill:#221a2a}
      .a,.b,.c,.k,.w,.n{stroke:${INK};stroke-width:6;stroke-linejoin:round;stroke-linecap:round;paint-order:stroke}
      .n{fill:none;stroke-width:4.5}.flat{stroke:none}.h{fill:#fff;opacity:.38}
      .l{fill:#fff;opacity:.08}.d{fill:#000;opacity:.13}.s{fill:#fff;opacity:.7}
      .line,.wave{fill:none;stroke:#fff;stroke-opacity:.13;stroke-width:1.6}
      .wave{fill:${mix(centre, edge, 0.5)};stroke-opacity:.16}
      .title,.under{stroke:${INK};stroke-width:90;stroke-linejoin:round;paint-order:stroke}
      .title{fill:url(#t)}.under{fill:${INK}}
    </style>`;
}

/** Lit from above. */
function shade(id: string, color: string): string {
  const lightness = lightnessOf(color);
  const top = atLightness(color, Math.min(0.97, lightness + 0.08));
  const bottom = atLightness(color, Math.max(0.2, lightness - 0.13), 1.05);
  return fade(id, top, bottom);
}

function fade(id: string, top: string, bottom: string): string {
  return `<linearGradient id="${id}" x2="0" y2="1">
    <stop stop-color="${top}"/><stop offset="1" stop-color="${bottom}"/></linearGradient>`;
}

/** Most pictures show a few of the paints only. */
function dropUnusedPaints(picture: string): string {
  const classes = new Set([...picture.matchAll(/class="([^"]+)"/g)].flatMap(([, names]) => names!.split(' ')));
  const keepUsed = (_rule: string, selectors: string, style: string): string => {
    // With only a and w in use, ".a,.b,.w" becomes ".a,.w". The first character is cut off as the
    // dot, so each selector has to be a single class.
    const used = selectors.split(',').filter((selector) => classes.has(selector.trim().slice(1)));
    return used.length > 0 ? used.join().trim() + style : '';
  };
  const styled = picture.replace(/<style>.*<\/style>/, (rules) => rules.replace(/([^{}>]+)({[^}]*})/g, keepUsed));
  // Gradients go after the rules, since a rule still in place would count as a use of its
  // gradient.
  return styled
    .replace(/<(linear|radial)Gradient id="(\w+)".*?<\/\1Gradient>/g, (gradient, _kind, id: string) =>
      styled.includes(`url(#${id})`) ? gradient : '',
    )
    .replace(/<defs><\/defs>|<style> ?<\/style>/g, '');
}
