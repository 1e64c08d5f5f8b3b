import { t } from '../../i18n/textFiles';

/** The notification frequency in the settings dialog: a slider from 0 to 100 with a sentence below it. */

const minutesBetween: Readonly<Record<number, number>> = {
  10: 60,
  20: 50,
  30: 40,
  40: 30,
  50: 20,
  60: 15,
  70: 10,
  80: 5,
  90: 2,
};

export function getNotificationFrequencyDescription(sliderValue: number): string {
  if (sliderValue === 0) return t('SettingsModal:frequency.off');
  if (sliderValue === 100) return t('SettingsModal:frequency.all');
  const count = minutesBetween[sliderValue];
  return count === undefined ? t('SettingsModal:frequency.custom') : t('SettingsModal:frequency.every', { count });
}

export function getNotificationFrequencySliderConfig() {
  const marks = [0, 20, 40, 60, 80, 100].map((value) => ({ value, label: `${value}%` }));
  return { min: 0, max: 100, step: 10, marks };
}
