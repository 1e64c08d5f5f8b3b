import { readFileSync } from 'node:fs';
import { createServer, type Server } from 'node:http';
import { createRequire } from 'node:module';
import type { AddressInfo } from 'node:net';
import { dirname, join, resolve } from 'node:path';
import type { BrowserContext, Page } from 'playwright-core';
import settings from '../../../desktop/settings.json';
import { ElectronStandIn, type WindowStandIn } from '../../../desktop/testing/ElectronStandIn';

const ORIGIN = `app://${settings.appHost}`;

/**
 * The desktop program as it is put together for players, with a stand-in for its makers' part and a browser for its
 * windows: its main script answers all requests of its pages, and its bridge runs before each of them. No browser knows
 * the program's scheme, so the pages lie at a web server here.
 */
export class DesktopProgram {
  readonly electron = new ElectronStandIn();
  /** In the program's console. */
  readonly said: string[] = [];
  private readonly windows = new Map<Page, Promise<WindowStandIn | null>>();
  private readonly files: Server;

  constructor(
    private readonly context: BrowserContext,
    private readonly folder: string,
  ) {
    this.files = createServer(async ({ url }, response) => {
      const answer = await this.electron.request(ORIGIN + url);
      response.writeHead(answer.status, Object.fromEntries(answer.headers));
      response.end(Buffer.from(await answer.arrayBuffer()));
    });
  }

  /** Answers the main window's page. */
  async start(): Promise<Page> {
    const { context, electron, files, windows } = this;
    await new Promise<void>((listening) => files.listen(0, '127.0.0.1', listening));
    await context.exposeBinding('sendToProgram', async ({ page }, channel: string, roomId: string) => {
      const window = await windows.get(page);
      if (window) electron.send(window, channel, roomId, ORIGIN);
    });
    await context.addInitScript(this.prepareBridge());
    context.on('page', (page) => windows.set(page, this.admit(page)));

    return new Promise((drawn) => {
      electron.onLoad = async (window, address) => {
        const page = await context.newPage();
        windows.set(page, Promise.resolve(window));
        await page.goto(address.replace(ORIGIN, this.site));
        drawn(page);
      };
      this.runMainScript();
    });
  }

  async getWindow(page: Page): Promise<WindowStandIn> {
    return (await this.windows.get(page))!;
  }

  close(): void {
    this.files.closeAllConnections();
    this.files.close();
  }

  private get site(): string {
    return `http://127.0.0.1:${(this.files.address() as AddressInfo).port}`;
  }

  /** A window that a page has opened stays if the program allows it. */
  private async admit(page: Page): Promise<WindowStandIn | null> {
    const opener = await page.opener();
    const parent = opener && (await this.windows.get(opener));
    const window = parent?.webContents.open(page.url().replace(this.site, ORIGIN)) ?? null;
    if (parent && !window) await page.close();
    return window;
  }

  private runMainScript(): void {
    const file = resolve(this.folder, 'desktop/main.js');
    const requireFile = createRequire(file);
    const load = (name: string): unknown => (name === 'electron' ? this.electron.module : requireFile(name));
    const note = (...said: unknown[]): void => void this.said.push(said.join(' '));
    const console = { debug: note, info: note, log: note, warn: note, error: note };
    const names = ['require', 'exports', '__dirname', 'console'];
    const run = new Function(...names, readFileSync(file, 'utf8')) as (...given: unknown[]) => void;
    run(load, {}, dirname(file), console);
  }

  private prepareBridge(): string {
    const bridge = readFileSync(join(this.folder, 'desktop/bridge.js'), 'utf8');
    return `if (window === window.top) ((require, globalThis) => {${bridge}})(
      () => ({
        contextBridge: { exposeInMainWorld: (name, bridge) => { window[name] = bridge; } },
        ipcRenderer: { send: (...message) => void window.sendToProgram(...message) },
      }),
      { origin: '${ORIGIN}' },
    );`;
  }
}
