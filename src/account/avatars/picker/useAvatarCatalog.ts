/*
 * Loads the avatar catalog and turns the outcome into one of four states: loading, empty, error or
 * ready. An effect makes the request and stores the answer together with the address and the
 * refresh it belongs to. Rendering then compares these with the present ones, so an outdated
 * answer counts as loading.
 */
import { useEffect, useState } from 'react';
import { getErrorMessage } from '../../../core/getErrorMessage';
import { t } from '../../../i18n/textFiles';
import type { AvatarCatalog, AvatarGroup, CatalogAvatar } from '../../../protocol/avatars';
import { findCatalogAvatarByUrl } from '../findCatalogAvatar';
import { AvatarCatalogParseError } from '../parseAvatarCatalog';

export interface ReadyCatalog {
  readonly status: 'ready';
  readonly catalog: AvatarCatalog;
  /** The groups that hold something. */
  readonly categories: readonly AvatarGroup[];
  readonly currentAvatar: CatalogAvatar | undefined;
}

export type CatalogLoad =
  | { readonly status: 'loading' | 'empty' }
  | { readonly status: 'error'; readonly message: string }
  | ReadyCatalog;

interface CatalogSource {
  currentAvatarUrl: string;
  requestAvatarCatalog: () => Promise<AvatarCatalog>;
  refreshAvatarCatalog: () => Promise<AvatarCatalog>;
}

const LOADING: CatalogLoad = { status: 'loading' };

/** Loads the characters, and again when the player has another picture. Only the latest answer counts. */
export function useAvatarCatalog(source: CatalogSource): { load: CatalogLoad; reload: () => void } {
  const { currentAvatarUrl, requestAvatarCatalog, refreshAvatarCatalog } = source;
  /** `url`: the picture that the player had when asking for a fresh catalog. */
  const [refresh, setRefresh] = useState<{ url: string } | null>(null);
  // `url` and `refresh` say which request this answers.
  const [answer, setAnswer] = useState<{ load: CatalogLoad; url: string; refresh: object | null } | null>(null);

  useEffect(() => {
    // Belongs to this run of the effect. The cleanup sets it to false, so a slow answer to an
    // earlier request can't replace a newer one.
    let isLatest = true;
    const show = (load: CatalogLoad): void => {
      if (isLatest) setAnswer({ load, url: currentAvatarUrl, refresh });
    };
    // A refresh holds for the picture it was asked for. After a reload with 'a.png', a change to
    // 'b.png' goes back to the ordinary request.
    const fetchCatalog = refresh?.url === currentAvatarUrl ? refreshAvatarCatalog : requestAvatarCatalog;
    fetchCatalog().then(
      (catalog) => show(describeCatalog(catalog, currentAvatarUrl)),
      (error: unknown) => show({ status: 'error', message: describeFailure(error) }),
    );
    return () => {
      isLatest = false;
    };
  }, [currentAvatarUrl, refresh, requestAvatarCatalog, refreshAvatarCatalog]);

  // Decided while rendering, so the old catalog disappears in the same render in which the address
  // or the refresh changes, without waiting for the effect. `refresh` is compared by identity.
  const isAnswered = answer?.url === currentAvatarUrl && answer.refresh === refresh;
  // A new object each time, so a second reload for the same picture starts a new request as well.
  return { load: isAnswered ? answer.load : LOADING, reload: () => setRefresh({ url: currentAvatarUrl }) };
}

function describeFailure(error: unknown): string {
  const text = t('Avatars:errors.catalog');
  // Other errors may speak for themselves; a parse error goes to the console, and the player reads
  // the general text.
  if (!(error instanceof AvatarCatalogParseError)) return getErrorMessage(error, text);
  // Which field of the server's is wrong tells the player nothing.
  console.error('The avatar catalog is not sound:', error);
  return text;
}

function describeCatalog(catalog: AvatarCatalog, currentAvatarUrl: string): CatalogLoad {
  // Groups without avatars are left out, so in the ready state there is at least one category, and
  // each has a first avatar.
  const categories = catalog.groups.filter(({ avatars }) => avatars.length > 0);
  if (categories.length === 0) return { status: 'empty' };
  return { status: 'ready', catalog, categories, currentAvatar: findCatalogAvatarByUrl(catalog, currentAvatarUrl) };
}
