/*
 * Lets the user set the notification frequency in percent. A moved slider lives in local state
 * until it is saved or overtaken by newer settings; otherwise the value comes from the settings
 * manager. Saving hands the change to the parent. The debug card section takes no part in this and
 * has its own requests.
 */
import { useState } from 'react';
import type { UserSettingsManager } from '../../core/controller/UserSettingsManager';
import { useTexts } from '../../i18n';
import type { PokerUserSettings } from '../../protocol/user';
import { Button } from '../../ui/Button';
import { classNames } from '../../ui/classNames';
import { Dialog } from '../../ui/Dialog';
import { isMobileLayout } from '../../ui/isMobileLayout';
import { Slider } from '../../ui/Slider';
import { DebugCardSettingsSection } from './DebugCardSettingsSection';
import styles from './SettingsModal.module.css';

interface SettingsModalProps {
  /** As the server has confirmed them. */
  savedSettings: PokerUserSettings;
  userSettingsManager: UserSettingsManager;
  updateUserSettings: (changes: Partial<PokerUserSettings>) => void;
  onClose: () => void;
}

/** Volume and language are set in the header. */
export default function SettingsModal(props: SettingsModalProps) {
  const { savedSettings, userSettingsManager, updateUserSettings, onClose } = props;
  const t = useTexts('SettingsModal', 'common');
  // What is saved meanwhile, be it in another window, replaces what was moved here.
  const [move, setMove] = useState<{ frequency: number; since: PokerUserSettings } | null>(null);
  // Compares the object, not its content: a move counts while savedSettings is the very object it
  // was made on. Moving back to the old value therefore still counts as a change.
  const hasChanges = move?.since === savedSettings;
  // Gives whole percents: 0.29 * 100 is 28.999999999999996 in floating point and would show as 29.
  const frequency = Math.round(hasChanges ? move.frequency : userSettingsManager.getNotificationFrequencyUIValue());

  // The marks are placed by their share of the range: with min 0 and max 100, a mark at 25 gets
  // 0.25.
  const { min, max, step, marks } = userSettingsManager.getNotificationFrequencySliderConfig();
  // The slider below gets this same method without its object, so it has to work without `this`.
  const description = userSettingsManager.getNotificationFrequencyDescription(frequency);
  const save = (): void => {
    // The slider counts in percent, the setting in fractions: 35 is sent as 0.35.
    updateUserSettings({ notificationFrequency: frequency / 100 });
    // Locks the save button at once and lets the slider follow the manager's value again.
    setMove(null);
  };

  return (
    <Dialog
      open
      onClose={onClose}
      title={t('SettingsModal:title')}
      closeLabel={t('actions.dismiss')}
      className={classNames(styles.dialog, isMobileLayout && styles.mobile)}
    >
      <section>
        <div className={styles.head}>
          <span>{t('SettingsModal:notificationFrequency')}</span>
          <strong>{frequency}%</strong>
        </div>
        <Slider
          label={t('SettingsModal:notificationFrequency')}
          value={frequency}
          onChange={(value) => setMove({ frequency: value, since: savedSettings })}
          min={min}
          max={max}
          step={step}
          formatValue={userSettingsManager.getNotificationFrequencyDescription}
        />
        <div className={styles.marks} aria-hidden>
          {marks.map(({ value, label }) => (
            <span key={value} style={{ '--place': value / (max - min) }}>
              {label}
            </span>
          ))}
        </div>
        <p className={styles.description}>{description}</p>
      </section>
      <DebugCardSettingsSection />
      <div className={styles.actions}>
        <Button onClick={onClose}>{t('actions.close')}</Button>
        <Button variant="primary" disabled={!hasChanges} onClick={save}>
          {t('actions.saveChanges')}
        </Button>
      </div>
    </Dialog>
  );
}
