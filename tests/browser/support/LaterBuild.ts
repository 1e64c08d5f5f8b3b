import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';

/** Has a program of another name, which stands in most of a build's files. The program of the build in dist/ is gone. */
export class LaterBuild {
  private readonly formerProgram = /main-[\w-]+\.js/.exec(readFileSync('dist/index.html', 'utf8'))![0];
  private readonly program: string;

  constructor(name: string) {
    this.program = `main-${name}.js`;
  }

  /** What its file is called in dist/. */
  findFile(path: string): string {
    if (path.includes(this.formerProgram)) return '/gone';
    return path.replace(this.program, this.formerProgram);
  }

  rewrite(path: string, content: Buffer): Buffer | string {
    if (!/\.(?:js|html)$|\/$/.test(path)) return content;
    const text = content.toString().replaceAll(this.formerProgram, this.program);
    return path === '/sw.js' ? this.sealPage(text) : text;
  }

  private sealPage(worker: string): string {
    const page = this.rewrite('/index.html', readFileSync('dist/index.html'));
    const hash = createHash('sha256').update(page).digest('base64');
    return worker.replace(/"integrity":"[^"]+","revision":"\w+","url":"index\.html"/, () => {
      return `"integrity":"sha256-${hash}","revision":"${this.program}","url":"index.html"`;
    });
  }
}
