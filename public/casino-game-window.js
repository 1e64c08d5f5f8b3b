// The window of a casino game outlives the page that has opened it, which may be reloaded. So its button works alone.
document.querySelector('button').addEventListener('click', () => window.close());
