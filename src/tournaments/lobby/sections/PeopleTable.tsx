import type { ReactNode } from 'react';
import { useTexts } from '../../../i18n';
import styles from './PeopleTable.module.css';
import { useGlidingRows } from './useGlidingRows';

/** The frame that the standings and the list of players share, so that nothing moves when the first hand is dealt. */
export function PeopleTable({ children }: { children: ReactNode }) {
  const t = useTexts('Tournament');
  const body = useGlidingRows();
  return (
    <div className={styles.scroller}>
      <table className={styles.people}>
        <thead>
          <tr>
            <th scope="col">#</th>
            <th scope="col">{t('Tournament:players.player')}</th>
            <th scope="col">{t('Tournament:players.chips')}</th>
            <th scope="col">{t('Tournament:info.prize')}</th>
          </tr>
        </thead>
        <tbody ref={body}>{children}</tbody>
      </table>
    </div>
  );
}
