import { toWebp } from '../lib/raster';
import { drawing } from '../lib/svg';

interface Sheet {
  /** In pixels of the file. */
  width: number;
  height: number;
  /** Markup that shows where the photograph is transparent. */
  under?: string;
}

/** Puts a photograph into a picture as it goes to players. */
export async function print(photo: Promise<Buffer>, { width, height, under = '' }: Sheet): Promise<Buffer> {
  const data = (await photo).toString('base64');
  const image = `<image width="${width}" height="${height}" href="data:image/png;base64,${data}"/>`;
  return toWebp(drawing(width, height, `${under}${image}`), width, 84);
}
