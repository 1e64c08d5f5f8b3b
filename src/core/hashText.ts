const FIRST_OFFSET = 2_166_136_261;
const FACTOR = 16_777_619;

/** FNV-1a, over the text's 16-bit units. With another offset it is another hash. */
export function hashText(text: string, offset = FIRST_OFFSET): number {
  let value = offset;
  for (let index = 0; index < text.length; index += 1) {
    value = Math.imul(value ^ text.charCodeAt(index), FACTOR);
  }
  return value >>> 0;
}
