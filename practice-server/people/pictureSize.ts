/** Counts a picture's points by what its file says, without drawing it. Throws a RangeError when the file ends too early. */
export type CountPixels = (content: Buffer) => number;

export const countPngPixels: CountPixels = (content) => content.readUInt32BE(16) * content.readUInt32BE(20);

export const countBmpPixels: CountPixels = (content) => {
  const isOldest = content.readUInt32LE(14) === 12;
  if (isOldest) return content.readUInt16LE(18) * content.readUInt16LE(20);
  // Lines from the top down have a negative height.
  return Math.abs(content.readInt32LE(18) * content.readInt32LE(22));
};

/** Browsers make room for the whole first frame, however small the picture says it is. */
export const countGifPixels: CountPixels = (content) => {
  const frame = findFirstGifFrame(content);
  const width = Math.max(content.readUInt16LE(6), content.readUInt16LE(frame) + content.readUInt16LE(frame + 4));
  const height = Math.max(content.readUInt16LE(8), content.readUInt16LE(frame + 2) + content.readUInt16LE(frame + 6));
  return width * height;
};

/** Answers where its place and size stand. */
function findFirstGifFrame(content: Buffer): number {
  const colors = content.readUInt8(10);
  let position = 13 + (colors & 0x80 ? 3 * 2 ** ((colors & 7) + 1) : 0);
  while (content.readUInt8(position) === 0x21) {
    position += 2;
    while (content.readUInt8(position) > 0) position += 1 + content.readUInt8(position);
    position += 1;
  }
  return position + 1;
}

export const countJpegPixels: CountPixels = (content) => {
  let position = 2;
  for (let marker = content.readUInt16BE(position); !isJpegFrame(marker); marker = content.readUInt16BE(position)) {
    const isPadding = marker === 0xffff;
    position += isPadding ? 1 : 2 + content.readUInt16BE(position + 2);
  }
  return content.readUInt16BE(position + 5) * content.readUInt16BE(position + 7);
};

/** The markers between them define tables. */
function isJpegFrame(marker: number): boolean {
  return marker >= 0xffc0 && marker <= 0xffcf && ![0xffc4, 0xffc8, 0xffcc].includes(marker);
}
