import type { KeyboardEvent } from 'react';

const COMPOSING_KEY = 229;

/** The key belongs to an input method: it accepts what is being composed. Safari tells it only by its code. */
export function isComposing({ keyCode, nativeEvent }: KeyboardEvent): boolean {
  return nativeEvent.isComposing || keyCode === COMPOSING_KEY;
}
