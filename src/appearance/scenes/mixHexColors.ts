/** Each channel of the first colour (#rrggbb) moved toward the second by a share. */
export function mixHexColors(from: string, to: string, share: number): string {
  const channel = (color: string, index: number) => parseInt(color.slice(1 + 2 * index, 3 + 2 * index), 16);
  const channels = [0, 1, 2].map((index) => {
    const start = channel(from, index);
    const mixed = Math.round(start + (channel(to, index) - start) * share);
    return mixed.toString(16).padStart(2, '0');
  });
  return `#${channels.join('')}`;
}
