/*
 * Edits how often notifications come, as a draft of its own. The slider changes only local state,
 * and nothing reaches the user's settings until the save button is pressed. Closing before that
 * drops the draft with the component. The slider's range, its marks and the description all come
 * from the settings manager.
 */
import { useState } from 'react';
import { useTexts } from '../../../i18n';
import { Button } from '../../../ui/Button';
import { Dialog } from '../../../ui/Dialog';
import { Slider } from '../../../ui/Slider';
import { useInteractionHandler } from '../../AppShellContext';
import styles from './SettingsModal.module.css';

/** Volume and language are set in the header. */
export default function SettingsModal({ onClose }: { onClose: () => void }) {
  const t = useTexts('SettingsModal', 'common');
  const { updateUserSettings, userSettingsManager } = useInteractionHandler();
  const { min, max, step, marks } = userSettingsManager.getNotificationFrequencySliderConfig();
  // Read once, when the dialog is mounted: a setting that changes elsewhere meanwhile doesn't move
  // the slider under the player's hand.
  const [frequency, setFrequency] = useState(() => Math.round(userSettingsManager.getNotificationFrequencyUIValue()));
  const [hasChanges, setHasChanges] = useState(false);

  // Any move counts as a change, even one back to the saved value; the button stays enabled until
  // a save.
  const change = (value: number): void => {
    setFrequency(value);
    setHasChanges(true);
  };
  const save = (): void => {
    // The slider works in percent and the setting in fractions: 35 is stored as 0.35. The dialog
    // stays open afterwards, with the button disabled again.
    updateUserSettings({ notificationFrequency: frequency / 100 });
    setHasChanges(false);
  };

  return (
    <Dialog
      open
      onClose={onClose}
      title={t('SettingsModal:title')}
      className={styles.dialog}
      actions={
        <>
          <Button onClick={onClose}>{t('actions.close')}</Button>
          <Button variant="primary" disabled={!hasChanges} onClick={save}>
            {t('actions.saveChanges')}
          </Button>
        </>
      }
    >
      <div className={styles.head}>
        <span>{t('SettingsModal:notificationFrequency')}</span>
        <strong>{frequency}%</strong>
      </div>
      <Slider
        label={t('SettingsModal:notificationFrequency')}
        value={frequency}
        onChange={change}
        min={min}
        max={max}
        step={step}
        formatValue={userSettingsManager.getNotificationFrequencyDescription}
      />
      <div className={styles.marks} aria-hidden>
        {marks.map(({ value, label }) => (
          <span key={value}>{label}</span>
        ))}
      </div>
      <p className={styles.description}>{userSettingsManager.getNotificationFrequencyDescription(frequency)}</p>
    </Dialog>
  );
}
