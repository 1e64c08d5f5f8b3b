import { pictureVersions } from './pictureVersions';

/** By its parameter the installed page knows which pictures to keep longest. What changes with a picture is its version. */
const APPEARANCE_REVISION = '2026-09-13-reference-presets-2';

/** The address of a picture with its revision in the query, and with the version that the build has found. */
export function withAppearanceRevision(url: string, versions = pictureVersions): string {
  const [address = '', ...fragment] = url.split('#');
  const [path, query] = splitAtFirst(address, '?');
  const parameters = new URLSearchParams(query);
  parameters.set('appearance-rev', APPEARANCE_REVISION);
  const version = versions.get(path.replace(/^.*\/images\//, ''));
  if (version) parameters.set('v', version);
  return [`${path}?${parameters}`, ...fragment].join('#');
}

function splitAtFirst(text: string, separator: string): [before: string, after: string] {
  const index = text.indexOf(separator);
  return index < 0 ? [text, ''] : [text.slice(0, index), text.slice(index + 1)];
}
