/*
 * Frames the cashier page in a dialog, for a session that the parent component hands in. A notice
 * takes the page's place while the session is loading, has failed or has no usable address. Once
 * the page is framed, its messages set its size, lift its cover or close the dialog; if it stays
 * silent too long, the notice comes back with an error.
 */
import { useState } from 'react';
import { useTexts } from '../../i18n';
import { cashierFrameMark } from './cashierFrame';
import { clampCashierSize, parseDepositMessage } from './depositMessages';
import {
  buildCashierOriginAllowlist,
  isMakerSiteOrigin,
  isOtherVisit,
  toWebAddress,
  type PageSize,
} from './operatorPage';
import { PageBox, PageDialog, PageNotice } from './PageDialog';
import { PageFrame } from './PageFrame';
import { useIsLate } from './usePageVisit';
import type { DepositSession } from './visits';

interface DepositCashierModalProps {
  open: boolean;
  /** The visit has been asked for. */
  loading: boolean;
  error: string | null;
  session: DepositSession | null;
  onClose: () => void;
}

/** The operator's cashier. Whoever opens it asks for the visit. */
export default function DepositCashierModal({ open, loading, error, session, onClose }: DepositCashierModalProps) {
  const t = useTexts('DesktopHeader');
  const address = toWebAddress(session?.cashierUrl);
  // A session kept from before is not enough: while `loading` or `error` is set, the notice
  // replaces its page.
  const isReady = session && address && !loading && !error;
  return (
    <PageDialog open={open} onClose={onClose} title={t('DesktopHeader:depositFlow.title')}>
      {isReady ? (
        <CashierPage key={address} address={address} sessionId={session.cashierSessionId} onClose={onClose} />
      ) : (
        <PageNotice
          label={t('DesktopHeader:depositFlow.loading')}
          error={loading ? null : error || t('DesktopHeader:depositFlow.unavailable')}
          onClose={onClose}
        />
      )}
    </PageDialog>
  );
}

interface CashierPageProps {
  address: string;
  sessionId: string;
  onClose: () => void;
}

/**
 * The address is this component's key, so another address mounts it anew, covered and without a
 * reported size.
 */
function CashierPage({ address, sessionId, onClose }: CashierPageProps) {
  const t = useTexts('DesktopHeader');
  const [size, setSize] = useState<PageSize>({});
  const [isLoaded, setLoaded] = useState(false);
  const isLate = useIsLate(!isLoaded);
  const loadingLabel = t('DesktopHeader:depositFlow.loading');
  if (isLate) {
    return <PageNotice label={loadingLabel} error={t('DesktopHeader:depositFlow.unavailable')} onClose={onClose} />;
  }

  const allowedOrigins = buildCashierOriginAllowlist(address);
  const receive = (data: unknown): void => {
    const message = parseDepositMessage(data);
    if (!message) return;
    const { type, cashierSessionId, width, height } = message;
    if (isOtherVisit(cashierSessionId, sessionId)) return;
    // Neither closing nor resizing lifts the cover. That takes a message of another type that
    // names its session.
    if (type === 'vlm.deposit.closed') onClose();
    else if (type === 'vlm.deposit.resize') {
      // A message may give one side only, and the other keeps its last value: 500 by 700 followed
      // by a height of 800 gives 500 by 800. Sizes are kept as sent and clamped only when drawn.
      setSize((last) => ({ width: width ?? last.width, height: height ?? last.height }));
    } else if (cashierSessionId) setLoaded(true);
  };
  return (
    <PageBox {...clampCashierSize(size)}>
      <PageFrame
        {...cashierFrameMark}
        address={address}
        title={t('DesktopHeader:depositFlow.title')}
        allow="payment *; clipboard-read; clipboard-write; fullscreen"
        coverLabel={!isLoaded && loadingLabel}
        // Where the cashier sends the player in the end lies beside the client.
        accepts={(origin) => origin === location.origin || allowedOrigins.has(origin) || isMakerSiteOrigin(origin)}
        onMessage={receive}
      />
    </PageBox>
  );
}
