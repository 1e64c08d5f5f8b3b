import type { TextLookUp } from './TextLibrary';

/** Choices that name their texts by key, with the labels that the player reads. */
export function withLabels<Choice extends { textKey: string }>(
  choices: readonly Choice[],
  t: TextLookUp,
): (Choice & { label: string })[] {
  return choices.map((choice) => ({ ...choice, label: t(choice.textKey) }));
}
