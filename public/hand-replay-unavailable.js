/**
 * Says so where the replay's own scripts can't be loaded. That is so in a sandbox that takes the page's origin away,
 * unless the server gives its files to other origins.
 */
(() => {
  // So a sandbox names a page whose origin it has taken away.
  const MESSAGE =
    self.origin === 'null'
      ? 'The hand replay can’t run in this sandbox. The page that frames it must allow it its own origin (allow-same-origin).'
      : 'The hand replay could not be loaded.';

  const showMessage = () => {
    const heading = document.createElement('h1');
    heading.textContent = 'Replay unavailable';
    const text = document.createElement('p');
    text.textContent = MESSAGE;
    const screen = document.createElement('div');
    screen.className = 'unavailable';
    screen.dataset.handReplayState = 'error';
    screen.setAttribute('role', 'alert');
    screen.append(heading, text);
    document.getElementById('root').replaceChildren(screen);
  };

  const tellParent = () => {
    const query = new URLSearchParams(location.search);
    const parentOrigin = new URL(query.get('parentOrigin') || document.referrer).origin;
    const error = { code: 'replay_load_failed', message: MESSAGE };
    const channel = (query.get('channel') || '').trim();
    parent.postMessage({ type: 'velmora.hand-replay.error', protocolVersion: 1, channel, error }, parentOrigin);
  };

  const handleError = ({ target }) => {
    if (!(target instanceof HTMLScriptElement)) return;
    removeEventListener('error', handleError, true);
    if (document.readyState === 'loading') document.addEventListener('DOMContentLoaded', showMessage);
    else showMessage();
    try {
      tellParent();
    } catch {
      // The address names no page that could be told.
    }
  };
  // Only while it is captured does a script that can't be loaded come by here.
  addEventListener('error', handleError, true);
})();
