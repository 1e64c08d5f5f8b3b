import type { AvatarGroup } from '../../../protocol/avatars';
import styles from './AvatarCategories.module.css';
import { AvatarCategoryButton } from './AvatarCategoryButton';

interface AvatarCategoriesProps {
  categories: readonly AvatarGroup[];
  activeId: string | undefined;
  isDisabled: boolean;
  onShow: (groupId: string) => void;
}

export function AvatarCategories({ categories, activeId, isDisabled, onShow }: AvatarCategoriesProps) {
  return (
    <nav className={styles.categories} aria-label="Avatar categories">
      <h3 className={styles.heading}>Categories</h3>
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
