import CircleAlert from 'lucide-react/icons/circle-alert';
import { CASH_FUNDING_NOTICE_MESSAGES, type CashFundingNotice } from '../cash/vocabulary/fundingNotice';
import { useTexts } from '../i18n';
import { Spinner } from '../ui/Spinner';
import styles from './FundingNoticeLine.module.css';

interface FundingNoticeLineProps {
  notice: CashFundingNotice | null | undefined;
  isOverList?: boolean;
}

/** Says why no seat can be bought. Tables can be watched all the same. */
export function FundingNoticeLine({ notice, isOverList }: FundingNoticeLineProps) {
  const t = useTexts('Cash');
  return (
    <div role="status" className={styles.place} data-over-list={isOverList || undefined}>
      {notice && (
        <p className={styles.line} data-notice={notice}>
          {notice === 'checking' ? <Spinner /> : <CircleAlert aria-hidden />}
          {t(CASH_FUNDING_NOTICE_MESSAGES[notice])}
        </p>
      )}
    </div>
  );
}
