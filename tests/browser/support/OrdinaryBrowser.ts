/*
 * Starts a headless Chromium on a fresh profile folder and steers its windows with DevTools
 * protocol messages. The browser object looks a window up by title in the HTTP list of targets and
 * hands back a window object with a WebSocket of its own, over which commands go as numbered
 * requests. Whatever takes time, from the port file to a button coming free, is polled by one
 * shared helper with a time limit.
 */
import { spawn, type ChildProcess } from 'node:child_process';
import { mkdtemp, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { WebSocket } from 'ws';
import { parseJson, toRecord } from '../../../src/protocol/values';
import { chromiumPath } from './browser';

const PATIENCE_MS = 30_000;
const STEP_MS = 50;

/**
 * Chromium as players have it, in which a minimised window is hidden and gets no frames. The library that drives the
 * other tests' browser keeps every window awake, so this one is spoken to without it.
 */
export class OrdinaryBrowser {
  private constructor(
    private readonly process: ChildProcess,
    private readonly folder: string,
    private readonly address: string,
  ) {}

  static async start(): Promise<OrdinaryBrowser> {
    const folder = await mkdtemp(join(tmpdir(), 'browser-'));
    const switches = ['--headless=new', '--no-sandbox', '--no-first-run', '--remote-debugging-port=0'];
    const browser = spawn(chromiumPath(), [...switches, `--user-data-dir=${folder}`, 'about:blank'], {
      stdio: 'ignore',
    });
    // Port 0 lets Chromium pick a free port, which it writes on the first line of this file. While
    // the file is absent the read yields '', which counts as no value, so the polling goes on.
    const port = await waitFor(async () => {
      const lines = await readFile(join(folder, 'DevToolsActivePort'), 'utf8').catch(() => '');
      return lines.split('\n')[0];
    });
    return new OrdinaryBrowser(browser, folder, `http://127.0.0.1:${port}`);
  }

  /** The page or popup window with this in its title. */
  async findWindow(title: string): Promise<OrdinaryWindow> {
    const debuggerAddress = await waitFor(async () => {
      const targets = (await (await fetch(`${this.address}/json/list`)).json()) as Record<string, string>[];
      return targets.find((target) => target.type === 'page' && target.title?.includes(title))?.webSocketDebuggerUrl;
    });
    const socket = new WebSocket(debuggerAddress);
    await new Promise((resolve) => socket.once('open', resolve));
    return new OrdinaryWindow(socket);
  }

  async close(): Promise<void> {
    // Listens before the kill so that the exit can't be missed. The folder goes only afterwards,
    // as a running browser still writes to it.
    const ended = new Promise((resolve) => this.process.once('close', resolve));
    this.process.kill();
    await ended;
    await rm(this.folder, { recursive: true, force: true, maxRetries: 5 });
  }
}

export class OrdinaryWindow {
  private lastId = 0;

  constructor(private readonly socket: WebSocket) {}

  async open(address: string): Promise<void> {
    await this.send('Page.navigate', { url: address });
  }

  async minimise(): Promise<void> {
    await this.resize('minimized');
  }

  async restore(): Promise<void> {
    await this.resize('normal');
  }

  /** In the page, as if the player had just clicked there. */
  async run<Value>(script: string): Promise<Value> {
    // The script's promise is awaited and its result comes back as a JSON copy, so it should yield
    // plain data, not elements.
    const settings = { awaitPromise: true, returnByValue: true, userGesture: true };
    const { exceptionDetails, result } = await this.send('Runtime.evaluate', { expression: script, ...settings });
    if (exceptionDetails) throw new Error(JSON.stringify(exceptionDetails));
    return toRecord(result).value as Value;
  }

  /** Until the script has a value. */
  async waitFor<Value>(script: string): Promise<Value> {
    return waitFor(() => this.run<Value>(script));
  }

  async type(selector: string, text: string): Promise<void> {
    // Text goes to whatever has the focus, so this repeats until the field really holds it. The
    // selector is set in single quotes and must contain none.
    await this.waitFor(
      `(document.querySelector('${selector}')?.focus(), document.activeElement?.matches('${selector}'))`,
    );
    await this.send('Input.insertText', { text });
  }

  /** Once nothing lies over the button. */
  async click(button: string): Promise<void> {
    // Takes the last button whose label or trimmed text equals the name, and yields its middle
    // only if the topmost element there is the button or inside it. A button at x 100 that is 80
    // wide gives x 140.
    const { x, y } = await this.waitFor<{ x: number; y: number }>(`(() => {
      const names = (element) => [element.ariaLabel, element.textContent.trim()];
      const found = [...document.querySelectorAll('button')].findLast((element) => names(element).includes('${button}'));
      const { x, y, width, height } = found?.getBoundingClientRect() ?? {};
      const middle = { x: x + width / 2, y: y + height / 2 };
      return found?.contains(document.elementFromPoint(middle.x, middle.y)) && middle;
    })()`);
    const at = { x, y, button: 'left', clickCount: 1 };
    await this.send('Input.dispatchMouseEvent', { type: 'mousePressed', ...at });
    await this.send('Input.dispatchMouseEvent', { type: 'mouseReleased', ...at });
  }

  private async resize(windowState: 'minimized' | 'normal'): Promise<void> {
    const { windowId } = await this.send('Browser.getWindowForTarget');
    await this.send('Browser.setWindowBounds', { windowId, bounds: { windowState } });
  }

  private async send(method: string, params: object = {}): Promise<Record<string, unknown>> {
    const id = (this.lastId += 1);
    const answer = new Promise<Record<string, unknown>>((resolve) => {
      // Skips events and answers to other calls, so calls may overlap on one socket.
      const read = (data: unknown): void => {
        const message = toRecord(parseJson(String(data)));
        if (message.id !== id) return;
        this.socket.off('message', read);
        resolve(toRecord(message.result));
      };
      this.socket.on('message', read);
    });
    this.socket.send(JSON.stringify({ id, method, params }));
    return answer;
  }
}

async function waitFor<Value>(read: () => Promise<Value | undefined>): Promise<NonNullable<Value>> {
  const endsAt = Date.now() + PATIENCE_MS;
  while (Date.now() < endsAt) {
    const value = await read();
    // Falsy values mean "not yet": a script that yields 0 or false is asked again until the limit.
    // An error from the read ends the wait at once.
    if (value) return value;
    await new Promise((resolve) => setTimeout(resolve, STEP_MS));
  }
  throw new Error('Waited in vain.');
}
