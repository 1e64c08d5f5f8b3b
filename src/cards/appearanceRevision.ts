/** Changes with the pictures: a browser that keeps them then fetches the new ones. */
const APPEARANCE_REVISION = '2026-09-13-reference-presets-2';

/** Those that alone were drawn anew since then, with their versions: browsers go on keeping all others. */
const redrawnPictures = new Map([
  ['card-decks/doodle-poker/back.svg', '2'],
  ['card-decks/velmora-diamond/back.svg', '2'],
  ['game-room-background/tower-forty-one-desktop.webp', '2'],
  ['game-room-background/tower-forty-one-mobile.webp', '2'],
]);

/** The address of a picture with the revision of today in its query. */
export function withAppearanceRevision(url: string): string {
  const [address = '', ...fragment] = url.split('#');
  const [path, query] = splitAtFirst(address, '?');
  const parameters = new URLSearchParams(query);
  parameters.set('appearance-rev', APPEARANCE_REVISION);
  const version = redrawnPictures.get(path.replace(/^.*\/images\//, ''));
  if (version) parameters.set('v', version);
  return [`${path}?${parameters}`, ...fragment].join('#');
}

function splitAtFirst(text: string, separator: string): [before: string, after: string] {
  const index = text.indexOf(separator);
  return index < 0 ? [text, ''] : [text.slice(0, index), text.slice(index + 1)];
}
