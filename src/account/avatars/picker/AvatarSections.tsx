/*
 * Renders one section per category with its name, its count and a grid of tiles, and tells the
 * tiles which one is selected, current or the entry. `useCategoryScroll` pairs the sections with
 * the categories by their position, so there must be exactly one section for each category, in the
 * same order.
 */
import type { AvatarGroup, CatalogAvatar } from '../../../protocol/avatars';
import { useMediaQueryMatch } from '../../../ui/useMediaQueryMatch';
import { AvatarChoiceTile } from './AvatarChoiceTile';
import styles from './AvatarSections.module.css';

interface AvatarSectionsProps {
  categories: readonly AvatarGroup[];
  selectedAvatar: CatalogAvatar | undefined;
  currentAvatar: CatalogAvatar | undefined;
  isDisabled: boolean;
  onSelect: (avatar: CatalogAvatar) => void;
}

/** The characters, category by category. */
export function AvatarSections(props: AvatarSectionsProps) {
  const { categories, selectedAvatar, currentAvatar, isDisabled, onSelect } = props;
  const size = usePictureSize();
  // The selected tile is the way in, or the very first one when nothing is selected. Tiles are
  // compared by identity, so the avatars passed in must be objects out of `categories`.
  const entry = selectedAvatar ?? categories[0]?.avatars[0];
  return categories.map(({ id, name, avatars }) => (
    <section key={id} aria-label={name}>
      <h3 className={styles.heading}>
        <span className={styles.name}>{name}</span>
        <span className={styles.count}>{avatars.length}</span>
      </h3>
      <div className={styles.grid}>
        {avatars.map((avatar) => (
          <AvatarChoiceTile
            key={avatar.avatarId}
            avatar={avatar}
            size={size}
            isSelected={avatar === selectedAvatar}
            isCurrent={avatar === currentAvatar}
            isDisabled={isDisabled}
            isEntry={avatar === entry}
            onSelect={onSelect}
          />
        ))}
      </div>
    </section>
  ));
}

/** Pixels. The style sheet changes its columns at the same widths. */
function usePictureSize(): number {
  // A window 1300 pixels wide gives 104, one of 800 gives 76 and one of 500 gives 62.
  const isWide = useMediaQueryMatch('(min-width: 1200px)');
  const isNarrow = useMediaQueryMatch('(max-width: 559px)');
  if (isWide) return 104;
  return isNarrow ? 62 : 76;
}
