// A colour that runs is written where it is used: fill="down #fff #123/.5@60 #000".
// First its way (down, across, slant or round), then its stops: colour, opacity and place in percent.
import { short } from './svg';

const elements = { down: 'linearGradient', across: 'linearGradient', slant: 'linearGradient', round: 'radialGradient' };
const directions = { down: ' x2="0" y2="1"', across: '', slant: ' x2="1" y2="1"', round: '' };

type Way = keyof typeof elements;

function drawStop(stop: string, index: number, stops: readonly string[]): string {
  const [, color, opacity, place] = /^([^/@]+)(?:\/([\d.]+))?(?:@([\d.]+))?$/.exec(stop) ?? [];
  if (!color) throw new Error(`A running colour has no such stop: '${stop}'`);
  const offset = place ? Number(place) / 100 : index / (stops.length - 1);
  return `<stop offset="${short(offset, 3)}" stop-color="${color}"${opacity ? ` stop-opacity="${opacity}"` : ''}/>`;
}

/** Turns the running colours of a drawing into definitions, once for each of them. */
export function defineInlinePaints(markup: string): string {
  const definitions = new Map<string, string>();
  const painted = markup.replace(
    /(fill|stroke)="(down|across|slant|round)\s+([^"]+)"/g,
    (_whole, attribute: string, way: Way, text: string) => {
      const stops = text.trim().split(/\s+/);
      const id = `${way}-${stops.join('-').replaceAll('#', '').replaceAll('/', 'o').replaceAll('@', 'a')}`;
      const element = elements[way];
      definitions.set(id, `<${element} id="${id}"${directions[way]}>${stops.map(drawStop).join('')}</${element}>`);
      return `${attribute}="url(#${id})"`;
    },
  );
  return `<defs>${[...definitions.values()].join('')}</defs>${painted}`;
}
