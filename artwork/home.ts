// Draws the pictures of the home screen: node scripts/run.mjs artwork/home.ts [names]
import { shortcuts, desktopCards, slides, promos, refer } from './home/pictures';
import { homeIcons } from './home/icons';
import { reportPictures, writePicture } from './lib/svg';

const names = process.argv.slice(2);
const pictures: Record<string, () => string | Buffer> = { ...homeIcons, ...desktopCards, ...shortcuts, ...slides, ...promos, ...refer };
const wanted = Object.entries(pictures).filter(([path]) => names.length === 0 || names.some((name) => path.includes(name)));
reportPictures(wanted.map(([path, paint]) => writePicture(`lobby/${path}`, paint())));
