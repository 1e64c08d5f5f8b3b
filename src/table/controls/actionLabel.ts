import { t } from '../../i18n/textFiles';
import { findByName } from '../../protocol/values';

const labelKeys = {
  bet: 'TurnActionControls:actions.bet',
  raise: 'TurnActionControls:actions.raise',
  call: 'TurnActionControls:actions.call',
  check: 'TurnActionControls:actions.check',
  fold: 'TurnActionControls:actions.fold',
  'check-or-fold': 'TurnActionControls:actions.checkFold',
  'call-any': 'TurnActionControls:actions.callAny',
  'all-in': 'TurnActionControls:betSizes.allIn',
};

/** What a button of the action panel says. */
export function getActionLabel(type: string): string {
  const key = findByName(labelKeys, type);
  return key ? t(key) : type.toUpperCase();
}
