import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';

const HASHED_SCRIPT = /(-[\w-]{8})\.js/g;
const MARK = '-later.js';

/** The client of dist/ as a later build would serve it: its scripts bear other names, and the former ones are gone. */
export class LaterBuild {
  /** Where the file lies in dist/. */
  findFile(path: string): string {
    if (path.endsWith(MARK)) return path.replace(MARK, '.js');
    return path.search(HASHED_SCRIPT) < 0 ? path : '/gone';
  }

  rewrite(path: string, content: Buffer): Buffer | string {
    if (!/\.(?:js|html)$|\/$/.test(path)) return content;
    const text = content.toString().replaceAll(HASHED_SCRIPT, `$1${MARK}`);
    return path === '/sw.js' ? this.sealPage(text) : text;
  }

  private sealPage(worker: string): string {
    const page = this.rewrite('/index.html', readFileSync('dist/index.html'));
    const hash = createHash('sha256').update(page).digest('base64');
    return worker.replace(
      /"integrity":"[^"]+","revision":"\w+","url":"index\.html"/,
      () => `"integrity":"sha256-${hash}","revision":"later","url":"index.html"`,
    );
  }
}
