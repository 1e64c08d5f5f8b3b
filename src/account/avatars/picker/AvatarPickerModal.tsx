import ImageOff from 'lucide-react/icons/image-off';
import X from 'lucide-react/icons/x';
import { useEffect, useState, type ReactNode } from 'react';
import type { AvatarCatalog, AvatarGroup } from '../../../protocol/avatars';
import { Button } from '../../../ui/Button';
import { Dialog } from '../../../ui/Dialog';
import { IconButton } from '../../../ui/IconButton';
import { Spinner } from '../../../ui/Spinner';
import { StatusBox } from '../../../ui/StatusBox';
import { findCatalogAvatarById } from '../findCatalogAvatar';
import { AtTheTable } from './AtTheTable';
import { AvatarCategoryButton } from './AvatarCategoryButton';
import styles from './AvatarPickerModal.module.css';
import { AvatarSections } from './AvatarSections';
import { describeStatus } from './describeStatus';
import { moveAmongTiles } from './moveAmongTiles';
import { UploadButton } from './UploadButton';
import { useAvatarCatalog, type CatalogLoad, type ReadyCatalog } from './useAvatarCatalog';
import { useAvatarChange } from './useAvatarChange';
import { useCategoryScroll } from './useCategoryScroll';

export interface AvatarPickerModalProps {
  open: boolean;
  onClose: () => void;
  /** Empty without one. */
  currentAvatarUrl: string;
  username: string;
  requestAvatarCatalog: () => Promise<AvatarCatalog>;
  /** The same, but never what is remembered. */
  refreshAvatarCatalog: () => Promise<AvatarCatalog>;
  /** Settles when the server has confirmed the choice, as does the upload. */
  selectPredefinedAvatar: (avatarId: string) => Promise<void>;
  uploadAvatar?: (file: File) => Promise<void>;
}

const NO_CATEGORIES: readonly AvatarGroup[] = [];

/** Everything in it begins anew when it is opened. */
export default function AvatarPickerModal(props: AvatarPickerModalProps) {
  return props.open && <AvatarPicker {...props} />;
}

function AvatarPicker(props: AvatarPickerModalProps) {
  const { currentAvatarUrl, username, onClose, selectPredefinedAvatar, uploadAvatar } = props;
  const { busyAction, failure, forgetFailure, run } = useAvatarChange(onClose);
  const { load, reload } = useAvatarCatalog(props);
  const [choice, setChoice] = useState<{ from: ReadyCatalog; avatarId: string } | null>(null);

  const ready = load.status === 'ready' ? load : null;
  const categories = ready?.categories ?? NO_CATEGORIES;
  const { listRef, activeId, show, handleScroll } = useCategoryScroll(categories);
  const currentAvatar = ready?.currentAvatar;
  // What was chosen from an earlier catalog is void.
  const chosenAvatar = ready && choice?.from === ready && findCatalogAvatarById(ready.catalog, choice.avatarId);
  const selectedAvatar = chosenAvatar || currentAvatar;
  const nextAvatar = selectedAvatar === currentAvatar ? undefined : selectedAvatar;
  const isBusy = busyAction !== null;

  const apply = (): void => {
    if (nextAvatar) void run('select', () => selectPredefinedAvatar(nextAvatar.avatarId));
  };
  const upload = (file: File): void => {
    if (uploadAvatar) void run('upload', () => uploadAvatar(file));
  };

  const refresh = (): void => {
    forgetFailure();
    reload();
  };
  // With another picture the catalog is loaded anew, and what failed before is over.
  useEffect(() => forgetFailure, [currentAvatarUrl, forgetFailure]);

  // The keyboard waits at the list until there is something to choose.
  useEffect(() => {
    const list = listRef.current;
    if (ready && list && list.ownerDocument.activeElement === list) {
      list.querySelector<HTMLElement>('button[tabindex="0"]')?.focus({ preventScroll: true });
    }
  }, [ready, listRef]);

  return (
    <Dialog
      open
      onClose={onClose}
      title="Change avatar"
      hideTitle
      dismissible={!isBusy}
      initialFocus={listRef}
      className={styles.dialog}
    >
      <header className={styles.header}>
        <div className={styles.titles}>
          <h2 className={styles.title}>Change avatar</h2>
          <p className={styles.subtitle}>Pick a character, or upload your own image.</p>
        </div>
        <IconButton label="Close avatar picker" disabled={isBusy} onClick={onClose}>
          <X />
        </IconButton>
      </header>
      <div className={styles.content}>
        <div className={styles.side}>
          <AtTheTable
            username={username}
            currentAvatarUrl={currentAvatarUrl}
            nextAvatar={nextAvatar}
            isApplying={busyAction === 'select'}
          />
          <UploadButton
            isDisabled={!uploadAvatar || isBusy}
            isUploading={busyAction === 'upload'}
            onChoose={upload}
          />
          {categories.length > 0 && (
            <nav className={styles.categories} aria-label="Avatar categories">
              <h3 className={styles.categoriesHeading}>Categories</h3>
              {categories.map((category) => (
                <AvatarCategoryButton
                  key={category.id}
                  category={category}
                  isActive={category.id === activeId}
                  isDisabled={isBusy}
                  onClick={() => show(category.id)}
                />
              ))}
            </nav>
          )}
        </div>
        <div className={styles.characters}>
          {failure && (
            <StatusBox severity="error" className={styles.failure}>
              <div className={styles.failureText}>
                {failure.message}
                {failure.action === 'select' && (
                  <Button variant="outline" size="small" onClick={refresh}>
                    Refresh
                  </Button>
                )}
              </div>
            </StatusBox>
          )}
          <div ref={listRef} className={styles.list} tabIndex={-1} onScroll={handleScroll} onKeyDown={moveAmongTiles}>
            {load.status === 'ready' ? (
              <AvatarSections
                categories={categories}
                selectedAvatar={selectedAvatar}
                currentAvatar={currentAvatar}
                isDisabled={isBusy}
                onSelect={(avatarId) => setChoice({ from: load, avatarId })}
              />
            ) : (
              <InPlaceOfCharacters load={load} isBusy={isBusy} onReload={refresh} />
            )}
          </div>
        </div>
      </div>
      <footer className={styles.footer}>
        <p className={styles.status} role="status" aria-live="polite">
          {describeStatus({ busyAction, selectedAvatar, currentAvatar, currentAvatarUrl })}
        </p>
        <Button variant="outline" disabled={isBusy} onClick={onClose}>
          Cancel
        </Button>
        <Button variant="primary" disabled={!nextAvatar || isBusy} busy={busyAction === 'select'} onClick={apply}>
          Use avatar
        </Button>
      </footer>
    </Dialog>
  );
}

interface InPlaceOfCharactersProps {
  load: Exclude<CatalogLoad, { status: 'ready' }>;
  isBusy: boolean;
  onReload: () => void;
}

function InPlaceOfCharacters({ load, isBusy, onReload }: InPlaceOfCharactersProps): ReactNode {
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
      <Button disabled={isBusy} onClick={onReload}>
        {isFailure ? 'Retry catalog' : 'Check again'}
      </Button>
      {isFailure && (
        <p className={styles.hint}>You can still upload your own image while the catalog is unavailable.</p>
      )}
    </div>
  );
}
