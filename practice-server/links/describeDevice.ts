type Marks = readonly (readonly [name: string, mark: RegExp])[];

/** The first mark that is found counts: most browsers also claim to be others. */
const browsers: Marks = [
  ['Desktop app', /Electron\//],
  ['Edge', /Edg(?:A|iOS)?\//],
  ['Opera', /OPR\//],
  ['Firefox', /(?:Firefox|FxiOS)\//],
  ['Chrome', /(?:Chrome|CriOS)\//],
  ['Safari', /Safari\//],
];
const systems: Marks = [
  ['iPhone', /iPhone/],
  ['iPad', /iPad/],
  ['Android', /Android/],
  ['Windows', /Windows/],
  ['Mac', /Macintosh/],
  ['ChromeOS', /CrOS/],
  ['Linux', /Linux/],
];

/** In words that its owner recognises, as "Firefox on Linux". Null when nothing is known of it. */
export function describeDevice(userAgent: string): string | null {
  const find = (marks: Marks): string | undefined => marks.find(([, mark]) => mark.test(userAgent))?.[0];
  return [find(browsers), find(systems)].filter((name) => name !== undefined).join(' on ') || null;
}
