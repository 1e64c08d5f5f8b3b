/**
 * By path in images/. A build fills this in (scripts/lib/fileVersions.ts); the development server has browsers ask for
 * each picture anew.
 */
export const pictureVersions: ReadonlyMap<string, string> = new Map();
