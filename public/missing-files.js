/**
 * Stands in each page before its own scripts and styles, for when these can't be had: has the browser fetch all of them
 * anew, and starts the page again. While a file is missing, some servers answer with their start page in its place, and
 * browsers may keep that for days; they may also keep a page whose files are gone.
 *
 * If that doesn't help, the client says so and goes on trying, after ever longer pauses. The replay says it to the page
 * that frames it, too, and leaves it at that.
 */
(() => {
  const FIRST_PAUSE_MS = 3000;
  const LONGEST_PAUSE_MS = 30_000;
  const isReplay = document.documentElement.dataset.appEntry === 'hand-replay';

  // Left here by the page before, which started anew: browsers that refuse their storage keep this, too.
  let { pauseMs = 0, ...state } = history.state ?? {};
  // If this page works, a later fault isn't to wait for it.
  if (pauseMs > 0) history.replaceState(state, '');

  const fetchAnew = async (address) => {
    const response = await fetch(address, { cache: 'reload' });
    const text = await response.text();
    const isPage = response.headers.get('Content-Type')?.startsWith('text/html') ?? false;
    if (!response.ok || isPage !== (address === location.href)) throw new Error(`No ${address}`);
    return text;
  };

  /** False while something is still missing. */
  const startAnew = async () => {
    pauseMs = Math.min(pauseMs * 2 || FIRST_PAUSE_MS, LONGEST_PAUSE_MS);
    try {
      const page = await fetchAnew(location.href);
      await Promise.all((page.match(/\.\/assets\/[^"]+/g) ?? []).map(fetchAnew));
    } catch {
      return false;
    }
    // The next page may fail all the same, as with scripts of a wrong type.
    history.replaceState({ ...history.state, pauseMs }, '');
    location.reload();
    return true;
  };

  const show = (...texts) => {
    const screen = document.createElement('div');
    screen.className = 'unavailable';
    screen.setAttribute('role', 'alert');
    screen.append(
      ...texts.map((text, index) => {
        const line = document.createElement(index === 0 ? 'h1' : 'p');
        line.textContent = text;
        return line;
      }),
    );
    document.body.append(screen);
    return screen;
  };

  const giveUpReplay = () => {
    // So a sandbox names a page whose origin it has taken away.
    const message =
      self.origin === 'null'
        ? 'The hand replay can’t run in this sandbox. The page that frames it must allow it its own origin (allow-same-origin).'
        : 'The hand replay could not be loaded.';
    show('Replay unavailable', message).dataset.handReplayState = 'error';
    try {
      const query = new URLSearchParams(location.search);
      const parentOrigin = new URL(query.get('parentOrigin') || document.referrer).origin;
      const error = { code: 'replay_load_failed', message };
      const channel = (query.get('channel') || '').trim();
      parent.postMessage({ type: 'velmora.hand-replay.error', protocolVersion: 1, channel, error }, parentOrigin);
    } catch {
      // The address names no page that could be told.
    }
  };

  /** In the player's language, if at least its texts can be had. */
  const readStatus = async () => {
    try {
      const language = (localStorage.getItem('i18nextLng') ?? navigator.language).split('-')[0];
      return JSON.parse(await fetchAnew(`./locales/${language}/Login.json`)).reconnecting.automatically;
    } catch {
      return 'Reconnecting automatically';
    }
  };

  const bringFiles = async () => {
    // Where the page has just started anew, another time wouldn't help at once.
    if (pauseMs === 0 && (await startAnew())) return;
    if (isReplay) {
      giveUpReplay();
      return;
    }
    // Neither a style sheet nor inline styles may be there.
    show(await readStatus()).style.cssText =
      'position: fixed; inset: 0; display: grid; place-content: center; padding: 16px;' +
      'background: #191a1f; color: #fff; font: 16px Inter, Arial, sans-serif; text-align: center';
    do await new Promise((done) => setTimeout(done, pauseMs));
    while (!(await startAnew()));
  };
  let bringing = null;
  const bringFilesOnce = () => (bringing ??= bringFiles());

  // Whoever serves the page may add files of others, and these may well be refused.
  const isOwnFile = (address) => String(address).startsWith(new URL('./assets/', location.href).href);
  /** All that the page itself names. What its client adds later, that looks after. */
  const pageFiles = new Promise((resolve) => {
    document.addEventListener('DOMContentLoaded', () =>
      resolve([...document.querySelectorAll('script[src], link[rel="stylesheet"]')]),
    );
  });
  // Each is judged when it has come or failed: some browsers run all scripts while a style sheet is still on its way.
  const judge = async ({ type, target }) => {
    if (!isOwnFile(target.src ?? target.href)) return;
    // Half a program may be sound, but doesn't come to its end, where it starts.
    const isHalf = target.type === 'module' && document.querySelector('#root[aria-busy]') !== null;
    // Some browsers take a page in place of a style sheet for an empty one.
    const isMissing = type === 'error' || isHalf || target.sheet?.cssRules.length === 0;
    if (isMissing && (await pageFiles).includes(target)) bringFilesOnce();
  };
  // Only while they are captured do these events come by here.
  for (const type of ['load', 'error']) document.addEventListener(type, judge, true);
  // A script of which only a part has come can't be read.
  window.addEventListener('error', ({ error, filename }) => {
    if (error instanceof SyntaxError && isOwnFile(filename) && document.readyState !== 'complete') bringFilesOnce();
  });
})();
