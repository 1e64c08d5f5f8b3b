/*
 * Fills the place of the character list while the catalog is loading, is empty or couldn't be
 * loaded. The last two share one layout with a button to load again, and differ in text and in how
 * they are announced.
 */
import ImageOff from 'lucide-react/icons/image-off';
import { useTexts } from '../../../i18n';
import { Button } from '../../../ui/Button';
import { Spinner } from '../../../ui/Spinner';
import styles from './MissingCharacters.module.css';
import type { CatalogLoad } from './useAvatarCatalog';

interface MissingCharactersProps {
  load: Exclude<CatalogLoad, { status: 'ready' }>;
  isDisabled: boolean;
  onReload: () => void;
}

/** Why there is nothing to choose from, and what can be done about it. */
export function MissingCharacters({ load, isDisabled, onReload }: MissingCharactersProps) {
  const t = useTexts('Avatars');
  // Returns early, so below this point the state is either 'empty' or 'error'.
  if (load.status === 'loading') {
    return (
      <div className={styles.place} role="status">
        <Spinner size={28} />
        {t('Avatars:loading')}
      </div>
    );
  }
  // TypeScript narrows `load` through this constant, which is what makes `load.message` available
  // below.
  const isFailure = load.status === 'error';
  return (
    <div className={styles.place}>
      <ImageOff className={styles.sign} aria-hidden />
      <p role={isFailure ? 'alert' : undefined}>{isFailure ? load.message : t('Avatars:none')}</p>
      <Button disabled={isDisabled} onClick={onReload}>
        {t(isFailure ? 'Avatars:retry' : 'Avatars:checkAgain')}
      </Button>
      {isFailure && <p className={styles.hint}>{t('Avatars:uploadInstead')}</p>}
    </div>
  );
}
