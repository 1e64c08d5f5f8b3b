/*
 * Shows a tournament's details in a dialog whose contents are loaded on demand. The same loading
 * line covers two waits: for the code, through Suspense, and for the data, while the tournament
 * has no extra information yet.
 */
import X from 'lucide-react/icons/x';
import { Suspense } from 'react';
import { useTexts } from '../../../i18n';
import type { TournamentTable } from '../../../tournaments/table/useTournamentTablePrizePool';
import { Dialog } from '../../../ui/Dialog';
import { IconButton } from '../../../ui/IconButton';
import { lazyPart } from '../../../ui/lazyPart';
import { Spinner } from '../../../ui/Spinner';
import styles from './TournamentInformationDialog.module.css';

/**
 * Given no substitute for a failed load, unlike the quick links in the table's top.
 */
const TournamentTableExtraInfo = lazyPart(() => import('../../../tournaments/table/TournamentTableExtraInfo'));

interface TournamentInformationDialogProps {
  tournament: TournamentTable;
  /**
   * Held by the parent. The dialog never closes itself: its own dismissal and the button both call
   * `onClose`, and the parent has to answer by passing false.
   */
  open: boolean;
  onClose: () => void;
}

/** How the tournament stands, over its table. */
export function TournamentInformationDialog({ tournament, open, onClose }: TournamentInformationDialogProps) {
  const t = useTexts('GameRoom');
  return (
    <Dialog
      open={open}
      onClose={onClose}
      title={t('GameRoom:tournamentExtraInfo.tournamentInfo')}
      hideTitle
      className={styles.dialog}
    >
      <Suspense fallback={<Loading />}>
        {tournament.tournamentExtraInformation ? <TournamentTableExtraInfo roomState={tournament} /> : <Loading />}
      </Suspense>
      <IconButton label={t('actions.dismiss')} size="small" variant="filled" className={styles.close} onClick={onClose}>
        <X />
      </IconButton>
    </Dialog>
  );
}

/**
 * The status role lets a screen reader announce the wait without moving the focus.
 */
function Loading() {
  const t = useTexts('GameRoom');
  return (
    <p className={styles.loading} role="status">
      <Spinner />
      {t('GameRoom:tournamentExtraInfo.loading')}
    </p>
  );
}
