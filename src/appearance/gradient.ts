/** Colours from left to right, each perhaps with its place. So menus show what a look is like. */
export function gradient(...colors: readonly string[]): string {
  return `linear-gradient(90deg, ${colors.join(', ')})`;
}
