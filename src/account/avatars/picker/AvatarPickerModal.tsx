/*
 * Lets the player pick a character from the catalog or upload a picture, and closes once the
 * change has gone through. The catalog hook supplies the groups and the current character; the
 * choice is kept here until it is applied. The change hook runs the selection or the upload and
 * reports what is busy or has failed, which disables the controls and feeds the status line. A new
 * address for the current picture drops the choice and the failure and makes the catalog load
 * again.
 */
import X from 'lucide-react/icons/x';
import { useEffect, useState } from 'react';
import { useTexts } from '../../../i18n';
import type { AvatarCatalog, AvatarGroup, CatalogAvatar } from '../../../protocol/avatars';
import { Button } from '../../../ui/Button';
import { Dialog } from '../../../ui/Dialog';
import { IconButton } from '../../../ui/IconButton';
import { AtTheTable } from './AtTheTable';
import { AvatarCategories } from './AvatarCategories';
import styles from './AvatarPickerModal.module.css';
import { AvatarSections } from './AvatarSections';
import { describeStatus } from './describeStatus';
import { FailedChange } from './FailedChange';
import { MissingCharacters } from './MissingCharacters';
import { moveAmongTiles } from './moveAmongTiles';
import { UploadButton } from './UploadButton';
import { useAvatarCatalog } from './useAvatarCatalog';
import { useAvatarChange } from './useAvatarChange';
import { useCategoryScroll } from './useCategoryScroll';

export interface AvatarPickerModalProps {
  open: boolean;
  /**
   * Also called after a change that has succeeded, not just when the player closes the dialog.
   */
  onClose: () => void;
  /** Empty without one. */
  currentAvatarUrl: string;
  username: string;
  /**
   * Has to keep its identity between renders, as does the refreshing one: the loading effect
   * depends on both, and a new function starts another request.
   */
  requestAvatarCatalog: () => Promise<AvatarCatalog>;
  /** The same, but never what is remembered. */
  refreshAvatarCatalog: () => Promise<AvatarCatalog>;
  /** Settles when the server has confirmed the choice, as does the upload. */
  selectPredefinedAvatar: (avatarId: string) => Promise<void>;
  /**
   * Without it the upload button stays disabled.
   */
  uploadAvatar?: (file: File) => Promise<void>;
}

/**
 * One shared array, because the scroll hook compares categories by identity. A new `[]` in each
 * render would run its effect again and send the list back to the top.
 */
const NO_CATEGORIES: readonly AvatarGroup[] = [];

/** Everything in it begins anew when it is opened. */
export default function AvatarPickerModal(props: AvatarPickerModalProps) {
  return props.open && <AvatarPicker {...props} />;
}

function AvatarPicker(props: AvatarPickerModalProps) {
  const t = useTexts('Avatars');
  const { currentAvatarUrl, username, onClose, selectPredefinedAvatar, uploadAvatar } = props;
  // `onClose` runs after success. After a failure the dialog stays open with the message, and the
  // choice is still there to try again.
  const { busyAction, failure, forgetFailure, run } = useAvatarChange(onClose);
  const { load, reload } = useAvatarCatalog(props);
  const [choice, setChoice] = useState<CatalogAvatar | null>(null);

  const ready = load.status === 'ready' ? load : null;
  const categories = ready?.categories ?? NO_CATEGORIES;
  const { listRef, activeId, show, handleScroll } = useCategoryScroll(categories);
  const currentAvatar = ready?.currentAvatar;
  // What was chosen from an earlier catalog is void.
  const selectedAvatar = choice && ready?.catalog.avatars.includes(choice) ? choice : currentAvatar;
  // Undefined when the choice is the character that the player already has, so clicking that one
  // takes an earlier choice back and disables the button that applies it.
  const nextAvatar = selectedAvatar === currentAvatar ? undefined : selectedAvatar;
  const isBusy = busyAction !== null;
  // An empty catalog counts as known: it has been answered, and the player's picture is certainly
  // not among its characters. While loading or after an error nothing can be said.
  const isCatalogKnown = load.status === 'ready' || load.status === 'empty';

  const apply = (): void => {
    // `run` turns a rejection into `failure`, so the promise needs no handling here.
    if (nextAvatar) void run('select', () => selectPredefinedAvatar(nextAvatar.avatarId));
  };
  const upload = (file: File): void => {
    if (uploadAvatar) void run('upload', () => uploadAvatar(file));
  };

  // Serves both the failed change and the missing characters. The old message goes first, since it
  // would otherwise stay above the new list. The choice needs no reset: it counts only while the
  // loaded catalog holds that very object.
  const refresh = (): void => {
    forgetFailure();
    reload();
  };
  // With another picture everything begins anew.
  useEffect(
    () => () => {
      // This is the effect's cleanup, so it runs when the address changes or the picker goes, not
      // after an ordinary render. It relies on `forgetFailure` keeping its identity; otherwise
      // each render would wipe the choice.
      forgetFailure();
      setChoice(null);
    },
    [currentAvatarUrl, forgetFailure],
  );

  // The keyboard waits at the list until there is something to choose.
  useEffect(() => {
    const list = listRef.current;
    // Focus moves on only while the list itself has it. A player who has gone to another control
    // in the meantime isn't pulled away.
    if (ready && list && list.ownerDocument.activeElement === list) {
      list.querySelector<HTMLElement>('button[tabindex="0"]')?.focus({ preventScroll: true });
    }
  }, [ready, listRef]);

  return (
    <Dialog
      open
      onClose={onClose}
      title={t('Avatars:change')}
      hideTitle
      dismissible={!isBusy}
      initialFocus={listRef}
      className={styles.dialog}
    >
      <header className={styles.header}>
        <div className={styles.titles}>
          <h2 className={styles.title}>{t('Avatars:change')}</h2>
          <p className={styles.subtitle}>{t('Avatars:intro')}</p>
        </div>
        <IconButton label={t('Avatars:close')} disabled={isBusy} onClick={onClose}>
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
          <UploadButton isDisabled={!uploadAvatar || isBusy} isUploading={busyAction === 'upload'} onChoose={upload} />
          {categories.length > 0 && (
            <AvatarCategories categories={categories} activeId={activeId} isDisabled={isBusy} onShow={show} />
          )}
        </div>
        <div className={styles.characters}>
          {failure && <FailedChange failure={failure} onRefresh={refresh} />}
          <div ref={listRef} className={styles.list} tabIndex={-1} onScroll={handleScroll} onKeyDown={moveAmongTiles}>
            {load.status === 'ready' ? (
              <AvatarSections
                categories={categories}
                selectedAvatar={selectedAvatar}
                currentAvatar={currentAvatar}
                isDisabled={isBusy}
                onSelect={setChoice}
              />
            ) : (
              <MissingCharacters load={load} isDisabled={isBusy} onReload={refresh} />
            )}
          </div>
        </div>
      </div>
      <footer className={styles.footer}>
        <p className={styles.status} role="status" aria-live="polite">
          {describeStatus({ busyAction, selectedAvatar, currentAvatar, currentAvatarUrl, isCatalogKnown }, t)}
        </p>
        <Button variant="outline" disabled={isBusy} onClick={onClose}>
          {t('Avatars:cancel')}
        </Button>
        <Button variant="primary" disabled={!nextAvatar || isBusy} busy={busyAction === 'select'} onClick={apply}>
          {t('Avatars:use')}
        </Button>
      </footer>
    </Dialog>
  );
}
