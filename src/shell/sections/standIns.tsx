import Dices from 'lucide-react/icons/dices';
import type { ReactNode } from 'react';
import { AppSection } from '../../core/model/AppSection';
import { Button } from '../../ui/Button';
import { useInteractionHandler } from '../AppShellContext';
import page from '../FullPage.module.css';
import styles from './standIns.module.css';

interface StandInProps {
  icon: ReactNode;
  title: string;
  children: string;
}

/** Keeps the place of a screen that is still to come, and shows the way to one that is there. */
function StandIn({ icon, title, children }: StandInProps) {
  const { setSection } = useInteractionHandler();
  return (
    <div className={page.page}>
      <span className={styles.icon}>{icon}</span>
      <h1 className={page.title}>{title}</h1>
      <p className={page.text}>{children}</p>
      <Button variant="primary" onClick={() => setSection(AppSection.LOBBY_TEXAS_CASH)}>
        Show the cash tables
      </Button>
    </div>
  );
}

export const CasinoStandIn = () => (
  <StandIn icon={<Dices />} title="The casino isn’t open yet">
    Its games will stand here. Until then the cash tables are waiting for you.
  </StandIn>
);
