import { fetchFile } from '../../loading/fetchFile';

/** The client's program has another name in every build. */
const PROGRAM = /assets\/main-[\w-]+\.js/;

export function findBuild(page: string): string | null {
  return PROGRAM.exec(page)?.[0] ?? null;
}

/**
 * The build that the server has by now; null when another page is there. Fails while the server is away, and while a
 * new build is being copied to it.
 */
export async function fetchServedBuild(ownBuild: string | null): Promise<string | null> {
  // Workers keep the page by its bare address only. Browsers must not ask by its mark: two builds may have the same.
  const page = await fetch('./?served', { cache: 'reload' });
  if (!page.ok) throw new Error(`No page (${page.status})`);
  const build = findBuild(await page.text());
  if (build && build !== ownBuild) await fetchFile(`./${build}`);
  return build;
}
