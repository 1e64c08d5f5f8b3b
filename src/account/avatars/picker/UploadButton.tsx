/*
 * Shows a button that opens the browser's file chooser and hands the chosen file to `onChoose`.
 * The file input itself is hidden; the visible button clicks it through a ref, so the button's
 * disabled state is what keeps the chooser shut.
 */
import ImageUp from 'lucide-react/icons/image-up';
import { useRef, type ChangeEvent } from 'react';
import { useTexts } from '../../../i18n';
import { Spinner } from '../../../ui/Spinner';
import { AVATAR_MIME_TYPES } from '../avatarFile';
import styles from './UploadButton.module.css';

interface UploadButtonProps {
  isDisabled: boolean;
  isUploading: boolean;
  onChoose: (file: File) => void;
}

export function UploadButton({ isDisabled, isUploading, onChoose }: UploadButtonProps) {
  const t = useTexts('Avatars');
  const chooser = useRef<HTMLInputElement>(null);
  const handleChange = ({ target }: ChangeEvent<HTMLInputElement>): void => {
    // Must be read before the value is cleared, because clearing it empties `target.files` too.
    // The `File` itself stays usable afterwards.
    const file = target.files?.[0];
    // The same file can be chosen again.
    target.value = '';
    // Without a file there is nothing to upload, and `onChoose` isn't called.
    if (file) onChoose(file);
  };
  return (
    <>
      <button
        type="button"
        className={styles.upload}
        disabled={isDisabled}
        aria-busy={isUploading || undefined}
        onClick={() => chooser.current?.click()}
      >
        <span className={styles.sign}>{isUploading ? <Spinner size={20} /> : <ImageUp aria-hidden />}</span>
        <span className={styles.texts}>
          <span className={styles.label}>{t('Avatars:upload')}</span>
          <span className={styles.kinds}>{t('Avatars:kinds')}</span>
        </span>
      </button>
      <input ref={chooser} type="file" accept={AVATAR_MIME_TYPES.join(',')} hidden onChange={handleChange} />
    </>
  );
}
