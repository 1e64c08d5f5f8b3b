import CircleAlert from 'lucide-react/icons/circle-alert';
import { CASH_FUNDING_NOTICE_MESSAGES, type CashFundingNotice } from '../cash/vocabulary/fundingNotice';
import { Spinner } from '../ui/Spinner';
import styles from './FundingNoticeLine.module.css';

/** Says above the tables why no seat can be bought. Tables can be watched all the same. */
export function FundingNoticeLine({ notice }: { notice: CashFundingNotice | null | undefined }) {
  return (
    <div role="status" className={styles.place}>
      {notice && (
        <p className={styles.line} data-notice={notice}>
          {notice === 'checking' ? <Spinner /> : <CircleAlert aria-hidden />}
          {CASH_FUNDING_NOTICE_MESSAGES[notice]}
        </p>
      )}
    </div>
  );
}
