import ImageUp from 'lucide-react/icons/image-up';
import type { ReactNode } from 'react';
import { Button } from '../../../ui/Button';
import { Dialog } from '../../../ui/Dialog';
import styles from './standIns.module.css';

interface StandInProps {
  onClose: () => void;
}

export function AvatarStandIn({ onClose }: StandInProps) {
  return (
    <StandIn onClose={onClose} title="Change avatar" icon={<ImageUp aria-hidden />}>
      You’ll choose your picture here. Until this page opens, the card room deals you one.
    </StandIn>
  );
}

interface StandInContent extends StandInProps {
  title: string;
  icon: ReactNode;
  children: ReactNode;
}

/**
 * Open while mounted, so the caller has to unmount it on onClose, which the Close button calls as
 * well.
 */
function StandIn({ onClose, title, icon, children }: StandInContent) {
  return (
    <Dialog open onClose={onClose} title={title} actions={<Button onClick={onClose}>Close</Button>}>
      <div className={styles.content}>
        <span className={styles.icon}>{icon}</span>
        <p>{children}</p>
      </div>
    </Dialog>
  );
}
