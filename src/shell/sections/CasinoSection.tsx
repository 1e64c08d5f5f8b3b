import { useCallback } from 'react';
import { lazyPart } from '../../ui/lazyPart';
import { useAppShell } from '../AppShellContext';

const CasinoLobby = lazyPart(() => import('../../account/casino/lobby/CasinoLobby'));

export function CasinoSection() {
  const { notices } = useAppShell();
  const showError = useCallback((message: string) => void notices.enqueue(message, { variant: 'error' }), [notices]);
  return <CasinoLobby showError={showError} />;
}
