import ImageOff from 'lucide-react/icons/image-off';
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
  if (load.status === 'loading') {
    return (
      <div className={styles.place} role="status">
        <Spinner size={28} />
        Loading avatars…
      </div>
    );
  }
  const isFailure = load.status === 'error';
  return (
    <div className={styles.place}>
      <ImageOff className={styles.sign} aria-hidden />
      <p role={isFailure ? 'alert' : undefined}>
        {isFailure
          ? load.message
          : 'No characters are available right now. Upload your own image to change your avatar.'}
      </p>
      <Button disabled={isDisabled} onClick={onReload}>
        {isFailure ? 'Retry catalog' : 'Check again'}
      </Button>
      {isFailure && (
        <p className={styles.hint}>You can still upload your own image while the catalog is unavailable.</p>
      )}
    </div>
  );
}
