/*
 * Lists the categories of the catalog as buttons and reports the id of the one clicked. It keeps
 * no state: the parent has to pass the new activeId back for the mark to move.
 */
import { useTexts } from '../../../i18n';
import type { AvatarGroup } from '../../../protocol/avatars';
import styles from './AvatarCategories.module.css';
import { AvatarCategoryButton } from './AvatarCategoryButton';

interface AvatarCategoriesProps {
  categories: readonly AvatarGroup[];
  /**
   * If undefined, or the id of no category here, no button is marked.
   */
  activeId: string | undefined;
  isDisabled: boolean;
  onShow: (groupId: string) => void;
}

export function AvatarCategories({ categories, activeId, isDisabled, onShow }: AvatarCategoriesProps) {
  const t = useTexts('Avatars');
  return (
    <nav className={styles.categories} aria-label={t('Avatars:categories.label')}>
      <h3 className={styles.heading}>{t('Avatars:categories.title')}</h3>
      {categories.map((category) => (
        <AvatarCategoryButton
          key={category.id}
          category={category}
          isActive={category.id === activeId}
          isDisabled={isDisabled}
          onClick={() => onShow(category.id)}
        />
      ))}
    </nav>
  );
}
