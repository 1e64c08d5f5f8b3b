import { useQueryClient, type QueryClient } from '@tanstack/react-query';
import { useCallback } from 'react';
import { AppSection } from '../../../core/model/AppSection';
import { getCurrentLanguage } from '../../../i18n/textFiles';
import { isMobileLayout } from '../../../ui/isMobileLayout';
import { runCasinoLinkAction, type CasinoLinkRequest } from './casinoLink';

/** What a screen says once for all of its links. */
export type CasinoLinkDefaults = Pick<
  CasinoLinkRequest,
  'isMobile' | 'language' | 'navigateToCasinoLobby' | 'openCasinoGameSession'
>;

const noDefaults: CasinoLinkDefaults = {};

/**
 * Follows links into the casino. Call what it gives in the click that asks for a game: a browser lets the game's window
 * open only then, while the game itself is launched some time later.
 */
export function useCasinoLinkHandler(defaults = noDefaults): (request: CasinoLinkRequest) => Promise<void> {
  const cache = useQueryClient();
  return useCallback((request) => followLink(cache, complete(request, defaults)), [cache, defaults]);
}

/** What neither the link nor its screen says comes from the client's controller and the device. */
function complete(request: CasinoLinkRequest, defaults: CasinoLinkDefaults): CasinoLinkRequest {
  const controller = window.interactionHandler;
  const showLobby = (): void => controller?.setSection(AppSection.CASINO);
  return {
    ...request,
    openCasinoGameSession:
      request.openCasinoGameSession ?? defaults.openCasinoGameSession ?? controller?.openCasinoGameSession,
    navigateToCasinoLobby: request.navigateToCasinoLobby ?? defaults.navigateToCasinoLobby ?? showLobby,
    isMobile: request.isMobile ?? defaults.isMobile ?? isMobileLayout,
    language: request.language ?? defaults.language ?? getCurrentLanguage(),
  };
}

async function followLink(cache: QueryClient, request: CasinoLinkRequest): Promise<void> {
  const { action, openCasinoGameSession } = request;
  if (action.type !== 'game' || !openCasinoGameSession) return runCasinoLinkAction(cache, request);

  const gameWindow = window.interactionHandler?.reserveCasinoGameWindow(action.title ?? '');
  const openInReservedWindow: typeof openCasinoGameSession = (session) => {
    if (gameWindow?.isTurnedDown()) return;
    gameWindow?.keepFor(session.sessionId);
    openCasinoGameSession(session);
  };
  try {
    await runCasinoLinkAction(cache, { ...request, openCasinoGameSession: openInReservedWindow });
  } catch (error) {
    // Who has closed the window needn't hear of a game that couldn't be had.
    if (!gameWindow?.isTurnedDown()) throw error;
  } finally {
    gameWindow?.release();
  }
}
