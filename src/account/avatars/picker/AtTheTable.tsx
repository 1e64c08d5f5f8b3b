import ArrowRight from 'lucide-react/icons/arrow-right';
import type { CatalogAvatar } from '../../../protocol/avatars';
import { Spinner } from '../../../ui/Spinner';
import styles from './AtTheTable.module.css';
import { AvatarCircle, getInitial } from './AvatarCircle';

interface AtTheTableProps {
  username: string;
  currentAvatarUrl: string;
  /** What the player has picked but doesn't wear yet. */
  nextAvatar: CatalogAvatar | undefined;
  isApplying: boolean;
}

const SIZE = 84;
const SIZE_BEFORE_CHANGE = 52;

/** How the others see the player, now and after the change. */
export function AtTheTable({ username, currentAvatarUrl, nextAvatar, isApplying }: AtTheTableProps) {
  return (
    <section className={styles.card}>
      <h3 className={styles.heading}>At the table</h3>
      <div className={styles.avatars}>
        <AvatarCircle
          source={currentAvatarUrl}
          alternativeText="Your current avatar"
          initial={getInitial(username)}
          size={nextAvatar ? SIZE_BEFORE_CHANGE : SIZE}
          ringColor="rgba(255, 255, 255, 0.3)"
          ringWidth={nextAvatar ? 1 : 3}
        />
        {nextAvatar && (
          <>
            <ArrowRight className={styles.arrow} aria-hidden />
            <span className={styles.next}>
              <AvatarCircle
                source={nextAvatar.avatarUrl}
                alternativeText={nextAvatar.name}
                initial={getInitial(nextAvatar.name)}
                size={SIZE}
                ringColor="var(--color-primary)"
                ringWidth={3}
              />
              {isApplying && <Spinner size={24} className={styles.spinner} />}
            </span>
          </>
        )}
      </div>
      <p className={styles.name}>{username.trim() || 'Your seat'}</p>
    </section>
  );
}
