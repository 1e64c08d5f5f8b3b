/*
 * Draws the player's picture as it is worn and, once another has been picked, an arrow and the new
 * one beside it. The picked avatar decides the layout: with it the old picture shrinks and gets a
 * thin ring, without it the old picture stands alone at the usual size.
 */
import ArrowRight from 'lucide-react/icons/arrow-right';
import { useTexts } from '../../../i18n';
import type { CatalogAvatar } from '../../../protocol/avatars';
import { Spinner } from '../../../ui/Spinner';
import { useMediaQueryMatch } from '../../../ui/useMediaQueryMatch';
import styles from './AtTheTable.module.css';
import { AvatarCircle, getInitial } from './AvatarCircle';

interface AtTheTableProps {
  /**
   * If blank, a general text stands below the pictures in its place.
   */
  username: string;
  currentAvatarUrl: string;
  /** What the player has picked but doesn't wear yet. */
  nextAvatar: CatalogAvatar | undefined;
  /**
   * Shows a spinner over the next picture, so it has no effect while nothing is picked.
   */
  isApplying: boolean;
}

/** Where the style sheet lays the card flat. */
const FLAT = '(max-width: 559px), (max-height: 559px)';
/** Pixels. `previous`: beside the picture that takes its place. */
const roomySizes = { usual: 84, previous: 52 };
const flatSizes = { usual: 46, previous: 34 };

/** How the others see the player, now and after the change. */
export function AtTheTable({ username, currentAvatarUrl, nextAvatar, isApplying }: AtTheTableProps) {
  const t = useTexts('Avatars');
  // On a flat card a picked avatar is drawn at 46 pixels beside the old one at 34; on a roomy card
  // it is 84 beside 52.
  const sizes = useMediaQueryMatch(FLAT) ? flatSizes : roomySizes;
  return (
    <section className={styles.card}>
      <h3 className={styles.heading}>{t('Avatars:atTable')}</h3>
      <div className={styles.avatars}>
        <AvatarCircle
          source={currentAvatarUrl}
          alternativeText={t('Avatars:current')}
          initial={getInitial(username)}
          size={nextAvatar ? sizes.previous : sizes.usual}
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
                size={sizes.usual}
                ringColor="var(--color-primary)"
                ringWidth={3}
              />
              {isApplying && <Spinner size={24} className={styles.spinner} />}
            </span>
          </>
        )}
      </div>
      <p className={styles.name}>{username.trim() || t('Avatars:seat')}</p>
    </section>
  );
}
