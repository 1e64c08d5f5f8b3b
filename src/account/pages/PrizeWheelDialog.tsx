/*
 * Shows the wheel page in a dialog, one visit at a time. The outer component keeps a counter that
 * is part of the inner one's key, so raising it discards the running visit and mounts a new one,
 * which asks for its own session. The inner component shows a notice until it has an address, then
 * frames the page and turns its messages into closing, a deposit request or a notification.
 */
import { useReducer } from 'react';
import type { NoticeOperations } from '../../core/controller/operations';
import { getCurrentLanguage, useTexts } from '../../i18n';
import { isOtherVisit, toWebOrigin } from './operatorPage';
import { PageBox, PageCloseButton, PageDialog, PageNotice } from './PageDialog';
import { PageFrame } from './PageFrame';
import styles from './PrizeWheelDialog.module.css';
import { toPlainNotificationText } from './toPlainNotificationText';
import { useOperatorPage } from './useOperatorPage';
import { createWheelSession, type PageSessionInput } from './visits';
import { parseWheelMessage, type WheelNotification } from './wheelMessages';

interface PrizeWheelDialogProps {
  open: boolean;
  input?: PageSessionInput;
  onClose: () => void;
  onDepositRequested?: () => void;
  tell: NoticeOperations['tell'];
}

/** The operator's wheel, on which the player spins for rewards. */
export default function PrizeWheelDialog({ open, onClose, ...rest }: PrizeWheelDialogProps) {
  const t = useTexts('OperatorPages');
  // The count only has to differ from the last one: without an input, a retry changes the key from
  // `0 undefined` to `1 undefined`. The input goes into the key as text, so an equal object made
  // anew by the parent does not restart the visit.
  const [visit, startAnew] = useReducer((count: number) => count + 1, 0);
  return (
    <PageDialog open={open} onClose={onClose} title={t('OperatorPages:wheel.title')} clearBackdrop>
      <Wheel key={`${visit} ${JSON.stringify(rest.input)}`} {...rest} onClose={onClose} startAnew={startAnew} />
    </PageDialog>
  );
}

interface WheelProps extends Omit<PrizeWheelDialogProps, 'open'> {
  startAnew: () => void;
}

/** One visit. */
function Wheel({ input, onClose, onDepositRequested, startAnew, tell }: WheelProps) {
  const t = useTexts('OperatorPages');
  const { error, session, address, isLoaded, setLoaded } = useOperatorPage({
    // `input` is spread last, so a language given there replaces the client's own.
    request: (signal) => createWheelSession({ lang: getCurrentLanguage(), ...input }, signal),
    getAddress: ({ wheelUrl }) => wheelUrl,
    noAddressText: t('OperatorPages:wheel.noAddress'),
    lateText: t('OperatorPages:wheel.unavailable'),
    renew: startAnew,
  });
  // An error takes the page away even when session and address are both there.
  if (error !== null || !session || !address) {
    return (
      <PageNotice
        label={t('OperatorPages:wheel.opening')}
        error={error}
        onRetry={startAnew}
        onClose={onClose}
        className={styles.wheel}
      />
    );
  }

  const notify = ({ level, message: html, persistent, timeout }: WheelNotification): void => {
    // The page sends markup, but the notice gets plain text. If nothing is left after the
    // conversion, no notice is shown.
    const message = toPlainNotificationText(html);
    const look = { type: `SYSTEM_${level}`, persist: persistent, autoHideDuration: timeout, preventDuplicate: false };
    if (message) tell({ message, ...look, urgency: 'important' });
  };
  const receive = (data: unknown): void => {
    const message = parseWheelMessage(data);
    if (!message) return;
    const { type, wheelSessionId, notification } = message;
    if (isOtherVisit(wheelSessionId, session.wheelSessionId)) return;
    // Only a loaded message that names its session lifts the cover; without the id it falls
    // through to the later branches.
    if (type === 'vlm.wheel.loaded' && wheelSessionId) setLoaded(true);
    else if (type === 'vlm.wheel.closed') onClose();
    else if (type === 'vlm.wheel.depositRequested') onDepositRequested?.();
    else if (notification) notify(notification);
  };
  return (
    <PageBox width={720} height={760} className={styles.wheel}>
      <PageFrame
        address={address}
        title={t('OperatorPages:wheel.title')}
        allow="clipboard-read; clipboard-write; fullscreen"
        referrerPolicy="strict-origin-when-cross-origin"
        coverLabel={!isLoaded && t('OperatorPages:wheel.loading')}
        accepts={(origin) => origin === toWebOrigin(address)}
        onMessage={receive}
      />
      <PageCloseButton onClose={onClose} />
    </PageBox>
  );
}
