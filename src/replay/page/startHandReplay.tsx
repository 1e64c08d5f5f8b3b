import { createRoot } from 'react-dom/client';
import { i18nInitPromise } from '../../i18n';
import { createHandReplaySourceFromLocation } from './createHandReplaySource';
import { HandReplayLoader, prefetchReplayTable } from './HandReplayLoader';
import { HandReplaySourceError } from './HandReplaySourceError';
import { HandReplayStatusScreen } from './HandReplayStatusScreen';
import type { ParentMessageHandReplaySource } from './ParentMessageHandReplaySource';

export function startHandReplay(): void {
  const element = document.getElementById('root');
  if (!element) throw new Error('Missing hand replay root element.');
  const root = createRoot(element);
  let source: ParentMessageHandReplaySource;
  try {
    source = createHandReplaySourceFromLocation();
  } catch (error) {
    const message = error instanceof HandReplaySourceError ? error.message : 'The hand replay URL is invalid.';
    root.render(<HandReplayStatusScreen state="error" message={message} />);
    return;
  }
  prefetchReplayTable();
  root.render(<HandReplayLoader source={source} initialization={i18nInitPromise} />);
}
