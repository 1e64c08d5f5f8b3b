/*
 * Sends the casino's GraphQL operations through pokerGraphqlRequest and hands one root field of
 * each answer to a reader of casinoRecords, so that callers get typed records and not raw data.
 * The caller's abort signal goes along with each request. Nothing is cached or caught here: a
 * failed request rejects the returned promise, and the queries that call these methods decide
 * about retries and lifetimes.
 */
import { pokerGraphqlRequest } from '../../../core/connection/pokerGraphqlRequest';
import type { CasinoGamesFilter } from './casinoGamesFilter';
import {
  readCasinoGamesPage,
  readCasinoGroups,
  readCasinoLaunch,
  type CasinoCategory,
  type CasinoGamesPage,
  type CasinoLaunchResult,
  type CasinoProvider,
} from './casinoRecords';

export interface CasinoLaunchRequest {
  slug: string;
  demo: boolean;
  language: string;
  isMobile?: boolean;
}

/**
 * The items' fields are those that readGame takes. A field dropped here raises no error there but
 * reads as null, false or an empty list.
 */
const CASINO_GAMES = `
  query CasinoGames($page: Int!, $pageSize: Int!, $filter: CasinoGamesFilter) {
    casinoGames(page: $page, pageSize: $pageSize, filter: $filter) {
      total
      page
      pageSize
      items {
        id
        slug
        externalId
        title
        description
        image
        alternativeImageFile { id url filename website type }
        providerId
        categoryIds
        mobileClient
        desktopClient
        demoWorking
        status
        mainProvider
        position
        rtp
        volatility
        isBonusBuy
        isMegaways
        tags { id slug title }
      }
    }
  }`;

/**
 * Neither iconFile nor imageFile is asked for, so the groups read from this answer hold null for
 * both.
 */
const PROVIDERS = `
  query Providers($slotegratorOnly: Boolean!) {
    casinoProviders(slotegratorOnly: $slotegratorOnly) { id title slug position imageUrl iconUrl }
  }`;

const CATEGORIES = `
  query Categories {
    casinoCategories { id title slug position imageUrl iconUrl }
  }`;

const LAUNCH = `
  mutation Launch($input: LaunchCasinoGameInput!) {
    launchCasinoGame(input: $input) {
      url
      sessionToken
      game { id slug title }
    }
  }`;

/** What the server knows of the casino's games. */
export const CasinoApi = {
  async getProviders(slotegratorOnly: boolean, signal?: AbortSignal): Promise<CasinoProvider[]> {
    const data = await pokerGraphqlRequest({ query: PROVIDERS, variables: { slotegratorOnly }, signal });
    return readCasinoGroups(data.casinoProviders);
  },

  async getCategories(signal?: AbortSignal): Promise<CasinoCategory[]> {
    const data = await pokerGraphqlRequest({ query: CATEGORIES, signal });
    return readCasinoGroups(data.casinoCategories);
  },

  async getGames(
    page: number,
    pageSize: number,
    filter: CasinoGamesFilter,
    signal?: AbortSignal,
  ): Promise<CasinoGamesPage> {
    const data = await pokerGraphqlRequest({ query: CASINO_GAMES, variables: { page, pageSize, filter }, signal });
    return readCasinoGamesPage(data.casinoGames);
  },

  async launchGame(request: CasinoLaunchRequest, signal?: AbortSignal): Promise<CasinoLaunchResult> {
    const { slug, demo, language, isMobile } = request;
    // Spreading false adds no key, so an isMobile that isn't a boolean is left out of the input,
    // while an explicit false is still sent.
    const input = { slug, demo, language, ...(typeof isMobile === 'boolean' && { isMobile }) };
    const data = await pokerGraphqlRequest({ query: LAUNCH, variables: { input }, signal });
    return readCasinoLaunch(data.launchCasinoGame);
  },
};
