import { bundleScript, PageFiles, readFont, readStyles } from '../ground/PageFiles';
import { pageNames } from './PageVisits';

const PAGES = 'practice-server/operator/pages';

/** What the operator's pages are made of. They have the client's colours and measures. */
export const pageFiles = new PageFiles([
  ['style.css', () => readStyles('src/ui/tokens.css', 'src/ui/reset.css', `${PAGES}/style.css`)],
  ['inter.woff2', readFont],
  ...pageNames.map((page) => [`${page}.js`, () => bundleScript(`${PAGES}/${page}.ts`)] as const),
]);
