// Draws the characters that players can choose besides the animals: node scripts/run.mjs artwork/portraits.ts
import { toWebp } from './lib/raster';
import { reportPictures, writePicture } from './lib/svg';
import { adventurers } from './portraits/adventurers';
import { courtCards } from './portraits/courtCards';
import { drawPortrait } from './portraits/parts';
import { robots } from './portraits/robots';
import { seaCreatures } from './portraits/seaCreatures';

const characters = { ...courtCards, ...robots, ...adventurers, ...seaCreatures };

reportPictures(
  Object.entries(characters).map(([name, character]) =>
    writePicture(`avatar/${name}.webp`, toWebp(drawPortrait(character), 208, 82)),
  ),
);
