import type { QueryClient } from '@tanstack/react-query';
import type { CasinoGameSession } from '../../../core/model/AppState';
import { CasinoApi } from '../data/CasinoApi';
import {
  casinoCategoriesQuery,
  casinoGameBySlugQuery,
  casinoProvidersQuery,
  ensureCasinoQuery,
  getCachedCasinoGameBySlug,
} from '../data/casinoQueries';
import type { CasinoGame, CasinoGroup } from '../data/casinoRecords';
import { buildCasinoGameSession } from './buildCasinoGameSession';
import { setCasinoLobbyPreset } from './casinoLobbyPreset';

/** What a link into the casino leads to: a game, or the lobby with the games of one maker or of one kind. */
export type CasinoLinkAction = CasinoGameLink | CasinoGroupLink;

export interface CasinoGameLink {
  type: 'game';
  slug: string;
  title?: string | null;
  image?: string | null;
  providerId?: string | null;
  demo?: boolean;
}

/** Names it by its id or by its slug. */
export interface CasinoGroupLink {
  type: 'provider' | 'category';
  id?: string;
  slug?: string;
}

export interface CasinoLinkRequest {
  action: CasinoLinkAction;
  openCasinoGameSession?: (session: CasinoGameSession) => void;
  navigateToCasinoLobby?: () => void;
  /** Counts for more than what the link says. */
  demoOverride?: boolean;
  isMobile?: boolean;
  language?: string;
  /** Whoever shows the game needn't have it looked up. */
  game?: CasinoGame;
  signal?: AbortSignal;
}

const LOOK_UP_LIMIT_MS = 5000;

/** Settles when the game is open or the lobby has its filters. Its errors are meant for the player. */
export async function runCasinoLinkAction(cache: QueryClient, request: CasinoLinkRequest): Promise<void> {
  const { action } = request;
  if (action.type === 'game') await launchGame(cache, request, action);
  else await openLobby(cache, request, action);
}

async function launchGame(cache: QueryClient, request: CasinoLinkRequest, link: CasinoGameLink): Promise<void> {
  const { isMobile, language, openCasinoGameSession, signal } = request;
  if (!openCasinoGameSession) throw new Error('openCasinoGameSession is required for game links');
  if (typeof isMobile !== 'boolean') throw new Error('isMobile is required for game links');
  if (!language) throw new Error('language is required for game links');

  const { slug, title } = link;
  const demo = request.demoOverride ?? link.demo ?? false;
  const knownGame = request.game ?? getCachedCasinoGameBySlug(cache, slug, isMobile);
  const lookUp = casinoGameBySlugQuery(slug, isMobile, title ?? '');
  const [launch, game] = await Promise.all([
    CasinoApi.launchGame({ slug, demo, language, isMobile }, signal),
    knownGame ?? orNothing(ensureCasinoQuery(cache, lookUp, signal)),
  ]);
  openCasinoGameSession(buildCasinoGameSession({ launch, link, game, demo, isMobile }));
}

/** It only adds a name and a picture, for which no launched game waits long. */
function orNothing(lookUp: Promise<CasinoGame | null>): Promise<CasinoGame | null> {
  return new Promise((resolve) => {
    const giveUp = (): void => resolve(null);
    const timer = setTimeout(giveUp, LOOK_UP_LIMIT_MS);
    lookUp.then(resolve, giveUp).finally(() => clearTimeout(timer));
  });
}

async function openLobby(cache: QueryClient, request: CasinoLinkRequest, link: CasinoGroupLink): Promise<void> {
  const isProvider = link.type === 'provider';
  const id = link.id || (link.slug && (await findGroupId(cache, link, request.signal)));
  if (!id) throw new Error(isProvider ? 'Provider not found' : 'Category not found');
  setCasinoLobbyPreset({
    searchInput: '',
    providerIds: isProvider ? [id] : [],
    categoryIds: isProvider ? [] : [id],
  });
  request.navigateToCasinoLobby?.();
}

async function findGroupId(cache: QueryClient, { type, slug }: CasinoGroupLink, signal?: AbortSignal) {
  const groups: CasinoGroup[] =
    type === 'provider'
      ? await ensureCasinoQuery(cache, casinoProvidersQuery(), signal)
      : await ensureCasinoQuery(cache, casinoCategoriesQuery(), signal);
  return groups.find((group) => group.slug === slug)?.id;
}
