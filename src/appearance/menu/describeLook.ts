import type { TextLookUp } from '../../i18n';

/** Looks whose names say what they do. All others bear names of their own, in every language. */
const textKeys = new Map([
  ['None', 'Appearance:names.none'],
  ['Custom', 'Appearance:names.custom'],
  ['Classic', 'Appearance:names.classic'],
  ['Automatic Table', 'Appearance:names.automatic'],
  ['Room Default', 'Appearance:names.roomDefault'],
]);

export function describeLook(displayName: string, t: TextLookUp): string {
  const textKey = textKeys.get(displayName);
  return textKey ? t(textKey) : displayName;
}
