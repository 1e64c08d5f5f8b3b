import type { ComponentType } from 'react';
import { classNames } from './classNames';
import { Paper } from './Paper';
import { ticketHueForName } from './ticketHues';
import styles from './TicketStubCard.module.css';

interface TicketStubCardProps {
  name: string;
  /** On the stub. */
  kind: string;
  status: 'available' | 'expired' | 'used' | (string & {});
  /** On the stamp. */
  statusLabel: string;
  /** Cards of one seed share their colour; absent: the name. */
  hueSeed?: string;
  /** The tournaments that the ticket is good for. */
  eligibleNames?: readonly string[];
  noteIcon?: ComponentType;
  noteLabel?: string;
  /** So that the cards of a list do not all glint at once. */
  glintDelaySeconds?: number;
}

/** A tournament ticket, or a prize that is one. */
export function TicketStubCard({
  name,
  kind,
  status,
  statusLabel,
  hueSeed = name,
  eligibleNames = [],
  noteIcon: NoteIcon,
  noteLabel,
  glintDelaySeconds = 0,
}: TicketStubCardProps) {
  const isPast = status === 'expired' || status === 'used';
  return (
    <Paper
      hue={ticketHueForName(hueSeed)}
      glintDelaySeconds={status === 'available' ? glintDelaySeconds : null}
      className={classNames(styles.card, isPast && styles[status])}
      stub={
        <div className={styles.stub}>
          <img
            className={styles.trophy}
            src="images/tournament/velmora-trophy-animated.webp"
            alt=""
            draggable={false}
          />
          <span className={styles.kind}>{kind}</span>
        </div>
      }
    >
      <div className={styles.content}>
        <p className={styles.name}>{name}</p>
        {eligibleNames.map((eligibleName) => (
          <p key={eligibleName} className={styles.tournament}>
            {eligibleName}
          </p>
        ))}
        <div className={styles.foot}>
          {noteLabel && (
            <span className={styles.note}>
              {NoteIcon && <NoteIcon />}
              {noteLabel}
            </span>
          )}
          <span className={styles.stamp}>{statusLabel}</span>
        </div>
      </div>
    </Paper>
  );
}
