/**
 * By the file's name. A build fills this in (scripts/lib/fileVersions.ts); the development server has browsers ask for
 * all texts anew.
 */
export const textVersions: ReadonlyMap<string, string> = new Map();
