/*
 * Checks that the registry takes over the whole catalogue, answers unknown names with 'none',
 * leaves out unsound entries and insists on a 'none' preset.
 */
import { expect, test } from 'vitest';
import { potTrayCatalog } from './potTrayCatalog';
import { createPotTrayRegistry, defaultPotTrayRegistry } from './PotTrayRegistry';

const none = { name: 'none', displayName: 'None', swatch: '#000' };
const felt = { name: 'felt', displayName: 'Felt', swatch: '#080', paint: { surface: {} } };

test('every mat of the menu can be had, and an unknown name gives none', () => {
  // Unsound entries are dropped without an error, so this comparison is what reveals a catalogue
  // mat that fails validation.
  expect(defaultPotTrayRegistry.list()).toEqual(potTrayCatalog);
  expect(defaultPotTrayRegistry.resolve('marble')).toMatchObject({ preset: { name: 'none' }, didFallback: true });
});

test.each([
  ['sound', felt, true],
  ['one with a field too many', { ...felt, price: 3 }, false],
  ['one without a surface', { ...felt, paint: {} }, false],
  ['one whose sides hang nowhere', { ...felt, paint: { surface: {}, trim: { extend: 0, style: {} } } }, false],
  ['one with an unsound layer', { ...felt, paint: { surface: {}, overlays: [{ depth: 1 }] } }, false],
  ['a second "none"', { ...none, paint: { surface: {} } }, false],
])('of entries, %s', (_entry, entry, isTaken) => {
  // 'none' goes along because the constructor throws without it; a length of 1 means that the
  // entry under test was left out.
  expect(createPotTrayRegistry([none, entry]).list()).toHaveLength(isTaken ? 2 : 1);
});

test('a list without "none" is refused', () => {
  expect(() => createPotTrayRegistry([felt])).toThrow('Poker pot trays require a none preset');
});
