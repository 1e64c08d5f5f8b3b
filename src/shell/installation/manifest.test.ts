/*
 * Reads the picture files that the web manifest names and compares their real pixel sizes with the
 * declared ones.
 */
import { readFileSync } from 'node:fs';
import { expect, it } from 'vitest';
import manifest from '../../../public/manifest.json';

/** Where a PNG says how large it is. */
const WIDTH_AT = 16;
/**
 * Width and height are big-endian 32-bit numbers, one right behind the other.
 */
const HEIGHT_AT = 20;

// `sizes` must be a single pair such as '192x192', as it is compared whole.
it.each([...manifest.icons, ...manifest.screenshots])('$src is as large as browsers are told', ({ src, sizes }) => {
  const picture = readFileSync(`public${new URL(src, 'https://play.example').pathname}`);
  expect(`${picture.readUInt32BE(WIDTH_AT)}x${picture.readUInt32BE(HEIGHT_AT)}`).toBe(sizes);
});
