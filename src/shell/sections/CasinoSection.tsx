import { useCallback } from 'react';
import { lazyPart } from '../../ui/lazyPart';
import { useInteractionHandler } from '../AppShellContext';

const CasinoLobby = lazyPart(() => import('../../account/casino/lobby/CasinoLobby'));

export function CasinoSection() {
  const { tell } = useInteractionHandler();
  const showError = useCallback((message: string) => tell({ message, variant: 'error', urgency: 'important' }), [tell]);
  return <CasinoLobby showError={showError} />;
}
