/*
 * Draws the dialog in which a player looks back on past play, with one tab for cash hands and one
 * for tournaments. The dialog itself holds only the choice of tab and hands the user's id down to
 * the tab in view, which does its own loading. Filters, sorting and an opened cash hand live
 * inside the cash tab, so they go when the player changes tabs or closes the dialog.
 */
import Coins from 'lucide-react/icons/coins';
import History from 'lucide-react/icons/history';
import Trophy from 'lucide-react/icons/trophy';
import { useState } from 'react';
import { useTexts } from '../../i18n';
import { classNames } from '../../ui/classNames';
import { Dialog } from '../../ui/Dialog';
import { isMobileLayout } from '../../ui/isMobileLayout';
import { Tab, TabList, TabPanel, Tabs } from '../../ui/Tabs';
import { TooltipArea } from '../../ui/TooltipArea';
import { CashHistoryTab } from './cash/CashHistoryTab';
import { TournamentHistoryTab } from './tournaments/TournamentHistoryTab';
import styles from './HistoryModal.module.css';

/**
 * Each key ties a Tab to the TabPanel of the same value; one renamed in a single place would leave
 * a tab without its panel.
 */
type HistoryTab = 'cash' | 'mtt';

interface HistoryModalProps {
  userId: string;
  onClose: () => void;
}

/** The hands and tournaments that the player has played. Only the tab in view exists: each opens as if for the first time. */
export default function HistoryModal({ onClose, userId }: HistoryModalProps) {
  const t = useTexts('common', 'DesktopHeader', 'History', 'Tournament');
  // Kept nowhere else, so the dialog begins with cash whenever it is mounted again.
  const [tab, setTab] = useState<HistoryTab>('cash');
  return (
    <Dialog
      open
      onClose={onClose}
      closeLabel={t('common:actions.close')}
      className={classNames(styles.dialog, isMobileLayout && styles.mobile)}
      title={
        <span className={styles.title}>
          <History aria-hidden />
          {t('DesktopHeader:menu.history')}
        </span>
      }
    >
      <Tabs value={tab} onChange={setTab} className={styles.tabs}>
        <TabList label={t('DesktopHeader:menu.history')} className={styles.tabList}>
          <Tab value="cash" icon={<Coins aria-hidden />}>
            {t('History:cash')}
          </Tab>
          <Tab value="mtt" icon={<Trophy aria-hidden />}>
            {t('Tournament:schedule.title')}
          </Tab>
        </TabList>
        <TabPanel value="cash" className={styles.panel}>
          <TooltipArea className={styles.content}>
            <CashHistoryTab userId={userId} />
          </TooltipArea>
        </TabPanel>
        <TabPanel value="mtt" className={styles.panel}>
          <TooltipArea className={styles.content}>
            <TournamentHistoryTab userId={userId} />
          </TooltipArea>
        </TabPanel>
      </Tabs>
    </Dialog>
  );
}
