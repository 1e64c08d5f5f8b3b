const ticketHues = [36, 16, 52, 78, 105, 132, 158, 180, 200, 220, 242, 266, 292, 318] as const;

const HASH_START = 5381;

/** In degrees. The same name has the same colour wherever it appears. */
export function ticketHueForName(name: string): number {
  let hash = HASH_START;
  for (let index = 0; index < name.length; index += 1) hash = (hash * 33 + name.charCodeAt(index)) | 0;
  return ticketHues[Math.abs(hash) % ticketHues.length]!;
}
