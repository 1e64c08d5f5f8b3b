import { countBmpPixels, countGifPixels, countJpegPixels, countPngPixels, type CountPixels } from './pictureSize';

export interface PictureType {
  readonly extension: string;
  readonly contentType: string;
  readonly countPixels: CountPixels;
}

interface KnownType extends PictureType {
  /** How each file of this type begins. Null: any byte. */
  readonly beginning: readonly (number | null)[];
}

const letters = (text: string): number[] => [...Buffer.from(text)];
const any = (count: number): null[] => Array.from({ length: count }, () => null);

const types: readonly KnownType[] = [
  { extension: 'jpg', contentType: 'image/jpeg', countPixels: countJpegPixels, beginning: [0xff, 0xd8, 0xff] },
  {
    extension: 'png',
    contentType: 'image/png',
    countPixels: countPngPixels,
    beginning: [0x89, ...letters('PNG\r\n'), 0x1a, 0x0a, ...any(4), ...letters('IHDR')],
  },
  { extension: 'gif', contentType: 'image/gif', countPixels: countGifPixels, beginning: letters('GIF87a') },
  { extension: 'gif', contentType: 'image/gif', countPixels: countGifPixels, beginning: letters('GIF89a') },
  // Its length, four empty bytes, and where the colours begin: all within the first 64 KB.
  {
    extension: 'bmp',
    contentType: 'image/bmp',
    countPixels: countBmpPixels,
    beginning: [...letters('BM'), ...any(4), 0, 0, 0, 0, ...any(2), 0, 0],
  },
];

/** What a picture is by its content, whatever its sender calls it; undefined when it is none that can be used. */
export function findPictureType(content: Buffer): PictureType | undefined {
  return types.find(({ beginning }) => beginning.every((byte, index) => byte === null || byte === content[index]));
}

export function getContentType(fileName: string): string | undefined {
  return types.find(({ extension }) => fileName.endsWith(`.${extension}`))?.contentType;
}
