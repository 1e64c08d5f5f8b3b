/** Lets the rest of a title begin in a line of its own, as translators mark it. */
export function breakLineBefore(title: string, words: string): string {
  return title.replace(words, `<br>${words.trimStart()}`);
}
