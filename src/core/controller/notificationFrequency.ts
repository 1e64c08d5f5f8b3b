/** The notification frequency in the settings dialog: a slider from 0 to 100 with a sentence below it. */

const descriptions: Readonly<Record<number, string>> = {
  0: 'Off - No notifications',
  10: 'Every 60 minutes',
  20: 'Every 50 minutes',
  30: 'Every 40 minutes',
  40: 'Every 30 minutes',
  50: 'Every 20 minutes',
  60: 'Every 15 minutes',
  70: 'Every 10 minutes',
  80: 'Every 5 minutes',
  90: 'Every 2 minutes',
  100: 'All notifications (unlimited)',
};

export function getNotificationFrequencyDescription(sliderValue: number): string {
  return descriptions[sliderValue] ?? 'Custom';
}

export function getNotificationFrequencySliderConfig() {
  const marks = [0, 20, 40, 60, 80, 100].map((value) => ({ value, label: `${value}%` }));
  return { min: 0, max: 100, step: 10, marks };
}
