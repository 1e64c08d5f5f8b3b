/*
 * Stands in for a browser window in tests, without any real one being opened. Tests set its plain
 * fields to play the browser or the player, and read back counters, position and size. Windows it
 * opens are fakes as well, linked both ways through `opener` and `opened`, and a name is looked up
 * along these links.
 */
import type { Size } from '../tiling';

interface FakeWindowOptions {
  /** Browsers let a page open windows only while it handles a click. */
  blocksPopups?: boolean;
  screen?: Partial<{ availLeft: number; availTop: number; availWidth: number; availHeight: number }>;
  chrome?: Size;
}

/** As much of a browser window as the registries of windows use. */
export class FakeWindow {
  name = '';
  closed = false;
  opener: FakeWindow | null = null;
  focused = 0;
  /** How often a browser would have brought it to the front. */
  raised = 0;
  position = { left: 0, top: 0 };
  outerWidth = 1024;
  outerHeight = 640;
  readonly opened: FakeWindow[] = [];
  readonly document = {
    body: { dataset: {} as Record<string, string> },
    hidden: false,
    // Reads the field at each call, so a test can move the focus at any time by setting
    // `hasFocus`.
    hasFocus: () => this.hasFocus,
  };
  hasFocus = false;
  /** The player has pressed something here a moment ago. */
  isPressed = false;
  /**
   * A getter, so that a later change of `isPressed` shows; a plain value would be frozen at
   * construction.
   */
  readonly navigator = { userActivation: Object.defineProperty({}, 'isActive', { get: () => this.isPressed }) };
  readonly screen: FakeWindowOptions['screen'];
  private readonly chrome: Size;
  blocksPopups: boolean;

  constructor({ blocksPopups = false, screen, chrome = { width: 0, height: 0 } }: FakeWindowOptions = {}) {
    this.blocksPopups = blocksPopups;
    this.screen = screen;
    this.chrome = chrome;
  }

  get screenX(): number {
    return this.position.left;
  }

  get screenY(): number {
    return this.position.top;
  }

  get innerWidth(): number {
    return this.outerWidth - this.chrome.width;
  }

  get innerHeight(): number {
    return this.outerHeight - this.chrome.height;
  }

  open(_address: string, name = ''): FakeWindow | null {
    // A window finds by name those it has opened, its opener, and what that one has opened, itself
    // included.
    const related = [...this.opened, ...(this.opener ? [this.opener, ...this.opener.opened] : [])];
    const known = related.find((other) => !other.closed && name !== '' && other.name === name);
    if (known && known !== this && this.isPressed) known.raised += 1;
    // A known window is returned even where popups are blocked: only new ones are refused. A
    // closed one doesn't count as known, so its name yields a new window.
    if (known || this.blocksPopups) return known ?? null;
    const popup = new FakeWindow({ chrome: this.chrome });
    popup.name = name;
    popup.opener = this;
    this.opened.push(popup);
    return popup;
  }

  close(): void {
    this.closed = true;
  }

  /**
   * Only counts the call. It neither sets `hasFocus` nor sends an event.
   */
  focus(): void {
    this.focused += 1;
  }

  resizeTo(width: number, height: number): void {
    this.outerWidth = width;
    this.outerHeight = height;
  }

  moveTo(left: number, top: number): void {
    this.position = { left, top };
  }

  asWindow(): Window {
    return this as unknown as Window;
  }
}
