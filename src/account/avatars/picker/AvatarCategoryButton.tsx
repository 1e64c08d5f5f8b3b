/*
 * Draws one category with its name and number of avatars, and brings itself into view when it
 * becomes the active one. The colours are worked out from the name and handed to the style sheet
 * as custom properties, which leaves the layout and the hover state to CSS.
 */
import { useEffect, useMemo, useRef } from 'react';
import { useTexts } from '../../../i18n';
import type { AvatarGroup } from '../../../protocol/avatars';
import { categoryPaletteFromName } from './categoryPaletteFromName';
import styles from './AvatarCategoryButton.module.css';

interface AvatarCategoryButtonProps {
  category: AvatarGroup;
  isActive: boolean;
  isDisabled: boolean;
  onClick: () => void;
}

/** A line of the list beside the characters; a chip in a colour of its own above them, where there is no room for a list. */
export function AvatarCategoryButton({ category, isActive, isDisabled, onClick }: AvatarCategoryButtonProps) {
  const t = useTexts('Avatars');
  const { name, avatars } = category;
  // Worked out again only when the name changes, not at each change of the active category.
  const palette = useMemo(() => categoryPaletteFromName(name), [name]);
  const button = useRef<HTMLButtonElement>(null);
  useEffect(() => {
    // 'nearest' scrolls no further than needed vertically, and not at all if the button is already
    // in view.
    if (isActive) button.current?.scrollIntoView({ block: 'nearest' });
  }, [isActive]);
  return (
    <button
      ref={button}
      type="button"
      className={styles.category}
      aria-label={t('Avatars:categories.size', { name, count: avatars.length })}
      aria-current={isActive || undefined}
      disabled={isDisabled}
      onClick={onClick}
      style={{
        '--chip-face': isActive ? palette.activeBackground : palette.background,
        '--chip-hover': isActive ? palette.activeBackground : palette.hoverBackground,
        '--chip-line': isActive ? palette.activeBorder : palette.border,
        '--chip-text': palette.text,
      }}
    >
      <span className={styles.name}>{name}</span>
      <span className={styles.count}>{avatars.length}</span>
    </button>
  );
}
