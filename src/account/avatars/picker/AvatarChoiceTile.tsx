/*
 * Draws one avatar of the catalog as a toggle button and hands the whole avatar to onSelect when
 * it is clicked. What is picked, worn or reachable by Tab is decided by the parent and comes in as
 * flags.
 */
import Check from 'lucide-react/icons/check';
import { memo } from 'react';
import { useTexts } from '../../../i18n';
import type { CatalogAvatar } from '../../../protocol/avatars';
import { AvatarCircle, getInitial } from './AvatarCircle';
import styles from './AvatarChoiceTile.module.css';

interface AvatarChoiceTileProps {
  avatar: CatalogAvatar;
  /** Pixels. */
  size: number;
  isSelected: boolean;
  /**
   * Worn now, which may be another one than the picked. It changes the spoken label and, unless
   * the tile is picked, the ring.
   */
  isCurrent: boolean;
  isDisabled: boolean;
  /** The one at which the keyboard comes to the characters. */
  isEntry: boolean;
  onSelect: (avatar: CatalogAvatar) => void;
}

/**
 * memo compares the props one by one by identity, so it spares a drawing only if the parent keeps
 * passing the same avatar object and the same onSelect.
 */
export const AvatarChoiceTile = memo(function AvatarChoiceTile(props: AvatarChoiceTileProps) {
  const t = useTexts('Avatars');
  const { avatar, size, isSelected, isCurrent, isDisabled, isEntry, onSelect } = props;
  const { avatarUrl, name } = avatar;
  return (
    <button
      type="button"
      className={styles.tile}
      aria-label={isCurrent ? t('Avatars:isCurrent', { name }) : name}
      aria-pressed={isSelected}
      disabled={isDisabled}
      tabIndex={isEntry ? 0 : -1}
      onClick={() => onSelect(avatar)}
    >
      <span className={styles.picture}>
        <AvatarCircle
          source={avatarUrl}
          alternativeText=""
          initial={getInitial(name)}
          size={size}
          ringColor={chooseRing(isSelected, isCurrent)}
          ringWidth={isSelected ? 2 : 1}
        />
        {isSelected && (
          <span className={styles.badge}>
            <Check aria-hidden />
          </span>
        )}
      </span>
      <span className={styles.name}>{name}</span>
    </button>
  );
});

function chooseRing(isSelected: boolean, isCurrent: boolean): string {
  // Picked goes before worn: a tile that is both gets the primary colour.
  if (isSelected) return 'var(--color-primary)';
  return isCurrent ? 'rgba(255, 255, 255, 0.3)' : 'transparent';
}
