/*
 * Holds the state of the race panel and fetches its data: load opens the view and asks, an
 * interval asks again while it is open, and close resets it. A ref keeps the controller of the
 * request under way, which lets a new load replace it, a refresh give way to it, and closing or
 * unmounting cancel it.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { getErrorMessage } from '../../../core/getErrorMessage';
import { t } from '../../../i18n/textFiles';
import { fetchCasinoRace, type CasinoRaceRecord } from './fetchCasinoRace';

export interface CasinoRaceView {
  isOpen: boolean;
  isLoading: boolean;
  error: string | null;
  race: CasinoRaceRecord | null;
}

export interface CasinoRaceControls extends CasinoRaceView {
  load: () => void;
  close: () => void;
}

const MOST_ENTRIES = 300;
const REFRESH_MS = 15_000;
const closed: CasinoRaceView = { isOpen: false, isLoading: false, error: null, race: null };

/** The race, asked for again and again while it is shown. */
export function useCasinoRace(): CasinoRaceControls {
  const [view, setView] = useState(closed);
  const pending = useRef<AbortController | null>(null);

  const load = async ({ showLoading = true } = {}): Promise<void> => {
    if (!showLoading && pending.current) return;
    pending.current?.abort();
    const asking = (pending.current = new AbortController());
    // A refresh goes unseen only while there is a race to show; after a failed first load it
    // brings the loading state back.
    const isLoading = showLoading || !view.race;
    setView(({ race }) => ({ isOpen: true, isLoading, error: null, race }));
    const answer = await requestRace(asking.signal);
    // Has to come before pending is cleared: a replaced request would otherwise wipe out the
    // controller of its successor.
    if (asking.signal.aborted) return;
    pending.current = null;
    // What is shown outlives a refresh that failed.
    const isKept = answer.error !== null && !isLoading;
    setView((last) => ({ ...last, isLoading: false, ...(!isKept && answer) }));
  };
  const close = (): void => {
    pending.current?.abort();
    pending.current = null;
    setView(closed);
  };

  // Calls the load of the latest render, so the interval sees the current race without being
  // restarted at each change.
  const refresh = useEffectEvent(() => void load({ showLoading: false }));
  useEffect(() => {
    if (!view.isOpen) return;
    const interval = setInterval(() => refresh(), REFRESH_MS);
    return () => clearInterval(interval);
  }, [view.isOpen]);
  useEffect(() => () => pending.current?.abort(), []);

  return { ...view, load: () => void load(), close };
}

async function requestRace(signal: AbortSignal): Promise<Pick<CasinoRaceView, 'race' | 'error'>> {
  try {
    return { race: await fetchCasinoRace({ limit: MOST_ENTRIES, signal }), error: null };
  } catch (error) {
    return { race: null, error: getErrorMessage(error, t('OperatorPages:race.unavailable')) };
  }
}
