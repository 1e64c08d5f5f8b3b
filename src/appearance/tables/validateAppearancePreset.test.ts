/*
 * Runs the validator on a sound entry with some fields replaced and compares the whole list of
 * issues with the expected one. Each issue is turned into "path: message" text, so a row fails on
 * a missing issue, an extra one, other wording or another order. A row with an empty list expects
 * the entry to pass.
 */
import { describe, expect, it } from 'vitest';
import { fixedTableArtMetadata } from './TableAppearancePreset';
import { validateAppearancePreset } from './validateAppearancePreset';

/**
 * The first row changes nothing and expects no issue, so this entry must stay sound: a mistake
 * here would add its issue to the other rows too.
 */
const sound = {
  name: 'velvet',
  displayName: 'Velvet',
  layoutProfile: 'fixed-table-v1',
  art: fixedTableArtMetadata,
  source: { kind: 'native' },
};
/**
 * Sources of a kind other than native need both fields. Without them a row would also get issues
 * for composition and clipMode.
 */
const replacing = { composition: 'replace-native', clipMode: 'freeform' };
const { desktop, mobile } = fixedTableArtMetadata;

/** Each issue as "path: message". */
function issuesOf(change: object): string[] {
  // The spread is shallow: a changed `art` or `source` replaces the whole object, which is why
  // rows write out the parts they keep.
  return validateAppearancePreset({ ...sound, ...change }).issues.map(({ path, message }) => `${path}: ${message}`);
}

describe('an entry of the table looks', () => {
  // Some rows hold two issues for one path. With x at 1.5 the corner is refused, and the rectangle
  // then reports its size as well, though width and height are both 1.
  it.each<[object, string[]]>([
    [{}, []],
    [{ swatch: 'linear-gradient(#000, #fff)' }, []],
    [{ swatch: 'URL (a.png)' }, ['swatch: must be a non-empty CSS color or gradient without an image URL']],
    [{ name: 'Velvet' }, ['name: must be a lowercase stable key up to 64 characters']],
    [{ art: null }, ['art: must include desktop and mobile metadata']],
    [
      { art: { mobile, desktop: { ...desktop, artSafeArea: { x: 1.5, y: 0, width: 1, height: 1 } } } },
      [
        'art.desktop.artSafeArea: coordinates must be between 0 and 1',
        'art.desktop.artSafeArea: must include finite width and height',
      ],
    ],
    [
      { art: { desktop, mobile: { ...mobile, artSafeArea: undefined, anchors: { ' ': 1, pot: { x: '1' } } } } },
      [
        'art.mobile.artSafeArea: must be a finite normalized point',
        'art.mobile.artSafeArea: must include finite width and height',
        'art.mobile.anchors: anchor names cannot be empty',
        'art.mobile.anchors.pot: must be a finite normalized point',
      ],
    ],
    [
      { source: { kind: 'image', ...replacing, responsive: { desktop: { src: 'a', fit: 'stretch' }, mobile: {} } } },
      [
        'source.responsive.desktop.fit: must be contain, cover, or fill',
        'source.responsive.mobile.src: must be a safe non-empty image source',
      ],
    ],
    [{ source: { kind: 'video', ...replacing } }, ['source.kind: must be native, image, css, or effect']],
    [
      { source: { kind: 'native', responsiveArtwork: { desktop: 'a.svg', mobile: ' JavaScript:alert(1)' } } },
      ['source.responsiveArtwork.mobile: must be a safe non-empty image source'],
    ],
    [
      {
        selection: {
          availableWhen: { viewports: ['desktop', 'watch'], currencies: [] },
          automaticPriority: Number.NaN,
          on: 1,
        },
      },
      [
        'selection.on: is not a supported selection key',
        'selection.availableWhen.viewports.1: contains an unsupported value',
        'selection.availableWhen.currencies: must be a non-empty array',
        'selection.automaticPriority: must be a finite number',
        'selection.automaticPriority: requires selection.automaticWhen',
      ],
    ],
  ])('%o: %o', (change, issues) => {
    expect(issuesOf(change)).toEqual(issues);
  });
});
