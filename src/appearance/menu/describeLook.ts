/*
 * Translates the display name of a look that has a text of its own and hands any other name back
 * unchanged. The display name itself is the key, exact in case and spacing, so a look that is
 * renamed where it is defined loses its translation until the map follows. The button's label and
 * the menu's rows both pass through here and so use the same words.
 */
import type { TextLookUp } from '../../i18n';

/** Looks that are named after what they are or do. All others bear names of their own, in every language. */
const textKeys = new Map([
  ['None', 'Appearance:names.none'],
  ['Custom', 'Appearance:names.custom'],
  ['Classic', 'Appearance:names.classic'],
  ['Automatic Table', 'Appearance:names.automatic'],
  ['Room Default', 'Appearance:names.roomDefault'],
  ['Tournament', 'Appearance:names.tournament'],
  ['Final Table', 'Appearance:names.finalTable'],
  ['AOF Low', 'Appearance:names.aofLow'],
  ['AOF Mid', 'Appearance:names.aofMid'],
  ['AOF High', 'Appearance:names.aofHigh'],

  ['Chill', 'Appearance:names.chill'],
  ['Aurora', 'Appearance:names.aurora'],
  ['Tension', 'Appearance:names.tension'],

  ['Crimson Cloth', 'Appearance:names.crimsonCloth'],
  ['Brushed Steel', 'Appearance:names.brushedSteel'],
  ['Midnight Leather', 'Appearance:names.midnightLeather'],
  ['Silk Scarf', 'Appearance:names.silkScarf'],
  ['Beach Towel', 'Appearance:names.beachTowel'],

  ['Classic Deal', 'Appearance:names.classicDeal'],
  ['Fan Out', 'Appearance:names.fanOut'],
  ['Dealer Sweep', 'Appearance:names.dealerSweep'],
  ['Cascade', 'Appearance:names.cascade'],
  ['Quick Snap', 'Appearance:names.quickSnap'],
]);

export function describeLook(displayName: string, t: TextLookUp): string {
  const textKey = textKeys.get(displayName);
  // Fan Out gives the text of Appearance:names.fanOut; Default is not in the map and comes back as
  // it is.
  return textKey ? t(textKey) : displayName;
}
