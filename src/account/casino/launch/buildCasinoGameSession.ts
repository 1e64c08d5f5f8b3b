import type { CasinoGameSession } from '../../../core/model/AppState';
import { serverClock } from '../../../core/ServerClock';
import { t } from '../../../i18n/textFiles';
import { toWebAddress } from '../../pages/operatorPage';
import { casinoGameImageUrl } from '../data/casinoPictures';
import type { CasinoGame, CasinoLaunchResult } from '../data/casinoRecords';
import type { CasinoGameLink } from './casinoLink';

export interface CasinoLaunch {
  launch: CasinoLaunchResult;
  /** What the link says of the game stands in for what isn't known otherwise. */
  link: CasinoGameLink;
  game: CasinoGame | null;
  demo: boolean;
  isMobile: boolean;
}

export function buildCasinoGameSession({ launch, link, game, demo, isMobile }: CasinoLaunch): CasinoGameSession {
  // Any other address would run as a program of the client, beside the player's session token.
  if (!launch.url || !toWebAddress(launch.url)) throw new Error(t('Casino:errors.noAddress'));
  const openedAt = serverClock.now();
  const gameId = launch.game?.id ?? game?.id ?? link.slug;
  return {
    sessionId: launch.sessionToken ?? `${gameId}-${openedAt}`,
    gameId,
    slug: launch.game?.slug ?? link.slug,
    title: launch.game?.title || game?.title || link.title || link.slug,
    url: launch.url,
    demo,
    image: link.image?.trim() || casinoGameImageUrl(game),
    providerId: link.providerId ?? game?.providerId ?? undefined,
    openedAt,
    isMobile,
  };
}
